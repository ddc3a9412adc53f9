namespace Veloria.Client;

partial class GameClient
{
    /// <summary>Several bonuses in one line.</summary>
    public string AttributeList(IEnumerable<IntKeyValue> bonuses, int heroId = 0) =>
        string.Join(", ", bonuses.Select(bonus => GetAttrStr(bonus.key, bonus.value, false, heroId)));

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
