using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;

namespace Veloria.Tests.Client.Fights;

/// <summary>A logged-in client whose fights are launched as after the server's grant, with a team that the test makes up.</summary>
public abstract class DirectorTest : IDisposable
{
    protected const int Stage = 10101, Minion = 2011, Archer = 2013, Elite = 2015, Boss = 3001;

    protected readonly HeadlessGame game = HeadlessGame.LoggedIn();

    protected static FightRender Director => FightRender.Instance;
    protected static GameClient Client => GameClient.Instance;
    protected static IEnumerable<Actor> Living => Director.EnemyList.Where(static enemy => !enemy.isDie());

    /// <summary>This game's own rows.</summary>
    protected static IDictionary<int, DungeonInfo> Stages => (IDictionary<int, DungeonInfo>)DungeonInfoTable.Instance.mData;

    protected DirectorTest()
    {
        SetTeam(attack: 1, 101, 103, 108);
        game.Server.Answer((PBEndFightRequest _) => new PBEndFightResponse());
        game.Server.Answer((PBReLoginRequest _) => new PBReLoginResponse { token = "renewed" });
    }

    public void Dispose() => game.Dispose();

    /// <summary>Heroes that outlast any fight.</summary>
    protected static void SetTeam(int attack, params int[] heroes)
    {
        Client.mFormationList.Clear();
        Director.FightHeroData.Clear();
        foreach (var id in heroes)
        {
            Client.mFormationList.Add(id);
            Client.m_HeroData[id] = new() { hid = id, bases = { 1, 0 }, levels = { new PBLevelInfo { level = 20, maxExp = 100 } } };
            Director.FightHeroData[id] = Fighter(id, attack);
        }
    }

    protected static PBFightHeroInfo Fighter(int id, int attack)
    {
        var hero = new PBFightHeroInfo { hid = id, level = 20, attrs = [.. new int[(int)RoleATTR.ATTR_FightMax]] };
        hero.attrs[(int)RoleATTR.ATTR_LIFE] = 1_000_000_000;
        hero.attrs[(int)RoleATTR.ATTR_ATTACK] = attack;
        hero.attrs[(int)RoleATTR.ATTR_MOVE_SPEED] = 400;
        foreach (var rate in (RoleATTR[])[RoleATTR.ATTR_CRITICAL_DAMAGE, RoleATTR.ATTR_CURE_ADD, RoleATTR.ATTR_CURED_PERCENT])
            hero.attrs[(int)rate] = 10000;
        hero.skills = [.. RoleTable.Instance.getRoleData(id)!.mSkillAtkInfo.Select(static _ => 1)];
        return hero;
    }

    /// <summary>Gives this game's first stage other enemies.</summary>
    protected static void SetWaves(int[][] waves, int least = 0, int most = 5, int bossModel = 0) =>
        Stages[Stage] = Stages[Stage] with
        {
            mEnemyList = [.. Enumerable.Range(0, 3)
                .Select(round => Array.ConvertAll(waves.ElementAtOrDefault(round) ?? [], role => new EnemyInfo(role, 1500)))],
            mMinEnemy = least,
            mMaxEnemy = most,
            mBossModel = bossModel,
        };

    /// <summary>Up to the first step of the run to the field.</summary>
    protected void Launch(Action? launcher = null, int stage = Stage)
    {
        (Client.mSelDungeonID, Client.mControlID) = (stage, Client.mFormationList[0]);
        UIManager.Instance.OpenUI("PVELoadingUI");
        UIManager.Instance.CloseAllUI();
        (launcher ?? Client.StartFight)();
        StepTo(FightState.FightState_ReadyFight, limit: 600);
    }

    protected void Begin(Action? launcher = null, int stage = Stage)
    {
        Launch(launcher, stage);
        StepTo(FightState.FightState_Fight, limit: 600);
    }

    protected void StepTo(FightState state, int limit = 300) => game.StepUntil(() => Director.FightState == state, limit);

    protected void StepToResult(int limit = 300) =>
        game.StepUntil(() => Director.ShowsResult && Director.FightState == FightState.FightState_Wait, limit);

    protected void StepToRoom() => game.StepUntil(() => Client.mGameState == GameState.GameState_Room && !game.Exists("LoadingUI"));

    /// <summary>One fixed step of the director, whatever the fight's speed.</summary>
    protected static void FightSteps(int count = 1)
    {
        for (var i = 0; i < count; i++) Director.FixedUpdate();
    }

    protected static void Kill(params IEnumerable<Actor> units)
    {
        foreach (var unit in units.ToArray()) unit.changeHP(unit.NowHP, 0, Director.getMyTeam(!unit.Mine)[0], true);
    }

    /// <summary>Decides a fight of one wave.</summary>
    protected static void End(bool won)
    {
        Kill(won ? Living : Director.RoleList.Where(static hero => !hero.isDie()));
        FightSteps();
        Assert.Equal(FightState.FightState_SlowPlay, Director.FightState);
    }

    protected static Time Time => World.Current.Time;
}
