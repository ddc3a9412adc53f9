namespace Veloria.Client;

partial class GameClient
{
    [AsksAtStart(OpenUILevel.PET_DUNGEON, Order = 130)]
    [OnLevelUp(OpenUILevel.PET_DUNGEON, Order = 110)]
    void AskForPetDungeon() => TcpSendBuf.Instance.SpiritHomeRequest(0);

    [ReturnsFrom(eFightType.FightType_Pet, RunFightType.RunFightType_Normal)]
    void ReturnToPetDungeon() => UIManager.Instance.OpenUI(UIName.PET_DUNGEONMAP_UI);
}
