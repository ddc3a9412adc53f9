namespace Veloria.Client;

/// <summary>The contest's war, in which the ranked players fight for each other's places.</summary>
public sealed class COSWarPVPUI : ContestFightWindow<COSWarPVPUI>
{
    public UILabel COSPVPChange = null!;

    static readonly PressTable<COSWarPVPUI> releases = FightPresses(HelpType.COSWar)
        .On("rankBtn", static _ => COSRankUI.Instance.OpenPage(COSRankType.WarPlayerRank))
        .On("rewardBtn", static _ => COSRankUI.Instance.OpenPage(COSRankType.WarRewardRank))
        .On("refreshBtn", static _ => AskForRivals());

    protected override NumUIType Purchase => NumUIType.COSWarUI;

    public static void AskForRivals() => Dialogs.Ask(static server => server.SpanPlayersRequest());

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        AskForRivals();
    }

    public void WhenOpenUI()
    {
        if (Contest.Home is not { } home) AskForHome();
        else if (Cache.mSpanPlayersResponse is not { } players) AskForRivals();
        else
        {
            ShowStanding(home);
            myPointScore.text = Client.GetNumeral(Client.teamPower);
            SetEnemyListInfo(players.infos);
        }
    }

    protected override void FillRival(COSPointPlayerItem cell, PBSpanTargetInfo rival, int index) => cell.InitCosWarPlayerItem(rival, index);

    protected override void PhaseEnded(PBSpanHomeResponse home)
    {
        COSRankUI.Instance.OpenPage(COSRankType.WarEndShowRank);
        base.PhaseEnded(home);
    }
}
