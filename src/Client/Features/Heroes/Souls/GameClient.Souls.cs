namespace Veloria.Client;

partial class GameClient
{
    [AsksAtStart(Order = 210)]
    void AskForFragments() => TcpSendBuf.Instance.ReqHeroSP();

    [OnLevelUp(OpenUILevel.SOUL_CHANGE)]
    void MarkSoulChange()
    {
        mGameSetting.soulChangeOpen = true;
        SaveData();
        RedPointManager.Instance.SetMainSoulChangeSpr();
    }
}
