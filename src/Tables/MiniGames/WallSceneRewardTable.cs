namespace Veloria.Tables;

/// <summary>The fixed rewards of a stage.</summary>
public sealed class WallSceneRewardInfo(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public ActiveTaskReward One { get; init; } = row.Reward();
    public ActiveTaskReward Two { get; init; } = row.Reward();
    public ActiveTaskReward Three { get; init; } = row.Reward();
    public ActiveTaskReward Four { get; init; } = row.Reward();

    public int OneRewardType => One.mType;
    public int OneRewardID => One.mId;
    public int OneRewardNum => One.mNum;
    public int TwoRewardType => Two.mType;
    public int TwoRewardID => Two.mId;
    public int TwoRewardNum => Two.mNum;
    public int ThreeRewardType => Three.mType;
    public int ThreeRewardID => Three.mId;
    public int ThreeRewardNum => Three.mNum;
    public int FourRewardType => Four.mType;
    public int FourRewardID => Four.mId;
    public int FourRewardNum => Four.mNum;
}

public sealed class WallSceneRewardTable() : KeyedTable<WallSceneRewardTable, WallSceneRewardInfo>("sGameWallSceneRewardTable", row => new(row))
{
    const int Fallback = 999;

    public bool LoadWallSceneRewardInfoTable(string text) => Load(text);

    public WallSceneRewardInfo? GetWallSceneRewardInfo(int stage) => Find(stage) ?? Find(Fallback);
}
