namespace Veloria.Client;

// The panels over the dragon: rewards for marks and kills, and the rankings of players and guilds.
partial class WorldBossUI
{
    const int NobodyYet = 1377, PlainFrame = 1000, EmptyPlaces = 3;
    const string RankRowName = "playerRankItem";

    [FromLayout] SceneObject integralRewardPanel = null!, pointRewardGo = null!, markRedPoint = null!, pointRedPoint = null!, killsRedPoint = null!;
    [FromLayout] RadioButtonGroup pointRadioButtonGroup = null!, radioBtnGroup = null!, guildRadioBtnGroup = null!;
    [FromLayout] VirtualGrid pointRewardGrid = null!, playerRankGrid = null!, guildRankGrid = null!, unopenRankGrid = null!;
    [FromLayout] UILabel pointLabel = null!;

    [FromLayout] SceneObject playerRankPanel = null!, playerIntegralRankPanel = null!, playerRewardRulePanel = null!;
    [FromLayout] SceneObject guildRankPanel = null!, guildIntergralRankPanel = null!, guildRewardRulePanel = null!;
    [FromLayout] SceneObject playerRankItem = null!, guildRankItem = null!, unopenRankPrefab = null!, rewardRuleItem = null!, guildRewardRuleItem = null!;
    [FromLayout] SceneObject hitMarkLabel = null!, hitValueLabel = null!;
    [FromLayout] RankItem playerSelfRank = null!, guildSelfRank = null!;
    [FromLayout] UIGrid rewardRuleGrid = null!, guildRewardRuleGrid = null!;

    readonly RewardStrips showrewardPanels = new();
    BOSS_REWARD_TYPE rewardType = BOSS_REWARD_TYPE.DRAGON_MARK;
    bool isFirstOpenRule = true, isFirstOpenGuildRule = true;

    /// <summary>The last ranking was asked for by a panel, not for the list that stands in for a dragon that is away.</summary>
    bool isPopupRank;

    static readonly PressTable<WorldBossUI> panelReleases = new PressTable<WorldBossUI>()
        .On("integralBtn", static ui => ui.OpenRewards(BOSS_REWARD_TYPE.DRAGON_MARK))
        .On("pointBtn", static ui => ui.OpenRewards(BOSS_REWARD_TYPE.DRAGON_MARK))
        .On("killsBtn", static ui => ui.OpenRewards(BOSS_REWARD_TYPE.DRAGON_KILLS))
        .On("CloseShopUI", static ui => ui.integralRewardPanel.Active = false)
        .OnPrefix(BossLists.ClaimButton, static (ui, key) => TcpSendBuf.Instance.WBossAwardRequest(key, ui.rewardType))
        .On("playerRankBtn", static ui => ui.OpenPlayerRanks(BOSS_RANK_TYPE.DRAGON_MARK_RANK))
        .On("markRankBtn", static ui => ui.OpenPlayerRanks(BOSS_RANK_TYPE.DRAGON_MARK_RANK))
        .On("hurtRankBtn", static ui => ui.OpenPlayerRanks(BOSS_RANK_TYPE.DRAGON_HURT_RANK))
        .On("rewardRuleBtn", static ui => ui.OpenPlayerRules())
        .On("CloseUI2", static ui => ui.playerRankPanel.Active = false)
        .On("guildRankBtn", static ui => ui.OpenGuildRanks())
        .On("guildmarkRankBtn", static ui => ui.OpenGuildRanks())
        .On("guildrewardRuleBtn", static ui => ui.OpenGuildRules())
        .On("CloseGuildRank", static ui => ui.guildRankPanel.Active = false);

    public void MarkAwardListResponse() => ShowRewards(BOSS_REWARD_TYPE.DRAGON_MARK, ref Client.dragonPointReset);

    public void KillAwardListResponse() => ShowRewards(BOSS_REWARD_TYPE.DRAGON_KILLS, ref Client.dragonKillsReset);

    public void WBossAwardResponse(PBWBossAwardResponse response)
    {
        if (response.category == (int)BOSS_REWARD_TYPE.DRAGON_MARK) MarkAwardListResponse();
        else KillAwardListResponse();
        showrewardPanels.Show(Owner, response.Reward());
    }

    public void DragonRankResponse(PBWBossRankResponse response)
    {
        if (!isPopupRank) ShowFormerBest(response.ranks);
        else if (response.type == (int)BOSS_RANK_TYPE.DRAGON_GUILD_RANK)
        {
            guildRankGrid.FillRanks(guildRankItem, RankRowName, response.ranks, guilds: true);
            guildSelfRank.InitSelfGuildInfo(response.self, response.data);
        }
        else if ((BOSS_RANK_TYPE)response.type is BOSS_RANK_TYPE.DRAGON_MARK_RANK or BOSS_RANK_TYPE.DRAGON_HURT_RANK)
        {
            playerRankGrid.FillRanks(playerRankItem, RankRowName, response.ranks);
            playerSelfRank.InitSelfInfo(response.self, response.data);
        }
    }

    void HidePanels() => markRedPoint.Active = pointRedPoint.Active = killsRedPoint.Active =
        playerRankPanel.Active = integralRewardPanel.Active = guildRankPanel.Active = isPopupRank = false;

