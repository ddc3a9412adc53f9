using System.Numerics;

namespace Veloria.Client;

/// <summary>What an attack on a friend boss or a dragon has brought. It is filled before or after it opens.</summary>
[WindowName(UIName.ATTACK_BOSS_WIN_UI)]
public sealed class AttackBossWinUI : UIBase<AttackBossWinUI>
{
    const int FightTitle = 1641, SweepTitle = 179, DamageText = 1664, MarksText = 1665, BestHitText = 1677, NoneYet = 1200;
    const int BestHitCaption = 2215, DamageCaption = 33001;

    [FromLayout] UILabel titleLabel = null!, DamageNumLab = null!, IntegralNumLab = null!, bossMoneyLabel = null!, damageCaption = null!;
    [FromLayout] UILabel DamIntegralLab = null!, DamRankingLab = null!, NeedIntegralLabel = null!;
    [FromLayout] UILabel MaxDamageLab = null!, MaxDamageRankingLab = null!, NeedDamageLabel = null!;
    [FromLayout] SceneObject fightResultObj = null!, sweepResultObj = null!;
    [FromLayout] RoleHeadBase roleHead = null!;

    static readonly PressTable<AttackBossWinUI> releases = new PressTable<AttackBossWinUI>()
        .On("OKBtnSpr", static ui => ui.CloseSelf())
        .On("SweepOk", static ui =>
        {
            WorldBOSSInfoUI.Existing?.CheckBossStatus();
            ui.CloseSelf();
        });

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        if (Client.Platform < PlatformType.NevaAndroid) return;
        foreach (var label in (UILabel[])[NeedDamageLabel, NeedIntegralLabel]) label.Owner.Position += 20 * Vector3.UnitX;
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        FightResult.Opened?.ShowBanner();
    }

    public override void CloseWindow()
    {
        base.CloseWindow();
        FightResult.Opened?.ShowBanner();
    }

    public void ReceiveWBossEndResponse(PBWBossEndResponse response)
    {
        TcpMessageManage.Instance.WBossEndResponse = response;
        var isInstant = Client.mRunFightType == RunFightType.RunFightType_Quick;
        ShowAttack(isSweep: false, isInstant ? QuickFightManager.Instance.AllDps : FightRender.Instance.AllDps, response.hitmark);
        ShowFriendBoss();
        ShowMarks(response.allmark, response.markrank, response.marknext);
        ShowDamage(BestHitCaption, response.hitmax, response.hitrank, response.hitnext);
    }

    public void ReceiveWBossSweepEndResponse(PBWBossSweepResponse response)
    {
        var tickets = Client.FightTarget.BossTickets;
        ShowAttack(isSweep: true, response.hitmax, response.hitmark);
        bossMoneyLabel.text = Digits(BossRules.Coins(tickets, response.coin));
        ShowFriendBoss();
        ShowMarks(response.allmark, response.markrank, response.marknext);
        ShowDamage(BestHitCaption, response.hitmax, response.hitrank, response.hitnext);
        if (TcpMessageManage.Instance.WorldBoss is { } boss) boss.num = Math.Max(0, boss.num - tickets);
        WorldBOSSInfoUI.Existing?.SetBossProgress();
    }

    public void ReceiveDragonEndResponse(PBDragonFightEndResponse response)
    {
        ShowAttack(isSweep: false, QuickFightManager.Instance.AllDps, response.curMark);
        if (WorldBossUI.Existing?.dragonBossInfo is { } dragon) roleHead.SetDragonBoss(dragon);
        ShowMarks(response.mark, response.rankMark, response.chaMark);
        ShowDamage(DamageCaption, response.hurt, response.rankHurt, response.chaHurt);
    }

    void ShowAttack(bool isSweep, long damage, long marks)
    {
        titleLabel.text = Dialogs.Text(isSweep ? SweepTitle : FightTitle);
        fightResultObj.Active = !isSweep;
        sweepResultObj.Active = isSweep;
        // A sweep's reply names no damage, only the best hit, and that is set by fights.
        DamageNumLab.text = Dialogs.Text(isSweep ? BestHitText : DamageText, ("$", isSweep && damage == 0 ? Dialogs.Text(NoneYet) : BossLists.Numeral(damage)));
        IntegralNumLab.text = Dialogs.Text(MarksText, ("$", BossLists.Numeral(marks)));
    }

    void ShowFriendBoss()
    {
        if (WorldBOSSInfoUI.Kind is { } kind) roleHead.SetWorldBoss(kind);
    }

    void ShowMarks(long total, int rank, long toNextRank) =>
        (DamIntegralLab.text, DamRankingLab.text, NeedIntegralLabel.text) = Standing(total, rank, toNextRank);

    void ShowDamage(int caption, long total, int rank, long toNextRank)
    {
        damageCaption.text = Dialogs.Text(caption);
        (MaxDamageLab.text, MaxDamageRankingLab.text, NeedDamageLabel.text) = Standing(total, rank, toNextRank);
    }

    static (string, string, string) Standing(long total, int rank, long toNextRank) =>
        (BossLists.Numeral(total), rank >= 1 ? Digits(rank) : Dialogs.Text(Texts.Unranked), BossLists.Numeral(toNextRank));
}
