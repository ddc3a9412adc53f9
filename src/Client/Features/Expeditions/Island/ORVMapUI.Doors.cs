using System.Numerics;
using static Veloria.Client.ORVMapUI.ORVFightType;

namespace Veloria.Client;

// The three doors of a point. The server has decided what waits; the choice only decides where it is shown.
partial class ORVMapUI
{
    public enum ORVFightType { player, boss, pass }

    public enum DoorType { left, center, right }

    const int RivalsText = 425, BossText = 426, WalkOnText = 427, FightText = 428, DangerFlavours = 433, CalmFlavours = 434;
    const int DoorDistance = 260, MarkerDistance = 350;
    const float MapHiddenAfter = 0.1f;

    /// <summary>What the three doors show, by what waits and by the chosen door.</summary>
    static readonly ORVFightType[][][] arrangements =
    [
        [[player, pass, boss], [pass, player, boss], [boss, pass, player]],
        [[boss, pass, player], [pass, boss, player], [player, pass, boss]],
        [[pass, boss, player], [boss, pass, player], [player, boss, pass]],
    ];

    [FromLayout] SceneObject mChooseWindow = null!, mFXWindow = null!, mResultWindow = null!, msgBtn = null!;
    [FromLayout] TweenPosition mFxChooseDoorRoot = null!;
    [FromLayout] UILabel mFXTipsLab = null!, mResultTipsLab = null!, mMsgBtnLab = null!;
    [FromLayout] IslandDoor[] resultDoors = [];
    [FromLayout] float mFXKeepTime = 4, mResultPageCreateDelay = 2.5f;

    ORVFightType fightState;
    DoorType mChooseDoor;
    List<int> stat_array = [];
    PBIslandInResponse entered = new();

    static readonly PressTable<ORVMapUI> doorReleases = new PressTable<ORVMapUI>()
        .On("CloseUIChooseWindow", static ui => ui.BackToMap())
        .On("CloseUIResultWindow", static ui => ui.BackToMap())
        .On("GoFightBtn", static ui => ui.GoOn())
        .OnPrefix<string>("DoorBtn_", static (ui, door) => ui.OpenDoor(DoorOf(door)))
        .OnPrefix<string>("ResultDoor_", static (ui, _) => HeldTips.Release(ui.CloseTips));

    public void ReceiveIslandInResponse(PBIslandInResponse reply)
    {
        mFXWindow.Active = mResultWindow.Active = mChooseWindow.Active = false;
        mBoxResultWindow.Close(false);
        entered = reply;
        fightState = (ORVFightType)Math.Clamp(reply.stat, 0, (int)pass);
        Target.IslandTargets = reply.target;
        // The server isn't told of a free door. Doors kept from another point, run or account would skip the choice.
        stat_array = fightState == pass ? [] : reply.stat_array;
        if (stat_array.Count == resultDoors.Length && stat_array.IndexOf(reply.stat) is >= 0 and var chosen)
        {
            mChooseDoor = (DoorType)chosen;
            SetResultPage();
        }
        else
        {
            var flavours = Dialogs.Text(fightState == pass ? CalmFlavours : DangerFlavours).Split('%');
            (mChooseWindow.Active, mFXTipsLab.text) = (true, flavours[World.Looks.Range(0, flavours.Length)]);
        }
        Schedule(nameof(HideMap), MapHiddenAfter);
    }

    public void HideMap() => mMapWindow.Active = false;

    static DoorType DoorOf(string name) => Enum.Parse<DoorType>(name, ignoreCase: true);

    void BackToMap()
    {
        CancelScheduled();
        // The server has let the player pass with its answer.
        if (fightState == pass)
        {
            GoOn();
            return;
        }
        ShowMap();
        HideClearedClouds();
    }