    void OpenRewards(BOSS_REWARD_TYPE list)
    {
        rewardType = list;
        integralRewardPanel.Active = true;
        pointRadioButtonGroup.SelectIndex(list == BOSS_REWARD_TYPE.DRAGON_MARK ? 0 : 1);
        pointRewardGrid.FillMilestones(pointRewardGo, list, toStart: true);
        Dialogs.Ask(server => server.RequestBossAwardHome(list));
    }

    /// <summary>At midnight both lists come unasked; only that of the open tab is shown.</summary>
    void ShowRewards(BOSS_REWARD_TYPE list, ref bool reset)
    {
        if (integralRewardPanel.Active && list == rewardType) pointRewardGrid.FillMilestones(pointRewardGo, list, toStart: reset);
        reset = false;
        if (list == BOSS_REWARD_TYPE.DRAGON_KILLS) ReconcileKillDot();
        CheckRedpoint();
    }

    // Only against a list that has just come: the cached one knows nothing of dragons that have fallen since.
    static void ReconcileKillDot()
    {
        var flags = RedPointManager.Instance.RedPointList;
        var waits = BossLists.HasClaimable(BOSS_REWARD_TYPE.DRAGON_KILLS);
        if (!waits && flags[(int)RedPointType.DRAGON_KILL]) TcpSendBuf.Instance.RedPointEraseQequest((int)RedPointType.DRAGON_KILL);
        flags[(int)RedPointType.DRAGON_KILL] = waits;
    }

    /// <summary>Shows where a reward waits.</summary>
    public void CheckRedpoint()
    {
        var dots = RedPointManager.Instance;
        pointRedPoint.Active = dots.ClientRedPointList[(int)ClientRedPointType.DRAGON_REWARD] = BossLists.HasClaimable(BOSS_REWARD_TYPE.DRAGON_MARK);
        killsRedPoint.Active = dots.RedPointList[(int)RedPointType.DRAGON_KILL];
        markRedPoint.Active = pointRedPoint.Active || killsRedPoint.Active;
    }

    void RequestFormerBest()
    {
        isPopupRank = false;
        TcpSendBuf.Instance.RequestWBossRankSave((int)BOSS_RANK_TYPE.DRAGON_MARK_RANK);
    }

    void ShowFormerBest(List<PBBossRank> ranks)
    {
        // It comes anew every thirty seconds, also while the player scrolls in it.
        var isNew = !unopenGo.Active;
        unopenGo.Active = true;
        var nobody = new PBBossRank { name = Dialogs.Text(NobodyYet), level = 1, frame = PlainFrame };
        var rows = ranks.Count > 0 ? ranks : [.. Enumerable.Repeat(nobody, EmptyPlaces)];
        unopenRankGrid.Fill(unopenRankPrefab, [.. rows.Index()],
            static (cell, entry) => cell.Get<RankItem>()!.InitBossRank(entry.Item, entry.Index + 1),
            static entry => "unopenRank" + Digits(entry.Index + 1), toStart: isNew);
    }

    void OpenPlayerRanks(BOSS_RANK_TYPE type)
    {
        var byMarks = type == BOSS_RANK_TYPE.DRAGON_MARK_RANK;
        playerRankPanel.Active = true;
        playerIntegralRankPanel.Active = true;
        playerRewardRulePanel.Active = false;
        hitMarkLabel.Active = byMarks;
        hitValueLabel.Active = !byMarks;
        radioBtnGroup.SelectIndex(byMarks ? 0 : 1);
        RequestRanks(type);
    }

    void OpenGuildRanks()
    {
        guildRankPanel.Active = true;
        guildIntergralRankPanel.Active = true;
        guildRewardRulePanel.Active = false;
        guildRadioBtnGroup.SelectIndex(0);
        RequestRanks(BOSS_RANK_TYPE.DRAGON_GUILD_RANK);
    }

    void RequestRanks(BOSS_RANK_TYPE type)
    {
        isPopupRank = true;
        DragonRankResponse(new() { type = (int)type });
        TcpSendBuf.Instance.RequestWBossRankSave((int)type);
    }

    void OpenPlayerRules()
    {
        playerIntegralRankPanel.Active = false;
        playerRewardRulePanel.Active = true;
        var rules = DragonPlayerRewardTable.Instance.GetRuleList();
        if (isFirstOpenRule) rewardRuleGrid.FillRules(rewardRuleItem, rules);
        isFirstOpenRule = false;
        rewardRuleGrid.OpenAtRank(rules, DragonHomeResponse?.markRank);
    }

    void OpenGuildRules()
    {
        const float CellScale = 0.7f;
        guildIntergralRankPanel.Active = false;
        guildRewardRulePanel.Active = true;
        if (!isFirstOpenGuildRule) return;
        isFirstOpenGuildRule = false;
        guildRewardRuleGrid.Fill(guildRewardRuleItem, DragonGuildRewardTable.Instance.GetRuleList(), static (row, rule) =>
        {
            row.SetText("RankingNum", rule.mRank);
            row.Get<RankItem>()!.SetGridList(rule.mRewardList, CellScale);
        });
    }
}
