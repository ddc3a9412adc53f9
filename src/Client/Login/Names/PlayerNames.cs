namespace Veloria.Client;

/// <summary>What a player can be called.</summary>
public static class PlayerNames
{
    const int TooLong = 61, AtMost = 13000, Tries = 1000;

    static PlatformType Edition => GameClient.Instance.Platform;

    /// <summary>A name must be shorter than this. Editions with other letters need more of them.</summary>
    static int Limit => Edition.HasLongWords ? ProfileRules.MaxName + 1 : 8;

    static string LimitText => Dialogs.Text(AtMost, ("_Num", Limit - 1));

    /// <summary>Says how many letters fit. The field itself takes more: blanks at the ends don't count.</summary>
    public static void ShowLimit(UILabel hint) => hint.text = LimitText;

    /// <summary>The name as it is sent: without blanks at its ends, and without line breaks written out.</summary>
    public static string Clean(string typed) => typed.Trim().Replace(@"\n", "");

    /// <summary>Whether a name is short enough; if not, the player is told.</summary>
    public static bool Fits(string name)
    {
        if (name.Length < Limit) return true;
        MessageBoxManager.Instance.AddShowTips($"{Dialogs.Text(TooLong)} {LimitText}");
        return false;
    }

    /// <summary>A name by chance that a player can have, or none in editions whose players don't read it.</summary>
    public static string? Random()
    {
        if (Edition.IsLomen || Edition.IsNeva || Edition.IsSalb) return null;
        var name = "";
        for (var tries = 0; tries < Tries; tries++)
        {
            name = RoleFamilyNameTable.Instance.getFamilyName(Draw) + RoleNameTable.Instance.getName(Draw);
            if (name.Length < Limit) break;
        }
        return name;
    }

    /// <summary>Writes such a name into a field; where there is none, the field keeps its text.</summary>
    public static void Propose(UIInput field)
    {
        if (Random() is { } name) field.Suggest(name);
    }

    static int Draw(int count) => World.Current.Looks.Range(0, count);
}
