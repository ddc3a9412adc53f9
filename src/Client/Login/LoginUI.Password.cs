using System.Collections;

namespace Veloria.Client;

// The passwords of the last accounts, which only the system's keyring keeps. Where it has none, the player types them at each start.
partial class LoginUI
{
    const string KeptPassword = "LastPass";

    /// <summary>The longest names and passwords of so many fit into one entry of every keyring.</summary>
    const int MostRemembered = 5;

    /// <summary>The latest login comes first.</summary>
    List<(string Account, string Password)> remembered = [];

    /// <summary>The remembered password of the account in its field; empty when there is none.</summary>
    string offered = "";

    /// <summary>Accounts belong to a gateway, and those of the game's own server to the player's folder.</summary>
    string PasswordName =>
        string.Join(' ', KeptPassword, InitGame.Instance is { Settings.IsOwnServer: false } start ? start.LoginUrl : "own",
            World.ExistingService<UserFiles>()?.Folder);

    void RecallPasswords()
    {
        if (World.ExistingService<ISecretStore>() is { } keyring) World.Scheduler.Start(Recall(keyring.Read(PasswordName)));
    }

    IEnumerator Recall(Task<string?> answer)
    {
        yield return Wait.For(answer);
        remembered = Logins(answer.Result);
        // The form may have been emptied since it was last filled.
        if (PasswordInput.text != offered) offered = "";
    }

    /// <summary>An entry holds accounts and passwords by turns, each on a line of its own.</summary>
    static List<(string Account, string Password)> Logins(string? entry) =>
        [.. (entry ?? "").Split('\n').Chunk(2).Where(static login => login.Length == 2).Select(static login => (login[0], login[1]))];

    void RememberPassword(string account, string password)
    {
        if (World.ExistingService<ISecretStore>() is { } keyring) World.Scheduler.Start(Remember(keyring, PasswordName, account, password));
    }

    static IEnumerator Remember(ISecretStore keyring, string name, string account, string password)
    {
        var entry = keyring.Read(name);
        yield return Wait.For(entry);
        var logins = Logins(entry.Result).Where(login => !IsSame(login.Account, account)).Prepend((Account: account, Password: password)).Take(MostRemembered);
        keyring.Write(name, string.Join('\n', logins.Select(static login => $"{login.Account}\n{login.Password}")));
    }

    /// <summary>A gateway may take no notice of blanks around a name.</summary>
    static bool IsSame(string account, string other) => account.AsSpan().Trim().Equals(other.AsSpan().Trim(), StringComparison.OrdinalIgnoreCase);

    // Asked with every step, so it allocates nothing.
    string PasswordOf(string account)
    {
        foreach (var login in remembered)
            if (IsSame(login.Account, account)) return login.Password;
        return "";
    }

    /// <summary>Puts the password beside its account, and takes it away before another account could be opened with it.</summary>
    void FollowAccount()
    {
        if (!LoginObj.Active) return;
        var last = offered;
        offered = PasswordOf(AccountInput.text);
        if (offered == last) return;
        // What the player has typed stays.
        if (PasswordInput.text != "" && PasswordInput.text != last && !PasswordInput.IsSuggestion) return;
        PasswordInput.Suggest(offered);
        // Selects the remembered password, so that typing replaces it.
        if (offered != "" && PasswordInput.selected) PasswordInput.SelectAll();
    }
}
