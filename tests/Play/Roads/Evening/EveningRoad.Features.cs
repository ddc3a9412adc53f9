using Veloria.Client;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

// What opens beside the campaign.
partial class EveningRoad
{
    IEnumerable<Errand> Features() =>
    [
        new("arena", OpenUILevel.PVP, 8, static me => me.ArenaAttempts() > 0 && me.Energy.Count >= ArenaRules.EnergyPerFight, FightInArena),
        new("guild", OpenUILevel.GUILD, 5,
            static me => (me.GuildId == 0 || me.Day.GuildSignKind == 0) && me.Holds(Currencies.Gold) >= CheapestSignIn.mPayNumber, VisitGuild),
        new("guild tasks", OpenUILevel.GUILD, 25,
            static me => me.GuildLevel >= GuildRules.TaskLevel && me.GuildAttempts.Count > 0, FightForGuild),
        new("daily dungeons", OpenUILevel.DAILY_CHALLENGE, 6, me => NextChallenge(me) != null, FightChallenge),
        new("trials", OpenUILevel.DAILY_CHALLENGE, 12, me => NextTrial(me) != null, FightTrial),
        new("book", OpenUILevel.DIAMOND_DUNGEON, 8, me => me.BookAttempts() > 0 && Dares("book") && me.Stamina.Count >= LowStamina, FightInBook),
        new("jewel contest", OpenUILevel.JEWEL_GRAB, 5, static me => me.Energy.Count >= 3 * JewelChips.Energy, ContestChips),
        new("tower", OpenUILevel.TOWER, 12, _ => Dares("tower"), ClimbTower),
        new("friend boss", OpenUILevel.FRIEND_BOSS, 15, me => me.FoundBoss?.IsOpen(ServerNow) == true && me.BossTickets.Count > 0, FightBoss),
        new("grim castles", OpenUILevel.ORV, 15, me => NextFortress(me) != null, FightInFortress),
        new("island", OpenUILevel.ORV, 15, me => Dares("island") && (CanGoOn(me.Island) || me.IslandRestartsLeft() > 0), CrossIsland),
        new("exploration", OpenUILevel.MYSTICAL, 30,
            me => me.ExplorationMaps == 0 ? Dares("guards") : me.Explorations.Count == 0 && me.Energy.Count >= 10, Explore),
        new("pet dungeon", OpenUILevel.PET_DUNGEON, 20,
            static me => me.PetDungeon is not { } run || run.Life > 0 && run.Beaten < run.Rivals.Count, FightInPaddock),
        new("dragon", OpenUILevel.DRAGON_BOSS, 20, static me => me.DragonAttempts is not { Count: 0 }, FightDragon),
    ];

    void OpenChallenge(string entry)
    {
        GoHome();
        OpenChallengeHub(entry);
        Settle();
    }

    /// <summary>Against the best placed rival who is weaker, or else the weakest.</summary>
    void FightInArena()
    {
        OpenChallenge("pvpBtn");
        var rivals = Client.TcpMessage.mPVPEnemyInfo!.infos.Index().Where(static rival => rival.Item.pid != Client.PlayerInfo.pid);
        ScrollAndTap($"FightBtn{rivals.MinBy(static rival => (Math.Max(rival.Item.fightPoint, Client.teamPower), rival.Item.index)).Index}");
        SeeFightThrough();
    }

    static GuildSign CheapestSignIn => GuildSignTable.Instance.signTypeList[0];

    void VisitGuild()
    {
        GoHome();
        TapAtHome("4Guild");
        Settle();
        foreach (var join in Screen.Shown("GuildBtnLab").Select(static label => label.Parent!).ToList())
        {
            if (Me.GuildId != 0 || Screen.Reachable(join) is not { } at) continue;
            Tap(at);
            Settle();
        }
        Tap("GuildSignObj");
        Tap($"signItem{CheapestSignIn.mID}");
        Tap("MessageBoxUI/OKBtn");
        Tap("guildSignResultPanel/OKBtn");
        Tap("CloseSignUI");
    }

