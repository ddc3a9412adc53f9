namespace Veloria.Client;

partial class GameClient
{
    [On(SessionEvent.LoggedOut)]
    void ForgetNewItems()
    {
        getItemInfo = null;
        mItemRedList.Clear();
        PackUI.Existing?.Forget();
    }
}
