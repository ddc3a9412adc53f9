namespace Veloria.Server;

// The records in which the protocol describes another player. All show the same team.
partial class PlayerView
{
    static readonly Func<Player, PBIntIntEntry?>? fightPetHook =
        Hooks<DescribesFightPetAttribute>.InOrder<Func<Player, PBIntIntEntry?>>(typeof(Player)).SingleOrDefault();

    static readonly Action<Player, PBHeroProfile>[] heroHooks =
        Hooks<DescribesHeroAttribute>.InOrder<Action<Player, PBHeroProfile>>(typeof(Player));

    public List<PBFightHeroInfo> Fighters() => State.Fighters(State.Team);

    /// <summary>Null when no pet follows the team.</summary>
    public PBIntIntEntry? FightPet() => fightPetHook?.Invoke(State);

    public PBPlayerProfile Profile(bool withTeam = true) => new()
    {
        pid = Pid, name = Name, guild = GuildName, sign = Sign, head = Icon, frame = Frame, level = Level, power = Power,
        login = LastSeen,
        team = withTeam ? Fighters().ConvertAll(HeroProfile) : [],
    };

    public PBRankInfo RankInfo(int data) => new()
    {
        pid = Pid, name = Name, head = Icon, frame = Frame, level = Level, power = Power, data = data, sign = Sign, guild = GuildName,
    };

    public PBBossRank BossRank(long mark) => new() { pid = Pid, name = Name, icon = Icon, frame = Frame, level = Level, mark = mark };

    public PBPVPBaseInfo ArenaInfo(int place) => new()
    {
        pid = Pid, nick_name = Name, icon = Icon, frame = Frame, level = Level, index = place, fightPoint = Power, guild = GuildName,
        heros = [.. Team.Select(id => new PBPVPHeroInfo { hid = id, level = State.Heroes[id].Level, step = State.Heroes[id].Step })],
    };

    public PBSpanPlayerInfo ContestInfo() => new()
    {
        pid = Pid, nickName = Name, head = Icon, frame = Frame, level = Level, power = Power, infos = Fighters(), targetPet = FightPet(),
    };

    public PBSpanListInfo ContestRow(int place, int score) => new()
    {
        pid = Pid, nickName = Name, head = Icon, frame = Frame, level = Level, power = Power, index = place, score = score,
    };

    PBHeroProfile HeroProfile(PBFightHeroInfo fighter)
    {
        var hero = State.Heroes[fighter.hid];
        var profile = new PBHeroProfile
        {
            hid = fighter.hid, level = fighter.level, step = fighter.step, suits = fighter.suits, star = hero.Awakening,
            life = fighter.attrs[(int)RoleATTR.ATTR_LIFE],
            attack = fighter.attrs[(int)RoleATTR.ATTR_ATTACK],
            defend = fighter.attrs[(int)RoleATTR.ATTR_DEFEND],
            props = hero.Gear.ConvertAll(piece => new PBPropsProfile { strth = piece.Level, step = piece.Step }),
        };
        foreach (var hook in heroHooks) hook(State, profile);
        return profile;
    }
}
