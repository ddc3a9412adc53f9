using static Veloria.Rules.eFightType;
using static Veloria.Rules.FightOutcome;

namespace Veloria.Client;

// Tells the server how a fight has ended.
partial class FightRender
{
    /// <summary>Up to this level the server also hears whether the player fights on auto.</summary>
    const int NewPlayerLevel = 10, AutoReport = 209;

    /// <summary>Made when the fight is decided: the units go on in slow motion, and it may have to go out later, or twice.</summary>
    Action? endRequest;

    static TcpSendBuf Server => TcpSendBuf.Instance;
    static FightTarget Target => Client.FightTarget;

    int UsedSteps => Math.Min(Global.FightTime - mFightTime, Global.FightTime);

    /// <summary>The session has been renewed. A result goes out again only if it got no answer.</summary>
    public void ResendResult()
    {
        if (!AwaitsResult) return;
        m_bSendResult = false;
        _sendResult();
    }

    void _sendResult()
    {
        UIManager.Instance.UICamera?.SeveralTouches = false;
        m_SlowPlayCount = 0;
        if (m_bSendResult) return;
        m_bSendResult = true;
        if (Client.m_PlayerInfo is { level: <= NewPlayerLevel }) Server.SendCollectInfoRequest(AutoReport, 0, $"{Client.mGameSetting.bAuto}");
        endRequest?.Invoke();
    }

    /// <summary>Books on this side what the end of the fight changes. EndRequest reports it afterwards.</summary>
    void ApplyResult()
    {
        switch (m_FightType)
        {
            // Against these bosses only the damage counts.
            case FightType_WORLDBOSS or FightType_Guild:
                m_bWin = true;
                break;
            case FightType_Pet when Client.m_PlayerInfo != null:
                Client.enemyTeamActor.Clear();
                Client.enemyTeamActor.AddRange(Heroes(EnemyList));
                Target.PetFightFailed = !m_bWin;
                break;
            case FightType_ORV:
                HealSurvivors();
                if (ActorManager.Instance == null) KeepIslandWounds();
                // Who holds out until the time is up has passed, too.
                m_bWin = IslandResult != Lost;
                break;
        }
    }

    Action EndRequest()
    {
        var result = m_bWin ? Won : Lost;
        var dungeon = m_DungeonInfo.mID;
        var target = Target;
        var deaths = m_DieNum;
        var kills = mKillEnemy;
        var damage = mAllDps;
        var bestHit = int.CreateSaturating(mMaxDam);
        var steps = UsedSteps;
        Dictionary<string, long> own = new(mMyDps), other = new(mEnemyDps);
        IFightUnit[] team = [.. RoleList.Select(unit => new UnitAtEnd(unit.RoleData, unit.NowHP))];
        var bossLife = mBossActor?.NowHP ?? 0;
        return m_FightType switch
        {
            FightType_ORV => IslandRequest(),
            // A test fight without login has nobody to report to.
            _ when Client.m_PlayerInfo == null => SendNothing,
            FightType_Pet => PetRequest(result, own, other),
            FightType_PVE or FightType_Grimhold => () => Server.SendPVEResult(dungeon, result, deaths, PVEUseTime, team),
            FightType_PVP => () => Server.EndPVPFightRequest(target.OpponentID, result, own, other, team),
            FightType_Daily => () => Server.DailyDunEnd(kills, damage, result),
            FightType_WORLDBOSS => () => Server.RequestWBossEnd(damage, bestHit, own, steps),
            FightType_Guild => () => Server.GFightEndRequest(target.GuildTask, target.GuildStage, bossLife, 0),
            FightType_Tower => () => Server.TowerFightEndRequest(result, own, team),
            FightType_DIAMONDDUNGEON =>
                () => Server.BookEndFightRequest(result == Won ? BookDungeon.Won : BookDungeon.Lost, target.BookPage, target.BookStage),
            FightType_Mystical => () => Server.MysticalEndFightRequest(result, target.MysticalID, damage, bestHit, own, steps),
            FightType_Jewel => () => Server.JewelFightEndRequest(result),
            _ => SendNothing,
        };
        static void SendNothing() { }
    }

    sealed record UnitAtEnd(RoleData? RoleData, long NowHP) : IFightUnit;

    Action PetRequest(int result, Dictionary<string, long> own, Dictionary<string, long> other)
    {
        var opponent = Target.OpponentID;
        var ownLife = TcpSendBuf.HitPointsLeft(Heroes(RoleList));
        var otherLife = TcpSendBuf.HitPointsLeft(Heroes(EnemyList));
        return () => Server.SpiritEndFightRequest(opponent, result, own, other, ownLife, otherLife, PetDungeonRules.Finished);
    }

    static IEnumerable<Actor> Heroes(List<Actor> side) => side.Where(static unit => !IsSummon(unit));

    int IslandResult => mFightTime < 0 ? TimeUp : m_bWin ? Won : Lost;

    void HealSurvivors()
    {
        foreach (var unit in RoleList)
            if (unit.NowHP > 0) unit.changeHP(-(unit.MaxHP * Global.ORVAddHp / 100), 0, unit, true);
    }

    /// <summary>On the island life and cool-downs last from fight to fight.</summary>
    void KeepIslandWounds()
    {
        foreach (var hero in Heroes(RoleList).Select(IslandHero)) Target.IslandHeroes[hero.hid] = hero;
        Target.IslandTargets = IslandResult != Lost ? []
            : [.. Heroes(EnemyList).Select(IslandHero), .. Target.IslandTargets.Where(static old => old.hp < 1)];
        Target.IslandPassed |= IslandResult != Lost;
    }

    Action IslandRequest()
    {
        if (ActorManager.Instance is { } testScene) return () => KeepIslandTeam(testScene);
        var state = IslandResult;
        List<HeroInfo> heroes = [.. Heroes(RoleList).Select(IslandHero)];
        var enemies = Target.IslandTargets;
        return () => Server.ReqIslandEndRequest(state, heroes, enemies);
    }

    static HeroInfo IslandHero(Actor unit) => new()
    {
        hid = unit.DpsID,
        hp = int.CreateSaturating(unit.NowHP),
        max_hp = int.CreateSaturating(unit.MaxHP),
        skills = [.. unit.SkillCDList.Select(static skill => new PBIntIntEntry { key = skill.mId, value = skill.mCDTime })],
    };

    void KeepIslandTeam(ActorManager testScene)
    {
        testScene.DungeonCount++;
        m_bGetResult = true;
        foreach (var unit in RoleList)
        {
            var kept = testScene.ORVRoleInfo[unit.TmpID] = new() { mHp = unit.NowHP };
            foreach (var skill in unit.SkillCDList) kept.mORVRoleCD[skill.mId] = skill.mCDTime;
        }
    }
}
