namespace Veloria.Client;

// The ranking and the rank rewards of either dial.
partial class sGame_DialLotteryUI
{
    const int RankingPopup = 0, RewardPopup = 1;
    const int RankingTitle = 5990, RewardTitle = 5998, ScoreToBeRanked = 6102;

    [FromLayout] RankingPage ranking = null!;
    [FromLayout] RankRewardPage rewards = null!;
    [FromLayout] RadioButtonGroup RBG_Rank = null!, RBG_RankReward = null!;
    [FromLayout] UILabel RankTitleLabel = null!, RankRewardTitleLabel = null!;

    int RankSelect, luckRankType, luxRankType;

    /// <summary>On the dial that is shown.</summary>
    int ownRank;

    void PopupConrol(int InputNum, bool Black)
    {
        if (InputNum == HideAll) HidePopups();
        else PopupUIList[InputNum].Active = true;
        BlackBG.Owner.Active = Black;
    }

    void ClosePopups()
    {
        if (IsOver) Leave();
        else PopupConrol(HideAll, false);
    }

    void RequestRanking(int dial)
    {
        RankSelect = dial + 1;
        Server.RequestDialRank(RankSelect);
    }

    public void ResponseDialRank(PBDialRankResponse reply)
    {
        PopupConrol(RankingPopup, !IsOver);
        RBG_Rank.SelectIndex(RankSelect - 1);
        RankTitleLabel.text = Dialogs.Text(RankingTitle + RankSelect - 1);
        var note = RankingPage.IsListed(reply.self) ? "" : Dialogs.Text(ScoreToBeRanked, ("$", reply.num));
        ranking.Show(reply.infos, RankSelect, reply.self, reply.selfdata, note);
    }

    void SelectRankReward(int ID)
    {
        PopupConrol(RewardPopup, true);
        RBG_RankReward.SelectIndex(ID);
        RankRewardTitleLabel.text = Dialogs.Text(RewardTitle + ID);
        rewards.Show(GameOf(ID), ID == Lucky ? luckRankType : luxRankType, ID == DialSelectNum ? ownRank : 0);
    }
}
