namespace Veloria.Client;

// Opening the box behind a passed point.
partial class ORVMapUI
{
    [FromLayout] ChildUICtrl mBoxResultWindow = null!;
    [FromLayout] UIGrid mRewardGrid = null!;
    [FromLayout] SceneObject mItem = null!;
    [FromLayout] AudioSource gainSound = null!;

    /// <summary>The run goes on to the next point.</summary>
    public void ReceiveIslandBoxRequest(PBIslandBoxResponse box)
    {
        point++;
        Target.IslandPassed = false;
        stat_array = [];
        ShowRun(scroll: false);
        SetClouds();
        if (!isOpen) return;
        mBoxResultWindow.Open(true);
        gainSound.Play();
        SetRewardInfo(box);
    }

    /// <summary>From here on the waiting box holds off further presses.</summary>
    void RequestBox()
    {
        isBoxEnd = true;
        if (!isEnd) Dialogs.Ask(static server => server.ReqIslandBoxRequest());
    }

    void SetRewardInfo(PBIslandBoxResponse paid)
    {
        List<ActiveTaskReward> shown =
        [
            .. from box in paid.boxes
               where (RewardItemType)box.type is RewardItemType.HeroSP or RewardItemType.Item || IsHero(box) && box.hero_sp == 0
               select new ActiveTaskReward(mId: box.iid, mType: box.type, mNum: box.num),
        ];
        if (paid.gold > 0) shown.Add(RewardCell.Of(Currencies.Gold, paid.gold));
        if (paid.orv > 0) shown.Add(RewardCell.Of(Currencies.Items[mMoneyType.MONEY_GRIMHOLD], paid.orv));
        ShowRewards(shown);
        foreach (var hero in paid.boxes.Where(IsHero)) PresentHero(hero, shown);
    }

    static bool IsHero(PBBox box) => box.type == (int)RewardItemType.Hero;

    /// <summary>A hero that the player has already turns into soul stones, which join the list once it has been seen.</summary>
    void PresentHero(PBBox hero, List<ActiveTaskReward> shown) => GetRoleUI.Present(hero.iid, hero.hero_sp, hero.hero_sp_num, () =>
    {
        if (hero.hero_sp_num != 0) ShowRewards([.. shown, RewardCell.Of(hero.hero_sp, hero.hero_sp_num)]);
    });

    void ShowRewards(List<ActiveTaskReward> rewards)
    {
        mRewardGrid.maxPerLine = Math.Max(1, rewards.Count);
        mRewardGrid.Fill(mItem, rewards, static (cell, reward) => cell.Get<RewardCell>()!.ShowNamed(reward),
            static reward => $"R_{reward.mId}");
    }
}
