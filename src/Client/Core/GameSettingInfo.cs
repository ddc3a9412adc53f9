using System.Globalization;
using System.Text;

namespace Veloria.Client;

/// <summary>
/// What this machine remembers of one player and the server doesn't know. It is kept as one line, whose fields stand
/// in the order in which they are declared here; lines of earlier versions end sooner.
/// </summary>
public sealed class GameSettingInfo
{
    /// <summary>Dungeons whose story has been played.</summary>
    public List<string> story = [];
    public bool bAuto;

    /// <summary>Place of the steered hero in the team.</summary>
    public int SelHero;
    public float GameSpeed = 1;

    /// <summary>The first lost fight has had its help.</summary>
    public bool bFail;

    /// <summary>Guides that need not begin again.</summary>
    public List<string> guidStroy = [];
    public int weChatCount;
    public string openAdTime = "";

    /// <summary>The chapter completed last in each series of the campaign, or -1.</summary>
    public int PTNewSection = -1, JYNewSection = -1, SYNewSection = -1;
    public bool bSweep;
    public string lastLoginTime = "";
    public List<int> newOpenActIds = [];

    /// <summary>1 shows a red dot, 0 doesn't: the special sign-in, then the activities' second VIP page.</summary>
    public int[] activeRedPointList = [1, 1];
    public List<int> exchangeActiveIds = [];
    public bool fashionOpen, jewelMetlingOpen, soulChangeOpen;
    public string petQuickFight = "";
    int formationPetId;
    public bool bVipWaiter;

    public void Clear() => LoadData(new GameSettingInfo().SaveData());

    public string SaveData()
    {
        var line = new StringBuilder();
        Add(Listed(story));
        Add(Flag(bAuto));
        Add(Number(SelHero));
        Add(GameSpeed.ToString("0.#######", CultureInfo.InvariantCulture));
        Add(Flag(bFail));
        Add(Listed(guidStroy));
        Add(Number(weChatCount));
        Add(openAdTime);
        Add(Number(PTNewSection));
        Add(Number(JYNewSection));
        Add(Number(SYNewSection));
        Add(Flag(bSweep));
        Add(lastLoginTime);
        Add(Listed(newOpenActIds.Select(Number)));
        Add($"{Number(activeRedPointList[0])},{Number(activeRedPointList[1])}");
        Add(Listed(exchangeActiveIds.Select(Number)));
        Add(Flag(fashionOpen));
        Add(Flag(jewelMetlingOpen));
        Add(Flag(soulChangeOpen));
        Add(petQuickFight);
        Add(Number(formationPetId));
        Add(Flag(bVipWaiter));
        return line.ToString();

        void Add(string field) => line.Append(field).Append(';');
        static string Flag(bool on) => on ? "1" : "0";
        static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);
        static string Listed(IEnumerable<string> items) => string.Concat(items.Select(item => item + ","));
    }

    /// <summary>
    /// Reads a line into fresh settings; fields that it lacks keep their defaults.
    /// A number that can't be read fails, and the settings are then half read.
    /// </summary>
    public void LoadData(string data)
    {
        // The last separator ends a field and begins none.
        var fields = (data.EndsWith(';') ? data[..^1] : data).Split(';');
        if (fields.Length < 3) throw new FormatException($"A settings line has at least 3 fields; this one has {fields.Length}.");
        story = Listed(fields[0]);
        bAuto = fields[1] == "1";
        SelHero = Number(fields[2]);
        for (var i = 3; i < fields.Length; i++) Read(i, fields[i]);
    }

    void Read(int index, string field)
    {
        switch (index)
        {
            case 3: GameSpeed = Speed(field); break;
            case 4: bFail = field == "1"; break;
            case 5: guidStroy = Listed(field); break;
            case 6: weChatCount = Number(field); break;
            case 7: openAdTime = field; break;
            case 8: PTNewSection = Number(field); break;
            case 9: JYNewSection = Number(field); break;
            case 10: SYNewSection = Number(field); break;
            case 11: bSweep = field == "1"; break;
            case 12: lastLoginTime = field; break;
            case 13: newOpenActIds = [.. Listed(field).Select(Number)]; break;
            case 14: ReadRedPoints(field.Split(',')); break;
            case 15: exchangeActiveIds = [.. Listed(field).Select(Number)]; break;
            case 16: fashionOpen = field == "1"; break;
            case 17: jewelMetlingOpen = field == "1"; break;
            case 18: soulChangeOpen = field == "1"; break;
            case 19: petQuickFight = field; break;
            case 20: formationPetId = Number(field); break;
            case 21: bVipWaiter = field == "1"; break;
        }
    }

    // Earlier versions knew only the first of the two.
    void ReadRedPoints(string[] points)
    {
        if (points.Length > 2) return;
        for (var i = 0; i < points.Length; i++) activeRedPointList[i] = Number(points[i]);
    }

    static List<string> Listed(string field) => [.. field.Split(',', StringSplitOptions.RemoveEmptyEntries)];

    static int Number(string field) => int.Parse(field, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);

    // A fight at no speed, or at one that is no number, would never end.
    static float Speed(string field) =>
        float.TryParse(field, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var speed) && speed is > 0 and < float.PositiveInfinity
            ? speed : throw new FormatException($"'{field}' is no speed.");
}
