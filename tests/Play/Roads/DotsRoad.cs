using System.Reflection;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

/// <summary>What waits for the player has its dot at home at once, and not only after a look or the next login.</summary>
sealed class DotsRoad : Road
{
    static readonly string[] buttons =
    [
        "1InfoBtn", "2Team", "6PVE", "2Daily", "PetBtn", "AidBtn", "5PicBtn", "2ActivityBtn", "4BagBtn", "4_StoreObj", "4Guild", "1Chat", "MailBtnObj",
        "ActiveBtn", "SpecialActiveBtn", "welfare", "LuckyCharge", "StartGameActiveBtn", "CarnivalBtn", "MonthFundBtn", "RedPacket", "halfMonthActive",
        "teamBuyBtn", "LimitTimeSell",
    ];

    readonly List<string> faults = [];

    /// <summary>Each level that opens something, and a guild as soon as one can be joined.</summary>
    [Leg(Start.Newcomer)]
    void Levels()
    {
        foreach (var level in OpenUILevelTable.Instance.mData.Values.Select(static feature => feature.mLevel).Where(static level => level > 1).Distinct().Order())
        {
            EditPlayer(player =>
            {
                while (player.Level < level) player.AddExperience(PlayerGrowth.ExperienceOf(player.Level));
            });
            if (Gates.IsOpen(OpenUILevel.GUILD) && Client.PlayerInfo.guild == "") Simulation.Server.JoinGuild(Account);
            Wait(1);
            EscapeHome();
            TapAtHome("1InfoBtn"); // levels are reached away from home, which looks again when it comes back
            Wait(1);
            EscapeHome();
            ComparedWith(LitDots(), $"level {level}, until the next login", () => LogInAgain());
        }
        Check(faults.Count == 0, string.Join('\n', faults));
    }

    [Leg]
    void Looks()
    {
        foreach (var button in buttons.Where(static button => Sees("MainBtnUI/" + button)))
            ComparedWith(LitDots(), $"until a look behind {button}", () => TapAtHome(button));
        Check(faults.Count == 0, string.Join('\n', faults));
    }

    [Leg]
    void Attempts()
    {
        Simulation.Server.JoinGuild(Account);
        EditPlayer(player => player.GuildAttempts.Count = player.DragonReserve().Count = 0);
        LogInAgain();
        MoveClock(TimeSpan.FromHours(2));
        TapAtHome("1InfoBtn");
        Wait(1);
        EscapeHome();
        Wait(1);
        ComparedWith(LitDots(), "attempts have come back, until the next login", () => LogInAgain());
        Check(faults.Count == 0, string.Join('\n', faults));
    }

    void ComparedWith(HashSet<string> before, string when, Action change)
    {
        change();
        Wait(1.5f);
        EscapeHome();
        // The gifts for playing and the contest follow the clock.
        faults.AddRange(LitDots().Except(before).Except(["onlineRewardTipSpr", "CosBat"]).Select(dot => $"{dot} is dark: {when}"));
    }

    /// <summary>Those of the home screen's own fields, and the places of <see cref="RedPointManager"/>.</summary>
    static HashSet<string> LitDots() =>
    [
        .. from field in typeof(MainBtnUI).GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
           where field.FieldType == typeof(UISprite) && field.GetValue(MainBtnUI.Instance) is UISprite { Alive: true, Enabled: true, spriteName: "dot" }
           select field.Name,
        .. from dot in RedPointManager.Instance.PointDic where dot.Value is { Alive: true, Enabled: true } select $"{dot.Key}",
    ];
}
