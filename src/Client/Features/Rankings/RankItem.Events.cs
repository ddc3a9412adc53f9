namespace Veloria.Client;

// Rows of the contest, of the mini-games, and of tables of rewards by rank.
partial class RankItem
{
    const int ServerText = 2607, WallLimitText = 6135, WealthLimitText = 6136;
    const float TierScale = 0.9f, FinalScale = 0.6f;

    public void InitCOSPointPlayerRank(PBSpanListInfo info) => ShowContestant(info, info.score);

    public void InitCOSWarPlayerRank(PBSpanListInfo info) => ShowContestant(info, info.power);

    public void InitCOSWarEndRewardRank(COSWarAllServerRewardInfo? reward, PBSpanListInfo info)
    {
        ShowHead(info.head, info.frame, info.level);
        SetRankInfo(info.index);
        ShowName(info.nickName);
        serverLabel?.text = ServerOf(info.pid);
        SetGridList(reward?.mRewardList ?? [], FinalScale);
    }

    /// <param name="rankinfo">The tier's ranks as a text, or with <paramref name="needShowSpr"/> the number of its medal.</param>
    public void InitCOSPointRewardList(COSPointRewardInfo reward, string rankinfo, bool needShowSpr) => ShowTier(reward, rankinfo, needShowSpr);

    public void InitCOSWarRewardRank(COSWarRewardInfo reward, string rankinfo, bool needShowSpr) => ShowTier(reward, rankinfo, needShowSpr);

    public void InitCOSWarAllServerRewardRank(COSWarAllServerRewardInfo reward, string rankinfo, bool needShowSpr) =>
        ShowTier(reward, rankinfo, needShowSpr);

    public void InitRedPacketRewardRank(RedPacketReward reward)
    {
        ShowCaption(reward.mDes, isMedal: false);
        SetGridList(reward.mRewardList, 1);
    }

    public void InitsGameWall(PBWallRankInfo info) => ShowGamer(info.name, info.head, info.frame, info.level, info.data);

    public void InitsGameMono(PBBigWealthRankInfo info) => ShowGamer(info.name, info.head, info.frame, info.level, info.data);

    public void InitsGameWall(PBWallRankInfo info, int rankIndex)
    {
        SetRankInfo(rankIndex);
        if (info is { data: >= 0, pid: not "" }) InitsGameWall(info);
        else ShowEmptyPlace(WallLimitText, GlobalValueType.Global_WallRankLimit);
    }

    /// <param name="RankType">0 the board game, 1 the lucky dial, 2 the luxury dial.</param>
    public void InitsGameMono(PBBigWealthRankInfo info, int rankIndex, int RankType)
    {
        SetRankInfo(rankIndex);
        if (info is { data: >= 0, pid: not "" }) InitsGameMono(info);
        else ShowEmptyPlace(WealthLimitText, RankType switch
        {
            0 => GlobalValueType.Global_MonoRankLimit,
            1 => GlobalValueType.Global_LuckyRankLimit,
            2 => GlobalValueType.Global_LuxuryRankLimit,
            _ => null,
        });
    }

    public void SetGridList(IEnumerable<ActiveTaskReward?> rewardList, float scale)
    {
        if (rewardGrid == null) return;
        rewardGrid.ClearActivedChild(setPool: false);
        var cells = 0;
        foreach (var reward in rewardList)
        {
            if (reward is not { mType: > 0 }) continue;
            // A hero's cell is the largest.
            var size = reward.mType == (int)RewardItemType.Hero ? scale - 0.1f : scale;
            RewardCell.Make(rewardGrid.Owner, reward, "reward_" + Digits(reward.mId)).Scale = new(size, size, 1);
            cells++;
        }
        rewardGrid.maxPerLine = Math.Max(cells, 1);
        rewardGrid.Reposition();
    }

    public static string ServerOf(string pid) => Dialogs.Text(ServerText) + Digits(ContestRules.ServerOf(pid));

    void ShowContestant(PBSpanListInfo info, int figure)
    {
        ShowHead(info.head, info.frame, info.level);
        ShowStanding(info.index, figure);
        nameLabel?.text = $"{PlayerText.Escape(info.nickName)}\n{ServerOf(info.pid)}";
    }

    void ShowTier(COSRankReward tier, string caption, bool isMedal)
    {
        ShowCaption(caption, isMedal);
        bg?.color = ColourOf(tier.mID);
        SetGridList(tier.mRewardList, TierScale);
    }

    void ShowCaption(string caption, bool isMedal)
    {
        rankSpr?.Owner.Active = isMedal;
        if (isMedal && rankSpr != null) ShowMedal(rankSpr, "ranking_" + caption);
        rankLabel?.Owner.Active = true;
        rankLabel?.text = isMedal ? "" : caption;
    }

    void ShowGamer(string name, int head, int frame, int level, long points)
    {
        ShowName(name);
        ShowHead(head, frame, level);
        dataLabel?.text = Digits(points);
    }

    /// <summary>Says how many points the place takes.</summary>
    void ShowEmptyPlace(int text, GlobalValueType? limit)
    {
        HideHeads();
        if (limit is { } key) dataLabel?.text = Dialogs.Text(text, ("$", GlobalValueTable.Instance.GetGlobalValue(key)));
    }
}
