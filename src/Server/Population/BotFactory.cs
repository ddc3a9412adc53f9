namespace Veloria.Server;

/// <summary>What a bot of a level has. content/world.md lists the figures.</summary>
static class BotFactory
{
    const int LowestLevel = 8, LevelOfFourthHero = 12;

    // The names that the client suggests to new players are shorter, so none of those is taken by a bot.
    const int ShortestName = 8, LongestName = 12;

    /// <summary>The tens of a hero's attribute row: front, middle and back.</summary>
    const int Lines = 3, AttributeRowsOfLine = 10;

    const int PlainFrame = 1000, ChapterFrames = 1001, ChaptersOfFrame = 4;
    const int Chapters = 16, LevelsOfChapter = 5, StarsOfChapter = 33, FirstTowerLevel = 14;

    static readonly Action<Player, Random>[] hooks = Hooks<OnNewBotAttribute>.InOrder<Action<Player, Random>>(typeof(Player));

    static readonly string[] signatures =
    [
        "", "", "", "Lamp lit, kettle on.", "Back after supper.", "Mind the geese.", "Slow but thorough.", "Will fight for pie.",
        "Lost. Don't help.", "My hat is my armour.", "One more chapter.", "Ask me about moss.", "Early to bed, never.",
        "Gone fishing, again.", "I brought soup.", "Left my boots there.", "Polite to dragons.", "Rain or shine.",
        "Counting stars.", "Seconds, please.", "The goose began it.", "Whistles off key.", "Not lost, exploring.",
        "Home by teatime.", "I trust the map.", "Borrowed this sword.", "Knows a shortcut.", "Waves at everyone.",
        "Third time lucky.", "Shh, pets asleep.", "Ten more minutes.", "Boots on, hat off.",
    ];

    public static int LevelOf(int number) =>
        PlayerGrowth.MaxLevel - (number - 1) * (PlayerGrowth.MaxLevel - LowestLevel + 1) / Population.BotCount;

    /// <summary>All different.</summary>
    public static List<string> Names(int count, Random random)
    {
        List<string> names = [];
        HashSet<string> taken = new(StringComparer.OrdinalIgnoreCase);
        for (var tries = 0; names.Count < count; tries++)
        {
            var name = RoleFamilyNameTable.Instance.getFamilyName(random.Next) + RoleNameTable.Instance.getName(random.Next);
            // Tables with too few names must not keep the server from starting.
            if (tries > 100 * count) name = $"Warden{tries}";
            if (name.Length is >= ShortestName and <= LongestName && taken.Add(name)) names.Add(name);
        }
        return names;
    }

    public static Player Create(int id, string name, int level, Random random)
    {
        var bot = new Player
        {
            Id = id,
            Name = name,
            Level = level,
            Sign = signatures[random.Next(signatures.Length)],
            Frame = ChaptersWon(level) < ChaptersOfFrame ? PlainFrame : ChapterFrames + ChaptersWon(level) / ChaptersOfFrame,
            Stamina = new() { Count = 0 },
            Energy = new() { Count = 0 },
            BossTickets = new() { Count = 0 },
            Team = ChooseTeam(level, random),
        };
        bot.Icon = bot.Team[random.Next(bot.Team.Count)];
        foreach (var hero in bot.Team) bot.Heroes.Add(hero, CreateHero(bot, hero, random));
        foreach (var hook in hooks) hook(bot, random);
        return bot;
    }

    /// <summary>What a bot has reached in places that it never enters; null for what its records tell.</summary>
    /// <param name="luck">In [0, 100).</param>
    public static int? Standing(StandingKind kind, int level, int luck) => kind switch
    {
        StandingKind.CampaignChapter => ChaptersWon(level),
        StandingKind.EliteChapter => ChaptersWon(level) * 3 / 4,
        // After the last chapter there are elite and master stages left.
        StandingKind.CampaignStars => level * StarsOfChapter * (300 + luck) / (400 * LevelsOfChapter),
        StandingKind.TowerFloor => Math.Max(0, level - FirstTowerLevel) * (400 + luck) / 500,
        _ => null,
    };

    static int ChaptersWon(int level) => Math.Min(Chapters, level / LevelsOfChapter);

    /// <summary>A hero for each line, and a fourth of any; qualities rise with the level.</summary>
    static List<int> ChooseTeam(int level, Random random)
    {
        var quality = 2 + level / 30;
        List<RoleData> heroes = [.. RoleTable.Instance.mRoleData.Values.Where(role => role.mIsShow == 1).OrderBy(role => role.mID)];
        List<int> team = [];
        for (var line = 1; line <= (level < LevelOfFourthHero ? Lines : Lines + 1); line++)
        {
            var free = heroes.FindAll(role => !team.Contains(role.mID));
            var fitting = free.FindAll(role => (line > Lines || role.mAttrID / AttributeRowsOfLine == line)
                && role.mQualityID <= quality && role.mQualityID >= quality - 1);
            if (fitting.Count == 0) fitting = free;
            team.Add(fitting[random.Next(fitting.Count)].mID);
        }
        return team;
    }

    static Hero CreateHero(Player bot, int id, Random random)
    {
        var level = bot.Level;
        return new()
        {
            Level = level - random.Next(3),
            Step = bot.IsOpen(OpenUILevel.ROLE_STEPUP) ? Math.Min((level + random.Next(10)) / 12, HeroGrowth.MaxStep(id)) : 0,
            Training = bot.IsOpen(OpenUILevel.ROLE_PROCTICE) ? Math.Min(1 + level / 15, HeroGrowth.MaxTraining) : 1,
            Gear = [.. Enumerable.Range(0, 4).Select(_ => new GearPiece
            {
                Level = level - 4 + random.Next(1 + level / 5),
                Step = bot.IsOpen(OpenUILevel.EQUIP_STEPUP) ? Math.Min((level + random.Next(15)) / 30, GearGrowth.MaxStep) : 0,
                Refinement = bot.IsOpen(OpenUILevel.EQUIP_REFINE) ? level / 20 : 0,
            })],
        };
    }
}