    /// <summary>The picture of the doors moves so that the chosen one comes to the middle.</summary>
    void OpenDoor(DoorType door)
    {
        mChooseDoor = door;
        mFXWindow.Active = true;
        mFxChooseDoorRoot.to = new(((int)DoorType.center - (int)door) * MarkerDistance, 50, 0);
        foreach (var tween in mFXWindow.AllBelow<Tween>()) tween.Replay();
        Schedule(SetResultPage, mResultPageCreateDelay);
        Schedule(() => mFXWindow.Active = false, mFXKeepTime);
    }

    void SetResultPage()
    {
        mChooseWindow.Active = false;
        mResultWindow.Active = true;
        foreach (var (i, kind) in arrangements[(int)fightState][(int)mChooseDoor].Index())
            resultDoors[i].Show(kind, entered, isChosen: i == (int)mChooseDoor);
        mResultTipsLab.text = Dialogs.Text(fightState switch { player => RivalsText, boss => BossText, _ => WalkOnText });
        mMsgBtnLab.text = Dialogs.Text(fightState == pass ? WalkOnText : FightText);
        mMsgBtnLab.Owner.Parent!.SetSprite("back", fightState == pass ? "btn-gold" : "btn-red");
        msgBtn.Position = msgBtn.Position with { X = ((int)mChooseDoor - (int)DoorType.center) * DoorDistance };
        SetStatArray();
    }

    /// <summary>Tells the server, so that the point shows the same door when it is entered again.</summary>
    void SetStatArray()
    {
        stat_array = [.. Enum.GetValues<ORVFightType>().Where(kind => kind != fightState).Select(static kind => (int)kind)];
        if (World.Looks.Range(0, 2) == 0) stat_array.Reverse();
        stat_array.Insert((int)mChooseDoor, (int)fightState);
        if (fightState != pass) TcpSendBuf.Instance.ReqIslandDoorRequest(stat_array);
    }

    void ShowDoorTips(string door)
    {
        CloseTips();
        switch (resultDoors[(int)DoorOf(door)].fightState)
        {
            case player: mTips.SetInfo(entered.heroes, entered.player ?? new(), isDead: false); break;
            case boss: mBossTips.SetInfo(entered.fid, fightState == boss ? Target.IslandTargets.FirstOrDefault() : null, isDeath: false); break;
        }
    }

    void GoOn()
    {
        if (fightState == pass)
        {
            Target.IslandPassed = true;
            UIManager.Instance.OpenUI(Name);
            return;
        }
        DungeonReadyUI.Instance.OpenType = SetRoleType.SetRoleType_Island;
        CloseAndGoTo(UIName.DUNGEON_READY_UI);
    }
}

/// <summary>One of the three doors once they are open, with what stood behind it.</summary>
public sealed class IslandDoor : Component
{
    [FromLayout] UISprite boxbgSpr = null!, personIconSpr = null!;
    [FromLayout] UILabel nameLab = null!;
    [FromLayout] SceneObject namePanel = null!, safeLabPanel = null!;
    [FromLayout] TweenAlpha fxTween = null!;
    [FromLayout] TweenScale fxDoor = null!;
    [FromLayout] Color dimmed = Color.Black;

    [Fresh] public ORVMapUI.ORVFightType fightState;

    public void Show(ORVMapUI.ORVFightType kind, PBIslandInResponse point, bool isChosen)
    {
        fightState = kind;
        safeLabPanel.Active = kind == pass;
        personIconSpr.Owner.Active = namePanel.Active = kind != pass;
        boxbgSpr.spriteName = kind == boss ? "ORV-men4" : "ORV-men3";
        var role = OrvBossTips.BossOf(point.fid);
        nameLab.text = kind == boss ? role?.mName ?? "" : PlayerText.Escape(point.player?.nick_name ?? "");
        personIconSpr.SetLargeHead(kind == boss ? role?.mHeadID ?? 0 : point.player?.icon ?? 0);
        boxbgSpr.color = personIconSpr.color = isChosen ? Color.White : dimmed;
        fxTween.Owner.Active = isChosen && kind == boss;
        (fxDoor.Enabled, Owner.Scale) = (false, Vector3.One);
        if (!isChosen) fxDoor.Replay();
    }
}
