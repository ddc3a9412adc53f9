namespace Veloria.Client;

/// <summary>A difficulty of a daily challenge: what it takes, what it brings, and the way in.</summary>
public sealed class ChallengeDetailItem : Component
{
    const int LevelArt = 6160, GroundArt = 6170;
    const int Power = 6155, Stamina = 6156;

    [FromLayout] UILabel RecommendForce = null!, PowerConsume = null!;
    [FromLayout] UISprite DifficultyLevel = null!, DifficultyBG = null!;
    [FromLayout] MobUIClickButton ChallengeBtn = null!;
    [FromLayout] UIGrid RewardGrid = null!;
    [FromLayout] UIDraggablePanel? DP;

    public static bool IsOpen(int difficulty) =>
        GameClient.Instance.PlayerInfo.level >= ChallengeDetailInfoTable.Instance.GetChallengeDetailInfo(difficulty)?.OpenLv;

    public void InitCDItem(int CDID)
    {
        if (ChallengeDetailInfoTable.Instance.GetChallengeDetailInfo(CDID) is not { } row)
        {
            Log.WarnOnce($"There is no challenge {CDID}.");
            return;
        }
        SetArt(CDID % DailyDungeons.Difficulties);
        SetReward(row);
        RecommendForce.text = Dialogs.Text(Power) + GameClient.Instance.GetNumeral(row.RecommendForce);
        var open = IsOpen(CDID);
        ChallengeBtn.Refuse(open ? "" : Dialogs.Text(Texts.OpensAtLevel, ("_Level", row.OpenLv)));
        if (!open) PowerConsume.text = Dialogs.Text(Texts.LevelIs, ("$", row.OpenLv));
        else if (DungeonInfoTable.Instance.getDungeonInfo(row.DungeonID) is { mUseVitality: var stamina })
            PowerConsume.text = stamina > 0 ? Dialogs.Text(Stamina) + stamina : Dialogs.Text(Texts.CostsNoStamina);
        else Log.WarnOnce($"Challenge {CDID} leads to dungeon {row.DungeonID}, which there is not.");
    }

    // The text table names the pictures, so that each language can have its own.
    void SetArt(int difficulty)
    {
        if (Dialogs.Text(LevelArt + difficulty) is not { Length: > 0 } level) return;
        DifficultyLevel.spriteName = level;
        DifficultyBG.spriteName = Dialogs.Text(GroundArt + difficulty);
        DifficultyLevel.MakePixelPerfect();
        DifficultyBG.MakePixelPerfect();
    }

    void SetReward(ChallengeDetailInfo row)
    {
        if ((RewardItemType)row.RewardType is not (RewardItemType.Item or RewardItemType.Money or RewardItemType.Jewel))
        {
            Log.WarnOnce($"Challenge {row.ID} shows a reward of type {row.RewardType}, for which its row has no cell.");
            return;
        }
        var reward = RewardCell.Make(RewardGrid.Owner, new(mId: row.RewardID, mType: row.RewardType, mNum: row.RewardNum), "Reward", drag: false);
        reward.Add<UIDragPanelContents>().draggablePanel = DP;
        RewardGrid.Reposition();
    }
}
