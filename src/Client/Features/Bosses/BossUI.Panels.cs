namespace Veloria.Client;

// The panels over the hub: rankings with their rewards, and the rewards for marks.
partial class BossUI
{
    [FromLayout] SceneObject Panel3 = null!, bossRankPanel = null!, rewardRulePanel = null!, integralShopPanel = null!, markRedPoint = null!;
    [FromLayout] SceneObject PlayerInfo = null!, rewardRuleItem = null!, pointRewardGo = null!, hitValueLabel = null!, hitMarkLabel = null!;
    [FromLayout] RadioButtonGroup radioBtnGroup = null!;
    public VirtualGrid PlayerInfoList = null!, pointRewardGrid = null!;
    [FromLayout] UIGrid rewardRuleGrid = null!;
    [FromLayout] RankItem selfRankInfo = null!;
    [FromLayout] UILabel pointLabel = null!;

    readonly RewardStrips showrewardPanels = new();
    bool isFirstOpenRule = true;

    static readonly PressTable<BossUI> panelReleases = new PressTable<BossUI>()
        .On("IntegralBtn", static ui =>
        {
            ui.Panel3.Active = true;
            ui.radioBtnGroup.SelectIndex(0);
            ui.RequestWbossRank(BOSS_RANK_TYPE.BOSS_MARK_RANK);
        })
        .On("markRankBtn", static ui => ui.RequestWbossRank(BOSS_RANK_TYPE.BOSS_MARK_RANK))
        .On("hurtRankBtn", static ui => ui.RequestWbossRank(BOSS_RANK_TYPE.BOSS_HURT_RANK))
        .On("rewardRuleBtn", static ui => ui.OpenRewardRule())
        .On("CloseUI2", static ui => ui.Panel3.Active = false)
        .On("integralBtn", static ui =>
        {
            ui.integralShopPanel.Active = true;
            ui.RefreshRewards();
        })
        .On("CloseShopUI", static ui => ui.integralShopPanel.Active = false)
        .OnPrefix(BossLists.ClaimButton, static (_, key) => TcpSendBuf.Instance.WBossAwardRequest(key, BOSS_REWARD_TYPE.BOSS_MARK));

    /// <summary>True makes the table of rewards by rank anew when it is next shown.</summary>
    public bool IsFirstOpenRule { set => isFirstOpenRule = value; }

    public void WorldBossRankResponse(PBWBossRankResponse response)
    {
        PlayerInfoList.FillRanks(PlayerInfo, "PlayerInfo", response.ranks);
        selfRankInfo.InitSelfInfo(response.self, response.data);
    }

    /// <summary>A new day has new marks, and an answer may have been lost.</summary>
    public void RenewRanking()
    {
        if (Panel3.Active && bossRankPanel.Active) RequestWbossRank(hitMarkLabel.Active ? BOSS_RANK_TYPE.BOSS_MARK_RANK : BOSS_RANK_TYPE.BOSS_HURT_RANK);
    }

    public void WBossAwardResponse(PBWBossAwardResponse response)
    {
        showrewardPanels.Show(Owner, response.Reward());
        RefreshRewards();
    }

    /// <summary>Brings the rewards for marks and their dot up to the cached states.</summary>
    public void RefreshRewards()
    {
        CheckBossRedPoint();
        if (!integralShopPanel.Active) return;
        SetPointReward(Client.bossPointReset);
        Client.bossPointReset = false;
    }

    public void CheckBossRedPoint() => markRedPoint.Active = BossLists.HasClaimable(BOSS_REWARD_TYPE.BOSS_MARK);

    void SetPointReward(bool reset) => pointRewardGrid.FillMilestones(pointRewardGo, BOSS_REWARD_TYPE.BOSS_MARK, toStart: reset);

    void RequestWbossRank(BOSS_RANK_TYPE type)
    {
        bossRankPanel.Active = true;
        rewardRulePanel.Active = false;
        (hitValueLabel.Active, hitMarkLabel.Active) = (type == BOSS_RANK_TYPE.BOSS_HURT_RANK, type == BOSS_RANK_TYPE.BOSS_MARK_RANK);
        WorldBossRankResponse(new());
        TcpSendBuf.Instance.RequestWBossRankSave((int)type);
    }

    void OpenRewardRule()
    {
        bossRankPanel.Active = false;
        rewardRulePanel.Active = true;
        var rules = WorldBossRewardRuleTable.Instance.GetRuleList();
        if (isFirstOpenRule) rewardRuleGrid.FillRules(rewardRuleItem, rules);
        isFirstOpenRule = false;
        rewardRuleGrid.OpenAtRank(rules, mWBossHomeResponse?.markrank);
    }
}
