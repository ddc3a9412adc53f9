namespace Veloria.Client;

/// <summary>Tells of a boss that was met and asks whether friends shall be called.</summary>
public sealed class MessageWorldBossUI : UIBase<MessageWorldBossUI>
{
    const int BossMet = 178;

    [FromLayout] UILabel mTips = null!;

    /// <summary>Where the boss's head stands, and the cell that shows it.</summary>
    [FromLayout] SceneObject headObj = null!, headBase = null!;

    RoleHeadBase roleHead = null!;

    static readonly PressTable<MessageWorldBossUI> presses = new PressTable<MessageWorldBossUI>()
        .On("OKBtn", box => box.Answer(true))
        .On("1NOBtn", box => box.Answer(false));

    public override void OnGetPressMessageOver(SceneObject pressed) => presses.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        roleHead = headBase.Copy(headObj).Get<RoleHeadBase>()!;
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        if (WorldBossTable.Instance.GetWorldBoss(MessageBoxManager.Instance.bossId) is not { } boss) return;
        var colours = Global.HeroNameColors;
        var colour = colours[boss.mQuality >= 0 && boss.mQuality < colours.Length ? boss.mQuality : 0];
        mTips.text = Dialogs.Text(BossMet, ("$", $"[{colour}]{boss.mBossName}[-]"));
        roleHead.SetWorldBoss(boss);
    }

    void Answer(bool ok) => CloseAnswered(ref MessageBoxManager.Instance.mWorldBossCallBack)?.Invoke(ok);
}
