/*
 * Searches for state that passes from one player to the next within one run of the program. The
 * main test marks the fields of four long-lived objects through Leave, changes players, and looks
 * for the marks with Holds. Reflection finds the fields, so a new one is covered by itself; if it
 * may outlive a player, its name belongs in shared. The other tests cover windows, dots, the way
 * back and a pending level-up.
 */
using System.Collections;
using System.Reflection;
using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests.Client.Handlers;

/// <summary>Ann logs out, and Ben logs in on the same machine.</summary>
public sealed class OtherPlayerTests : IDisposable
{
    /// <summary>
    /// Both marks must be values that no answer brings; otherwise Ben's own data would look like
    /// Ann's.
    /// </summary>
    const int Number = 7_654_321;
    const string Text = "left by Ann";

    /// <summary>What belongs to the machine, the program or the connection, and not to a player.</summary>
    static readonly string[] shared =
    [
        "GameClient.mServerList", "GameClient.mMaxChapter", "GameClient.DownloadList", "GameClient.mIsMob", "GameClient.mAccount", "GameClient.PTTitle",
        "GameClient.mPlatFrom", "GameClient.Audio", "GameClient.IsPlayMoney", "GameClient.ServiceContact", "GameClient.OfficialAccount",
    ];

    readonly HeadlessGame game = HeadlessGame.LoggedIn();

    /// <summary>
    /// Evaluated at each use: if a logout replaces one of these objects, the search after it looks
    /// into the new one.
    /// </summary>
    static object[] Owners => [GameClient.Instance, TcpMessageManage.Instance, GameClient.Instance.GameSetting, GameClient.Instance.FightTarget];

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The pid has to change before LogIn, because some data is kept when the same player returns.
    /// The steps at the end let the new login's answers arrive before anything is checked.
    /// </summary>
    void ChangePlayers()
    {
        GameClient.Instance.BackToLogin();
        game.Step(3);
        game.Player.pid = "p2";
        game.Player.nick_name = "Ben";
        game.LogIn();
        game.Step(20);
    }

    [Fact]
    public void No_field_of_the_client_still_holds_what_the_last_player_left()
    {
        var marks = new List<(string Name, object? Mark)>();
        foreach (var owner in Owners)
            foreach (var field in Fields(owner))
                if (Leave(owner, field) is { } mark) marks.Add((NameOf(field), mark));
        ChangePlayers();
        // Marks are matched by field name as well as value. A flag that was false is marked true,
        // so it is found only if it is still true after the change.
        var found = Owners.SelectMany(owner => Fields(owner).Where(field => marks.Any(left => left.Name == NameOf(field) && Holds(field.GetValue(owner), left.Mark))));
        // Comparing with an empty text makes a failure list the names of the fields concerned.
        Assert.Equal("", string.Join(" ", found.Select(NameOf).Except(shared)));
    }

    [Fact]
    public void No_window_dot_or_way_back_is_left_of_the_last_player()
    {
        // The copy is essential: OpenWindows is lazy and would otherwise run only in the
        // assertion, comparing the windows with themselves.
        string[] open = [.. OpenWindows()];
        var dots = RedPointManager.Instance;
        bool[] before = [.. dots.RedPointList, .. dots.ClientRedPointList];
        foreach (var list in (List<bool>[])[dots.RedPointList, dots.ClientRedPointList])
            for (var i = 0; i < list.Count; i++) list[i] = true;
        UIManager.Instance.OpenUI(UIName.ROLE_LIST_UI);
        game.Step(5);
        ChangePlayers();
        Assert.Equal(open, OpenWindows());
        Assert.Equal(before, dots.RedPointList.Concat(dots.ClientRedPointList));
        Assert.Empty(UIManager.Instance.RecordUIList);
        Assert.DoesNotContain(game.Texts, text => text.Contains("Ann", StringComparison.Ordinal));
    }

    [Fact]
    public void Level_up_that_the_last_player_has_not_seen_is_forgotten()
    {
        UpgradeUI.Instance.SetData(new() { level = 9, n_level = 10 });
        FightResult.Instance.isOpenLevelUI = true;
        ChangePlayers();
        // If Ann's rise from 9 were still pending, the window would start at 9 and not at Ben's
        // 10.
        UpgradeUI.Instance.SetData(new() { level = 10, n_level = 11 });
        game.Open("UpgradeUI");
        Assert.Equal(("10", false), (game.TextOf("levelObj/G1From"), FightResult.Instance.isOpenLevelUI));
    }

    static IEnumerable<string> OpenWindows() => UIManager.Instance.mUIDic.Keys.Where(UIManager.Instance.isOpenWindow).Order(StringComparer.Ordinal);

    /// <summary>
    /// Includes the hidden fields behind automatic properties, but not the private fields of base
    /// classes, which GetFields does not return.
    /// </summary>
    static IEnumerable<FieldInfo> Fields(object owner) =>
        owner.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);

    static string NameOf(FieldInfo field) => $"{field.DeclaringType!.Name}.{field.Name}";

    /// <summary>Puts a value into a field, or into its collection, that no answer brings.</summary>
    static object? Leave(object owner, FieldInfo field)
    {
        // Returns the mark, or null for a field that is left as it is. A boxed enum does not match
        // int, so enum fields go to the default case, as do null strings.
        switch (field.GetValue(owner))
        {
            case bool flag: return Set(!flag);
            case int: return Set(Number);
            case long: return Set((long)Number);
            case string: return Set(Text);
            // Arrays are lists too, but of fixed size. The pattern drops them before their missing
            // type argument is read.
            case IList { IsFixedSize: false } list when New(field.FieldType.GetGenericArguments()[0]) is { } entry:
                list.Add(entry);
                return entry;
            // The key is the mark, because Holds searches a dictionary by its keys.
            case IDictionary entries when New(field.FieldType.GetGenericArguments()[0]) is { } key:
                entries.Add(key, New(field.FieldType.GetGenericArguments()[1]));
                return key;
            case null when field.FieldType.Namespace == "protobuf": return Set(New(field.FieldType)!);
            default: return null;
        }

        object Set(object value)
        {
            field.SetValue(owner, value);
            return value;
        }
    }

    /// <summary>
    /// Gives null for a type without a public parameterless constructor, which makes the callers in
    /// Leave pass over the field.
    /// </summary>
    static object? New(Type type) =>
        type == typeof(int) ? Number
        : type == typeof(string) ? Text
        : type.IsEnum ? Enum.ToObject(type, Number)
        : type.GetConstructor([]) != null ? Activator.CreateInstance(type) : null;

    static bool Holds(object? value, object? mark) => value switch
    {
        IDictionary entries => entries.Contains(mark!),
        IList list => list.Contains(mark),
        _ => Equals(value, mark),
    };
}
