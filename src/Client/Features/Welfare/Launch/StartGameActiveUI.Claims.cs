namespace Veloria.Client;

partial class StartGameActiveUI
{
    /// <summary>The place of the chosen reward in the claim under way; -1 for none.</summary>
    int select = -1;

    public void LaunchRewardResponse(PBLaunchRewardResponse reply)
    {
        switch ((LaunchClaim)reply.type)
        {
            case LaunchClaim.Daily:
                if (dailyRewardDic.GetValueOrDefault(reply.id) is { Alive: true } cell
                    && StartGameDailyTable.Instance.GetStartGameDailyInfo(reply.id) is { } row)
                {
                    cell.InitStartGameActiveItemInfo(row, LaunchRules.Taken);
                    // It may lie out of sight, below packs that cost money.
                    if (ClaimButtons.FirstClaimIn(rewardGrid) is >= 0 and var next) rewardGrid.OpenAt(next);
                }
                if (select >= 0 && claim.IsHeroOnly) claim.ShowHeroGetEffect();
                else ShowGainPanel(claim.Granted(), "");
                break;
            case LaunchClaim.Task:
                ShowGainPanel(claim.Granted(), "");
                OpenPage(currentIndexOfTop);
                break;
            case LaunchClaim.HalfPrice:
                ShowGain(claim.Granted());
                break;
        }
    }

    void Claim(string name)
    {
        if (ClaimName.Parse(name) is not var (kind, id, _, _)) return;
        switch (kind)
        {
            case "startGameDaily" when StartGameDailyTable.Instance.GetStartGameDailyInfo(id) is { } reward:
                if (reward.mGetType == 0) LaunchRewardRequest(LaunchClaim.Daily, id, reward.mRewardList);
                else if (reward.mGetType == 1) Choose(reward);
                break;
            case "startGameTask" when StartGameTaskTable.Instance.GetStartGameTaskInfo(id) is { } task:
                LaunchRewardRequest(LaunchClaim.Task, id, task.mRewardList);
                break;
            case "HalfPrice" when StartGameHalfTable.Instance.GetStartGameHalfInfo(id) is { } ware:
                AskForHalfPrice(ware.mReward, () => LaunchRewardRequest(LaunchClaim.HalfPrice, id, [ware.mReward]));
                break;
        }
    }

    void Choose(StartGameDailyInfo reward) =>
        ShowRewardUI.Instance.ShowChooseRewardPanel([.. reward.mRewardList], 1, Dialogs.Text(Texts.ChooseReward), (index, _) =>
        {
            UIManager.Instance.CloseUI(UIName.SHOW_REWARD_UI);
            if (index >= 0) LaunchRewardRequest(LaunchClaim.Daily, reward.mID, [reward.mRewardList[index]], index);
        });

    void LaunchRewardRequest(LaunchClaim type, int id, IEnumerable<ActiveTaskReward> gains, int choice = -1)
    {
        select = choice;
        claim.Plain(gains);
        Dialogs.Ask(server => server.LaunchRewardRequest((int)type, Day, id, choice));
    }
}
