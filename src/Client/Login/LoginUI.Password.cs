using System.Collections;

namespace Veloria.Client;

// The password of the last login, which only the system's keyring keeps. Where it has none, the player types it at each start.
partial class LoginUI
{
    const string KeptPassword = "LastPass";

    string rememberedAccount = "", rememberedPassword = "";

    /// <summary>The account in its field is the remembered one.</summary>
    bool isRemembered;

    /// <summary>Accounts belong to a gateway, and those of the game's own server to the player's folder.</summary>
    string PasswordName =>
        string.Join(' ', KeptPassword, InitGame.Instance is { Settings.IsOwnServer: false } start ? start.LoginUrl : "own",
            World.ExistingService<UserFiles>()?.Folder);

    void RecallPassword()
    {
        if (World.ExistingService<ISecretStore>() is { } keyring) World.Scheduler.Start(Recall(keyring.Read(PasswordName)));
    }

    IEnumerator Recall(Task<string?> answer)
    {
        yield return Wait.For(answer);
        (rememberedAccount, rememberedPassword) =
            answer.IsCompletedSuccessfully && answer.Result?.Split('\n') is [var account, var password] ? (account, password) : ("", "");
        // The form may have been emptied since it was last filled.
        isRemembered &= PasswordInput.text == rememberedPassword;
    }

    void RememberPassword(string account, string password) => World.ExistingService<ISecretStore>()?.Write(PasswordName, $"{account}\n{password}");

    /// <summary>Puts the password beside its account, and takes it away before another account could be opened with it.</summary>
    void FollowAccount()
    {
        if (!LoginObj.Active || isRemembered == (rememberedPassword != "" && AccountInput.text == rememberedAccount)) return;
        isRemembered = !isRemembered;
        // What the player has typed stays.
        if (PasswordInput.text != "" && PasswordInput.text != rememberedPassword && !PasswordInput.IsSuggestion) return;
        PasswordInput.Suggest(isRemembered ? rememberedPassword : "");
        // Selects the remembered password, so that typing replaces it.
        if (isRemembered && PasswordInput.selected) PasswordInput.SelectAll();
    }
}
