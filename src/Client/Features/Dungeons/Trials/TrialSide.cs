namespace Veloria.Client;

/// <summary>The left or the right trial of a pair: its picture, its name, and whether it can be fought.</summary>
public sealed class TrialSide : Component
{
    const int AgainIn = 357, Ready = 358, Closed = 26001;

    [FromLayout] UISprite picture = null!, plate = null!;
    [FromLayout] UILabel trialName = null!, state = null!;

    /// <summary>What plays around an open trial, by kind.</summary>
    [FromLayout] SceneObject[] openEffects = [];

    [Fresh] public PBSFightHomeResponse? Home;

    /// <summary>The seconds on show; 0 or less while no countdown runs.</summary>
    long secondsLeft;

    public static long CoolDown(PBSFightHomeResponse home) => Math.Max(0, (home.open_cd - GameClient.Instance.GetNowTime(false)) / 1000);

    public static string Clock(long seconds) => UIManager.Instance.GetCountDownTime(int.CreateSaturating(seconds), "mm:ss");

    public void Show(int key, string sprite)
    {
        Home = TcpMessageManage.Instance.mSpecialFightDic.GetValueOrDefault(key);
        picture.spriteName = sprite;
        plate.spriteName = $"WF-{Trials.KindOf(key) + 1}-{(Trials.IsLeft(key) ? 1 : 2)}";
        trialName.text = SpecialFightTable.Instance.getSFightData(key)?.mSFightName ?? "";
        picture.color = plate.color = Home?.stat == Trials.Closed ? IconCell.Shadow : Color.White;
        foreach (var (kind, effect) in openEffects.Index()) effect.Active = Home?.stat == Trials.Open && kind == Trials.KindOf(key);
        secondsLeft = 0;
        if (Home is { stat: Trials.Open, num: >= 1 }) ShowCountdown(CoolDown(Home));
        else state.text = Home?.stat switch { Trials.Open => Dialogs.Text(Texts.NoAttempts), Trials.Closed => Dialogs.Text(Closed), _ => "" };
    }

    protected override void FixedStep()
    {
        if (secondsLeft > 0 && CoolDown(Home!) is var seconds && seconds != secondsLeft) ShowCountdown(seconds);
    }

    void ShowCountdown(long seconds)
    {
        secondsLeft = seconds;
        state.text = seconds > 0 ? Dialogs.Text(AgainIn, ("_", Clock(seconds))) : Dialogs.Text(Ready);
    }
}
