using static Veloria.Rules.eFightType;

namespace Veloria.Client;

// Wave, clock, counters, banners and the speech bubble.
partial class RoleControl
{
    const int BlinkSeconds = 10;
    const int DamageText = 180, KillsText = 181, SeveralHits = 16402, OneHit = 16403;

    [FromLayout] UILabel m_RoundLabel = null!, m_TimeLabel = null!, m_LevelLabel = null!, stageTitle = null!;
    public TweenColor m_TimeLabelBG = null!;
    public UILabel m_HitLable = null!, hitWord = null!;
    [FromLayout] UISprite m_HitBack = null!;
    [FromLayout] Animation mHitAni = null!;
    public Animation startAni = null!;
    [FromLayout] SceneObject goGo = null!, OpenObj = null!, WarningObj = null!;
    public SceneObject TimeOutObj = null!;
    public AudioSource TimeOutAudio = null!;
    [FromLayout] SceneObject ShowDamObj = null!, ShowKillObj = null!;
    [FromLayout] UILabel DpsLab = null!, KillLab = null!;
    [FromLayout] SceneObject bossDialog = null!;
    [FromLayout] UILabel speech = null!;
    [FromLayout] UISprite bossDialogIcon = null!;

    /// <summary>The portraits, the boss's bar, and the switches with the other side's portraits: all make room for the speech bubble.</summary>
    public SceneObject hide1 = null!;
    [FromLayout] SceneObject hide2 = null!, hide3 = null!;

    int curRound = 1, maxRound = 3, mSecond, shownHits;

    public bool ShowDam => ShowDamObj.Active;
    public bool ShowKill => ShowKillObj.Active;

    static bool HasNoClock => Fight.FightType is FightType_TRAIN or FightType_GUID;

    void ResetDisplays()
    {
        goGo.Active = OpenObj.Active = TimeOutObj.Active = false;
        setWarningObj(false);
        stageTitle.text = Fight.NowDungeonInfo.mDungeonTitle;
        startAni.Owner.Active = Fight.FightType == FightType_PVE && stageTitle.text != "";
        if (startAni.Owner.Active) startAni.Play();
        SetShowDam(Fight.FightType == FightType_WORLDBOSS);
        SetShowKill(false);
        SetLevelNum("");
        mSecond = shownHits = -1;
        setHit(0, 0);
        if (HasNoClock) ShowClock("--:--", urgent: false);
        else setTime();
    }

    public void SetRoundNum(int current)
    {
        curRound = current;
        ShowRound();
        ResetBossBar();
        if (current > 1) ShowAddHp();
    }

    public void SetMaxRoundNum(int max)
    {
        maxRound = max;
        ShowRound();
    }

    void ShowRound() => m_RoundLabel.text = $"{Digits(curRound)}/{Digits(maxRound)}";

    public void SetLevelNum(string level)
    {
        m_LevelLabel.text = level;
        m_LevelLabel.Owner.Parent!.Active = level != "";
    }

    /// <summary>A second that has begun counts as a whole one.</summary>
    internal static int SecondsOf(int steps) => Math.Max(steps + FightRules.StepsPerSecond - 1, 0) / FightRules.StepsPerSecond;

    internal static string ClockText(int seconds) => FormattableString.Invariant($"{seconds / 60:00}:{seconds % 60:00}");

    void setTime()
    {
        var seconds = SecondsOf(Fight.FightTime);
        if (seconds != mSecond) ShowClock(ClockText(mSecond = seconds), urgent: seconds <= BlinkSeconds);
    }

    void ShowClock(string time, bool urgent)
    {
        m_TimeLabel.text = time;
        m_TimeLabelBG.Enabled = urgent;
        if (!urgent) m_TimeLabel.color = m_TimeLabelBG.from;
    }

    /// <param name="fill">How much is left of the time in which the chain of hits can go on.</param>
    public void setHit(int hit, float fill)
    {
        if (hit != shownHits)
        {
            m_HitLable.text = Digits(shownHits = hit);
            hitWord.text = Dialogs.Text(hit == 1 ? OneHit : SeveralHits);
        }
        m_HitLable.alpha = m_HitBack.alpha = hitWord.alpha = fill;
    }

    public void PlayHitAni() => mHitAni.Play();

    public void SetShowDam(bool shown)
    {
        ShowDamObj.Active = shown;
        ChangeDps(0);
    }

    public void SetShowKill(bool shown)
    {
        ShowKillObj.Active = shown;
        ChangeKillEnemy(0);
    }

    public void ChangeDps(long total) => DpsLab.text = Dialogs.Text(DamageText) + Digits(total);
    public void ChangeKillEnemy(int kills) => KillLab.text = Dialogs.Text(KillsText) + Digits(kills);

    public void SetCanRunNext(bool shown) => goGo.Active = shown;
    public void setOpenObj(bool shown) => OpenObj.Active = shown;

    public void setWarningObj(bool shown)
    {
        WarningObj.Active = shown;
        ShowBossBar();
    }

    /// <summary>The warning and the speech bubble lie over the boss's bar and the count of hits.</summary>
    void ShowBossBar() => hide2.Active = !WarningObj.Active && !bossDialog.Active;

    /// <param name="time">Seconds until it closes; from 0 down it waits for <see cref="CloseBossDialog"/>.</param>
    public void ShowBossDialog(string text, int bid, float time)
    {
        CancelScheduled(nameof(SetCloseBossDialog));
        bNorAtk = false;
        bossDialog.Active = true;
        ChangeBossDialog(text, bid);
        hide1.Active = hide3.Active = false;
        ShowBossBar();
        if (time > 0) Schedule(nameof(SetCloseBossDialog), time);
    }

    public void ChangeBossDialog(string text, int bid)
    {
        speech.text = text;
        bossDialogIcon.SetLargeHead(bid);
    }

    public void CloseBossDialog() => Schedule(nameof(SetCloseBossDialog), 0);

    void SetCloseBossDialog()
    {
        speech.text = "";
        bossDialog.Active = false;
        hide1.Active = hide3.Active = true;
        ShowBossBar();
        AutoGroup.Active = bAuto || !Client.FightTarget.FirstClear;
    }
}
