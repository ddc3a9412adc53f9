namespace Veloria.Client;

partial class GameClient
{
    [AsksAtStart(OpenUILevel.PET_DUNGEON, Order = 130)]
    [OnLevelUp(OpenUILevel.PET_DUNGEON, Order = 110)]
    void AskForPetDungeon() => TcpSendBuf.Instance.SpiritHomeRequest(0);
}
