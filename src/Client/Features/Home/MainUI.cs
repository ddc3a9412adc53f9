using System.Numerics;

namespace Veloria.Client;

/// <summary>The scene behind the buttons of the home screen, in which the player's team stands about.</summary>
public sealed partial class MainUI : UIBase<MainUI>
{
    const float GlideRate = 5;

    /// <summary>The scene as a whole, and what drags it.</summary>
    public SceneObject moveObj = null!;
    public DragObject? DragObj;

    /// <summary>Where the scene is gliding to, while it does.</summary>
    Vector3 TargetPos;
    [Fresh] public bool bLerp;

    /// <summary>Seconds between two lists of recommended friends, and since the last one.</summary>
    public const float RecommendFriendRefreshTime = 5;
    [Fresh] public float RecommendFriendRefreshLastTime = RecommendFriendRefreshTime;

    static readonly PressTable<MainUI> releases = new PressTable<MainUI>()
        .OnPrefix("Hero", static (ui, place) => ui.ShowHero(place))
        .On("AddHero", static (ui, button) => ui.AddHero(button));

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        LightArray_.Owner.Active = false;
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        SetShow();
        IsChangeBG();
        UIManager.Instance.OpenUI(UIName.TEXT_ANIMATION_UI);
    }

    public override void CloseWindow()
    {
        base.CloseWindow();
        ClearMarkers();
        FestiveObjDestory();
    }

    /// <summary>The way back leads to the buttons; the scene stays where it is.</summary>
    public override void Record(bool childState) => MainBtnUI.Instance.Record(childState);

    protected override void FixedStep()
    {
        FitBackdrop();
        if (RecommendFriendRefreshLastTime < RecommendFriendRefreshTime && (RecommendFriendRefreshLastTime += Time.Step) >= RecommendFriendRefreshTime)
            FriendsUI.Existing?.recommendFriendCanRefresh = true;
        if (ChangeAlp) AChange(ChangeIsAdd);
    }

    /// <summary>Lets the scene glide to a place, no further than it could be dragged.</summary>
    public void LerpToPos(Vector3 pos) =>
        (TargetPos, bLerp) = (DragObj is { } drag ? pos with { X = Math.Clamp(pos.X, drag.MinPos, drag.MaxPos) } : pos, true);

    protected override void Frame()
    {
        if (!bLerp) return;
        moveObj.Position = Vector3.Lerp(moveObj.Position, TargetPos, Math.Min(Time.Delta * GlideRate, 1));
        if (Vector3.Distance(moveObj.Position, TargetPos) < 1)
        {
            moveObj.Position = TargetPos;
            bLerp = false;
        }
    }

    void ShowHero(int place)
    {
        if (place < 0 || place >= Client.FormationList.Count) return;
        Client.SelRoleID = Client.FormationList[place];
        RoleInfoUI.Instance.OpenType(HeroListType.FormationList);
        UIManager.Instance.OpenUI(UIName.ROLE_INFO_UI);
        Record(false);
        UIManager.Instance.CloseUI(UIName.MAIN_BTN_UI);
    }

    void AddHero(SceneObject button)
    {
        if (button.GetAbove<LightArray>()?.AddBtnTS is { } pulse)
        {
            pulse.Reset();
            pulse.PlayForward();
        }
        DungeonReadyUI.Instance.OpenType = SetRoleType.SetRoleType_Set;
        UIManager.Instance.OpenUI(UIName.DUNGEON_READY_UI);
        Record(false);
    }
}
