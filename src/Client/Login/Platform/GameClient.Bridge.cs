namespace Veloria.Client;

partial class GameClient
{
    const int LogOutQuestion = 151;

    /// <summary>The way to the publisher's platform; a desktop has none.</summary>
    public QelModule? qelModule;

    /// <summary>The platform leaves the login to the game's own form.</summary>
    public void onOpenLogin() => LoginUI.Instance.StartLoginInit();

    /// <summary>Back to the login window. Where a platform keeps the account, it logs out first and then leads there.</summary>
    public void LogOut()
    {
        if (qelModule != null) qelModule.Logout();
        else BackToLogin();
    }

    /// <summary>The same, if the player means it.</summary>
    public void AskLogOut() => Dialogs.Confirm(Dialogs.Text(LogOutQuestion), LogOut);
}
