using System.Text.RegularExpressions;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

/// <summary>A window that is open at midnight has to show the new day by itself: the same texts and dots as after a new login.</summary>
sealed partial class MidnightRoad : Road
{
    const float Settled = 6;

    /// <summary>The buttons that lead from home to a window in which something is counted by the day.</summary>
    static readonly string[][] ways =
    [
        [], ["2ActivityBtn"], ["2ActivityBtn", "box0"], ["RedPacket"], ["RedPacket", "mineBtn"], ["4_StoreObj"], ["RechargeBtn", "marketBtn"],
        ["MonthFundBtn"], ["4Guild"], ["4Guild", "GuildSignObj", "box0"], ["4Guild", "GuildTaskObj"], ["2Daily", "friendBossBtn", "IntegralBtn"],
        ["2Daily"], ["2Daily", "dailyBtn"], ["2Daily", "bookBtn"], ["2Daily", "towerBtn"], ["2Daily", "petDunBtn"], ["2Daily", "mysticalBtn"],
        ["2Daily", "trialBtn0"], ["2Daily", "pvpBtn"], ["2Daily", "cosBtn"], ["2Daily", "friendBossBtn", "worldBossBtn"],
        ["allShops", "ShopBtn2"], ["allShops", "ShopBtn6"], ["allShops", "ShopBtn10"], ["CarnivalBtn"], ["LimitTimeSell"],
    ];

    [Leg(IsLong = true)]
    void Windows()
    {
        Simulation.Server.JoinGuild(Account);
        var stale = new List<string>();
        foreach (var way in ways)
        {
            EditPlayer(Spend);
            Enter(way);
            MoveClock(Simulation.Clock.Now.Date.AddDays(1) - Simulation.Clock.Now.DateTime + TimeSpan.FromSeconds(3));
            Wait(Settled);
            var open = Shown();
            Enter(way);
            var anew = Shown();
            stale.AddRange(open.Except(anew).Select(line => $"{string.Join('/', way)} still shows {line}"));
            stale.AddRange(anew.Except(open).Select(line => $"{string.Join('/', way)} doesn't show {line}"));
        }
        LogInAgain();
        Check(stale.Count == 0, $"open windows follow the day\n{string.Join('\n', stale)}");
    }

    void Enter(string[] way)
    {
        LogInAgain();
        for (var i = 0; i < 3 && !IsHome; i++) PressKey(Key.Escape);
        if (way is [var first, .. var others])
        {
            TapAtHome(first);
            foreach (var button in others) Tap(button);
        }
        Wait(2);
    }

    static HashSet<string> Shown() =>
    [
        .. from label in UIManager.UIManagerObj.AllBelow<UILabel>()
           where label.Running && label.text != "" && label.alpha > 0 && !Chatter().IsMatch(label.Owner.Path)
           select $"'{Times().Replace(Colours().Replace(label.text, ""), "#")}' in {ScreenCheck.NameOf(label.Owner)}",
        .. from sprite in UIManager.UIManagerObj.AllBelow<UISprite>()
           where sprite is { Running: true, alpha: > 0, spriteName: "dot" } && !Chatter().IsMatch(sprite.Owner.Path)
           select $"a dot at {ScreenCheck.NameOf(sprite.Owner)}",
    ];

    /// <summary>A busy day: tasks, attempts and purchases are used up.</summary>
    static void Spend(Player player)
    {
        var day = player.Day;
        foreach (var deed in Enum.GetValues<Deed>().Except([Deed.Login, Deed.DiamondsToppedUp])) player.Did(deed, 3);
        foreach (var task in ActivityTaskInfoTable.Instance.mData.Keys.Take(8)) day.Tasks.Add(task);
        foreach (var challenge in ChallengeInfoTable.Instance.mData.Keys) day.ChallengeFights[challenge] = 2;
        for (var trial = 0; trial < 40; trial++) day.TrialFights[trial] = 1;
        (day.Boxes, day.BookFights, day.ArenaFights, day.ArenaPurchases, day.DragonPurchases, day.ChallengePurchases) = ([0, 1], 5, 8, 1, 1, 2);
        (day.GuildSignKind, day.GuildSignBoxes, day.GuildAttemptsBought, day.FreeNormalDraws, day.PetDungeonRefills) = (1, [1], 1, 5, 2);
        (day.StaminaBought, day.GoldBought, day.ContestRefreshes, day.PacketsCaught) = (3, 5, 4, 5);
    }

    /// <summary>
    /// What figures say, what scrolls by, rivals drawn by chance, bosses that friends find, and the trader's dot, which marks news of
    /// this session only.
    /// </summary>
    [GeneratedRegex("SayObj|popo|HorseLamp|TextAnimation|ShopTipsSpr|enemyGrid|BossUI/bosses/")]
    private static partial Regex Chatter();

    [GeneratedRegex(@"\[(-|[0-9a-fA-F]{6})\]")]
    private static partial Regex Colours();

    [GeneratedRegex(@"\d+(:\d\d)+|\d+ ?(s|min|m|h)\b")]
    private static partial Regex Times();
}
