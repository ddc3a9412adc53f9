namespace Veloria.Client;

partial class GameClient
{
    [On(SessionEvent.Renewed)]
    void DropPendingName() => RoleSettingUI.Existing?.DropPendingName();
}
