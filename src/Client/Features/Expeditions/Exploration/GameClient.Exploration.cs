namespace Veloria.Client;

partial class GameClient
{
    [AsksAtStart(OpenUILevel.MYSTICAL, Order = 70)]
    void AskForExploration() => TcpSendBuf.Instance.MysticalRequest(MysticalUI.Opened?.CurrentPlayerId ?? PlayerInfo.pid);

    [ReturnsFrom(eFightType.FightType_Mystical, RunFightType.RunFightType_Normal)]
    void ReturnToExploration() => UIManager.Instance.OpenUI(UIName.MYSTICAL_UI);
}
