namespace Veloria.Client;

partial class GameClient
{
    /// <summary>Several bonuses in one line.</summary>
    public string AttributeList(IEnumerable<IntKeyValue> bonuses, int heroId = 0) =>
        string.Join(", ", bonuses.Select(bonus => GetAttrStr(bonus.key, bonus.value, false, heroId)));

    public static Cost PiecesFor(FashionInfo costume) => new(costume.mPatchId, null, Composing.PiecesOfCostume(costume.mId) ?? 0);

    /// <summary>The player lacks the costume, but has all its pieces.</summary>
    public bool CanSew(FashionInfo costume) => !mTcpMes.fashionDic.ContainsKey(costume.mId) && !PiecesFor(costume).IsShort;

    [AsksAtStart(OpenUILevel.FASHION, Order = 120)]
    void AskForCostumes() => TcpSendBuf.Instance.RequestSuit();

    [OnLevelUp(OpenUILevel.FASHION)]
    void MarkCostumes()
    {
        mGameSetting.fashionOpen = true;
        SaveData();
        RedPointManager.Instance.SetMainFasionSpr();
    }

    [OnValue(PlayerValue.NewCostume)]
    void AddCostume(int id) => mTcpMes.fashionDic.TryAdd(id, new() { id = id });
}
