namespace Veloria.Client;

partial class GameClient
{
    [On(SessionEvent.Renewed)]
    void RefreshHeroWindows()
    {
        RoleInfoUI.Opened?.RefreshAfterReconnect();
        EquipIntensifyUI.Opened?.RefreshAfterReconnect();
        RoleAwakeUI.Opened?.SetAwakeInfo();
        ReliveTagUI.Opened?.ForgetChoice();
        SoulChangeUI.Opened?.RefreshAfterReconnect();
    }

    [ReturnsFrom(eFightType.FightType_TRAIN, RunFightType.RunFightType_Normal)]
    void ReturnFromTraining() => UIManager.Instance.OpenUI(uiType == 0 ? UIName.PLAYER_GUIDE_INFO_UI : UIName.ROLE_INFO_UI);
}
