using System.Numerics;

namespace Veloria.Client;

/// <summary>The carousel from which the mini-games are entered.</summary>
public sealed partial class sGame_EntranceUI : UIBase<sGame_EntranceUI>, IWheelTarget
{
    const float Delay = 0.5f, SlotDrag = 300, SideAlpha = 0.7f, DiamondMiddle = 45;
    const int EnterGame = 6138;

    [FromLayout] string[] UISkipName = [], UIIconName = [];
    [FromLayout] Color[] UIColor = [];
    [FromLayout] SceneObject EntranceParent = null!, EntranceItem = null!, BigLight = null!, Light = null!;
    public MobUIClickButton Btn_Enter = null!;
    [FromLayout] UILabel DiamondLabel = null!, enterLabel = null!;

    /// <summary>Of the slots; the first is in front.</summary>
    public Vector3[] EntrancePosition = [];
    [FromLayout] Vector3[] EntranceScale = [];
    [FromLayout] float[] EntranceAlpha = [];

    /// <summary>The selected entry.</summary>
    [Fresh] public int DifferentNum;
    [Fresh] public List<SceneObject> AllList = [];
    List<SceneObject> UseList = [];

    readonly Swipe swipe = new();
    WheelPages wheel;
    float moveX;

    static readonly PressTable<sGame_EntranceUI> releases = new PressTable<sGame_EntranceUI>()
        .On("CloseUI", static ui => ui.CloseAndBack())
        .On("AddDiamond", static _ => Client.CheckOrRechVIP(true))
        .On("turnLeft", static ui => ui.EntranceAdd(IsLeft: true))
        .On("turnRight", static ui => ui.EntranceAdd(IsLeft: false))
        .On("Btn_Enter", static ui => ui.Enter());

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        EntranceItem.Active = false;
        CreateEntrance();
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        Client.IsShowPlayerInfoUI(false, default, 0);
        UIManager.Instance.CloseUI(UIName.SLIDE_BTN_UI);
        SetPlayerInfo();
        ChooseEntrance();
        TcpSendBuf.Instance.RequestSGUpdateInfo();
    }

    public override void SetPlayerInfo() => ShowDiamonds(Owner, DiamondLabel, Client.Holds(Currencies.Diamonds));

    internal static void ShowDiamonds(SceneObject window, UILabel label, int amount) => AmountLabels.Show(window, label, DiamondMiddle, amount);

    void CreateEntrance()
    {
        for (var index = 0; index < Math.Min(CarnivalInfoTable.Instance.GetCarnivalInfoCount(), UIIconName.Length); index++)
        {
            var entry = EntranceItem.Copy(EntranceParent);
            entry.Name = UIIconName[index];
            entry.Active = true;
            AllList.Add(entry);
            entry.FindDeep("NBG")!.Get<UISprite>()!.color = UIColor[index];
            entry.SetSprite("Icon", UIIconName[index]);
            if (CarnivalInfoTable.Instance.GetCarnivalInfo(index + 1) is { } row)
            {
                entry.SetText("Title", row.CarnivalName);
                entry.SetText("Referral", row.Referral);
            }
            states.Add(new(entry.FindDeep("Time")!.Get<UILabel>()!, entry.FindDeep("RedPoint")!.Get<UISprite>()!));
        }
        ForgetStatus();
    }

    static void ObjToColor(SceneObject obj, Color color)
    {
        foreach (var widget in obj.AllBelow<Widget>(inactive: true))
            if (widget.Owner.Name != "NBG") widget.color = color;
    }

    SceneObject InSlot(int slot) => AllList[(DifferentNum + slot) % AllList.Count];

    void ChooseEntrance()
    {
        for (var slot = 0; slot < AllList.Count; slot++)
        {
            var entry = InSlot(slot);
            StopTweens(entry);
            ObjToColor(entry, UseList.Contains(entry) ? Color.White : Color.Grey);
            entry.Position = EntrancePosition[slot];
            entry.Scale = EntranceScale[slot];
            foreach (var widget in entry.AllBelow<Widget>(inactive: true)) widget.alpha = EntranceAlpha[slot];
        }
        LightOFF();
        LightON();
    }

    static void StopTweens(SceneObject entry)
    {
        foreach (var tween in entry.Components.OfType<Tween>()) tween.Enabled = false;
    }

    public void OnPress(bool down)
    {
        moveX = 0;
        if (down) swipe.Press();
        else if (swipe.Release() is not 0 and var turn) EntranceAdd(turn < 0);
        else ChooseEntrance();
    }

    public void OnDrag(Vector2 by)
    {
        swipe.Drag(by);
        moveX += by.X;
        if (moveX is > SlotDrag or <= -SlotDrag) return;
        var share = MathF.Abs(moveX) / SlotDrag;
        for (var slot = 0; slot < AllList.Count; slot++)
        {
            var next = (slot + (moveX > 0 ? 1 : AllList.Count - 1)) % AllList.Count;
            var entry = InSlot(slot);
            StopTweens(entry);
            var nearest = EntrancePosition[moveX > 0 ? next : slot];
            entry.Position = nearest with { X = float.Lerp(EntrancePosition[slot].X, EntrancePosition[next].X, share) };
            entry.Scale = Vector3.Lerp(EntranceScale[slot], EntranceScale[next], share);
        }
    }

    bool IWheelTarget.Wheel(float notches)
    {
        if (wheel.Turn(notches) is not 0 and var page) EntranceAdd(page < 0);
        return true;
    }

    protected override void Frame()
    {
        var keyboard = World.Service<Keyboard>();
        if (MessageBoxUI.Opened != null) return;
        if (keyboard.WentDown(Key.Left)) EntranceAdd(IsLeft: true);
        if (keyboard.WentDown(Key.Right)) EntranceAdd(IsLeft: false);
    }

    void EntranceAdd(bool IsLeft)
    {
        if (AllList.Count < 2) return;
        LightOFF();
        CancelScheduled(nameof(LightON));
        Schedule(nameof(LightON), Delay);
        var former = InSlot(0);
        DifferentNum = (DifferentNum + (IsLeft ? AllList.Count - 1 : 1)) % AllList.Count;
        for (var slot = 0; slot < AllList.Count; slot++)
        {
            var entry = InSlot(slot);
            var move = entry.Get<TweenPosition>()!;
            var grow = entry.Get<TweenScale>()!;
            var fade = entry.Get<TweenAlpha>()!;
            (move.from, move.to) = (entry.Position, EntrancePosition[slot]);
            (grow.from, grow.to) = (entry.Scale, EntranceScale[slot]);
            (fade.from, fade.to) = (entry == former ? 1 : SideAlpha, slot == 0 ? 1 : SideAlpha);
            move.Replay();
            grow.Replay();
            fade.Replay();
        }
    }

    public void LightOFF()
    {
        BigLight.Active = Light.Active = Btn_Enter.unEnableClick = false;
        Btn_Enter.clickEnabled = false;
        enterLabel.text = Dialogs.Text(EnterGame);
    }

    /// <summary>A game that has ended can be entered until midnight, for its final ranking.</summary>
    public void LightON()
    {
        if (states.ElementAtOrDefault(DifferentNum) is not { Status: { type: MiniGameRules.Open } status } || IsLastDayOver(status.time))
        {
            Btn_Enter.Refuse(Dialogs.Text(Texts.NotOpen));
            return;
        }
        BigLight.Active = Light.Active = true;
        Btn_Enter.Refuse("");
        if (Client.PlayerInfo.level >= status.openLevel) return;
        enterLabel.text = Dialogs.Text(Texts.OpensAtLevelLine, ("_Level", status.openLevel));
        Btn_Enter.ShowObstacle(enterLabel.text);
    }

    void Enter()
    {
        if (states[DifferentNum].Status.openLevel is var level && Client.PlayerInfo.level < level)
        {
            Dialogs.Tip(Texts.OpensAtLevel, ("_Level", level));
            return;
        }
        // First, since a game that finds itself over comes straight back here.
        CloseSelf();
        UIManager.Instance.OpenUI(UISkipName[DifferentNum]);
    }
}