    void FightForGuild()
    {
        var boss = Simulation.Server.ReadGuild(static guild => guild.Tasks.Bosses.FindIndex(static boss => boss.Life > 0), Account);
        GoHome();
        TapAtHome("4Guild");
        Tap("GuildTaskObj");
        Tap($"task_{Math.Max(boss, 0)}");
        Tap("StartDungeon");
        SeeFightThrough();
    }

    /// <summary>The hardest one that is open today and hasn't beaten the team.</summary>
    ChallengeDetailInfo? NextChallenge(Player me) => (
        from row in ChallengeDetailInfoTable.Instance.mData.Values
        let kind = ChallengeInfoTable.Instance.mData[row.ID / DailyDungeons.Difficulties]
        where DailyDungeons.IsOpenOn(kind.ID, UIManager.Instance.NowWeek()) && me.OwnAttempts(kind) > 0
        where row.OpenLv <= me.Level && Dares($"daily {row.ID}") && me.Stamina.Count >= Stage(row.DungeonID)!.mUseVitality
        orderby row.OpenLv descending
        select row).FirstOrDefault();

    void FightChallenge()
    {
        var row = NextChallenge(Me)!;
        OpenChallenge("dailyBtn");
        Tap($"chanllenge{row.ID / DailyDungeons.Difficulties}");
        ScrollAndTap($"DetailsItem{row.ID}/ChallengeBtn");
        Remember($"daily {row.ID}", StartAndFight());
    }

    (int Key, int Dungeon)? NextTrial(Player me) => (
        from trial in SpecialFightTable.Instance.mData.Values
        where Trials.IsOpenOn(trial.mID, UIManager.Instance.NowWeek()) && me.TrialAttempts(trial) > 0
        from dungeon in trial.mSFightIDList
        where Stage(dungeon)!.mMinLevel <= me.Level && Dares($"{dungeon}")
        orderby Stage(dungeon)!.mMinLevel descending
        select ((int, int)?)(trial.mID, dungeon)).FirstOrDefault();

    void FightTrial()
    {
        var (key, dungeon) = NextTrial(Me)!.Value;
        OpenChallenge($"trialBtn{Trials.KindOf(key)}");
        Tap(Trials.IsLeft(key) ? "TryObj1" : "TryObj2");
        Tap($"BtnObj_{dungeon}");
        Tap("DungeonInfoUI/StartDungeon");
        Remember($"{dungeon}", StartAndFight());
    }

    void FightInBook()
    {
        OpenChallenge("bookBtn");
        var stage = Me.BookStages % BookDungeon.Stages;
        Tap(stage == BookDungeon.BossStage ? "BOSSModel_right" : $"rightEnemy{stage + 1}");
        Tap("DiamondDungeonUI/StartDungeon");
        if (!Remember("book", StartAndFight()) || stage != BookDungeon.BossStage) return;
        Tap("awardShowBtn_right");
        Tap("getBtn");
    }

    /// <summary>For the jewel that is nearest to completion, the better the sooner.</summary>
    void ContestChips()
    {
        OpenChallenge("jewelGrabBtn");
        var jewel = JewelTable.Instance.mData.Values.Where(row => JewelChips.IsCollected(row, Me.Owns) && row.mQuailty <= JewelChips.Golden)
            .OrderBy(row => Missing(row).Count()).ThenByDescending(static row => row.mQuailty).First();
        ScrollAndTap($"jewel{jewel.mID}");
        if (Missing(jewel).FirstOrDefault() is > 0 and var chip)
        {
            Tap($"component{chip}");
            Look();
            var fiveTimes = Gates.IsOpen(OpenUILevel.QUICK_JEWELGRAB) && Me.Energy.Count >= 5 * JewelChips.Energy;
            Tap(RivalButton(0, fiveTimes ? "grab5Btn" : "grabBtn"));
            if (fiveTimes)
            {
                WaitFor("sweepCompleteGo");
                Tap("CloseSweepBtn");
            }
            else SeeFightThrough();
            Settle();
            TapAny(["closePlunderBtn"]);
        }
        if (Missing(jewel).Any()) return;
        Tap("compositionBtn");
        Tap("GrabEffectUI/OKBtn");

        IEnumerable<int> Missing(JewelInfo row) => row.mJewelComponentIds.Where(id => Me.Owns(id) == 0);
    }

    void ClimbTower()
    {
        OpenChallenge("towerBtn");
        TapAny(["choiceBtn"]);
        Tap("choiceEnemy100");
        Wait(Reading);
        Tap("challengeBtn");
        if (Remember("tower", StartAndFight())) Tap("PassFloderOKButton");
    }

    void FightBoss()
    {
        OpenChallenge("friendBossBtn");
        Tap("fightBtn1");
        Tap("PlayingBtn");
        StartAndFight();
        Settle();
        TapAny(["ShareBtn"]);
    }

    GrimholdDungeonDetailInfo? NextFortress(Player me) => EliteChapters.All.SelectMany(EliteChapters.DetailsOf).FirstOrDefault(detail =>
        !me.EliteDungeons.ContainsKey(detail.mDungeonID) && EliteChapters.IsOpen(detail, me.Level, me.EliteDungeons.ContainsKey)
        && Dares($"{detail.mDungeonID}") && me.Stamina.Count >= Stage(detail.mDungeonID)!.mUseVitality);

    void FightInFortress()
    {
        var detail = NextFortress(Me)!;
        OpenChallenge("grimholdBtn");
        Tap($"dungeonInfo_{EliteChapters.ChapterOf(detail)}");
        Tap($"dungeonPrefabs_{detail.mID}");
        Tap("StartDungeon");
        Remember($"{detail.mDungeonID}", StartAndFight());
    }

    static bool CanGoOn(IslandRun? run) => run == null || run.IsPassed || !run.IsOver() && run.Heroes.Values.All(static hero => hero.Life > 0);

    /// <summary>As far as behind the next boss.</summary>
    void CrossIsland()
    {
        const int PointsPerBoss = 3;
        OpenChallenge("grimholdBtn");
        Tap("islandBtn");
        Settle();
        if (!CanGoOn(Me.Island))
        {
            Tap("CZButton");
            Tap("MessageBoxUI/OKBtn");
            Settle();
        }
        do
        {
            if (!Me.Island!.IsPassed && !PassPoint()) return;
            Tap(IslandMap.PresentNode);
            Tap("BoxOKButton");
        }
        while (!Me.Island!.IsOver() && Me.Island.Point % PointsPerBoss != 1);
    }

    bool PassPoint()
    {
        Tap(IslandMap.PresentNode);
        Settle();
        if (!Sees("GoFightBtn")) Tap("DoorBtn_Left");
        Tap("GoFightBtn");
        if (Me.Island!.IsPassed) return true;
        Tap("DungeonReadyUI/StartFight");
        return Remember("island", SeeFightThrough());
    }

    void Explore()
    {
        OpenChallenge("mysticalBtn");
        if (Me.ExplorationMaps == 0)
        {
            Tap("map1");
            Tap("StartDungeon");
            Remember("guards", StartAndFight());
            return;
        }
        Tap("map1/addBtn");
        Tap("AddDungeonHeroBtn");
        ScrollAndTap($"RoleInfo_{Me.Team[0]}");
        Tap("StartFightBtn");
        Tap("CloseMysticalInfoUI");
    }

    void FightInPaddock()
    {
        OpenChallenge("petDunBtn");
        Tap($"enemy{Me.PetDungeon!.Beaten}");
        Tap("fight");
        StartAndFight();
    }

    void FightDragon()
    {
        OpenChallenge("friendBossBtn");
        Tap("worldBossBtn");
        Tap("WorldBossUI/fightBtn");
        SeeFightThrough();
    }
}
