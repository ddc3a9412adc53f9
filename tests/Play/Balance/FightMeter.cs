using Veloria.Client;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Play;

/// <summary>What a fight was like. Seconds are those on the player's watch.</summary>
/// <param name="WaveSeconds">Fighting time of an average wave; a boss's own wave doesn't count.</param>
/// <param name="LifeLeft">The team's share, in percent.</param>
/// <param name="SteeredShare">What the led hero dealt of all damage, in percent.</param>
/// <param name="Blows">Steps in which an average ordinary enemy was hurt before it fell.</param>
sealed record FightPace(
    DungeonInfo Stage, int Level, bool Won, int Fallen, double Seconds, double WaveSeconds, double LifeLeft, double SteeredShare, double Blows)
{
    public int Stars => Won ? Campaign.Stars(Fallen) : 0;
}

/// <summary>Watches the running fight; to be asked after every frame.</summary>
sealed class FightMeter(double now)
{
    readonly DungeonInfo stage = Director.NowDungeonInfo;
    readonly int level = GameClient.Instance.PlayerInfo.level;
    readonly double began = now;
    readonly double[] waves = new double[Global.MaxEnemyGroup];
    readonly Dictionary<Actor, (long Life, int Blows)> enemies = [];

    double last = now, lifeLeft;
    PlayerActor? leader;
    long steered, dealtByLeader, all;
    int fallen;

    static FightRender Director => FightRender.Instance;

    public void Look(double now)
    {
        if (Director.isFight() && !Director.CanRunNext()) waves[Director.Round] += now - last;
        last = now;
        CountDamage();
        foreach (var enemy in Director.EnemyList)
        {
            var (life, blows) = enemies.GetValueOrDefault(enemy, (enemy.MaxHP, 0));
            enemies[enemy] = (enemy.NowHP, blows + (enemy.NowHP < life ? 1 : 0));
        }
        var heroes = Director.RoleList.FindAll(static unit => unit is PlayerActor or { getRoleType: not RoleType.Role_Call });
        if (heroes.Count == 0) return;
        fallen = heroes.Count(static hero => hero.isDie());
        lifeLeft = 100.0 * heroes.Sum(static hero => hero.NowHP) / heroes.Sum(static hero => hero.MaxHP);
    }

    void CountDamage()
    {
        var led = Director.PlayerCtrl;
        var dealtByLed = led == null ? 0 : Director.MyDps.GetValueOrDefault(led.DpsID);
        // What a new leader dealt before doesn't count.
        if (led == leader) steered += dealtByLed - dealtByLeader;
        leader = led;
        dealtByLeader = dealtByLed;
        all = Director.MyDps.Values.Sum();
    }

    public FightPace Result()
    {
        var fought = waves.Where(static seconds => seconds > 0).ToList();
        if (stage.mBossModel > 0 && fought.Count > 1) fought.RemoveAt(fought.Count - 1);
        var ordinary = enemies.Where(static enemy => enemy.Key.RoleData.mRoleType == RoleFightType.RoleFight_Normal && enemy.Value.Life <= 0);
        return new(stage, level, Director.Win, fallen, last - began, fought.DefaultIfEmpty().Average(), lifeLeft,
            100.0 * steered / Math.Max(all, 1), ordinary.Select(static enemy => (double)enemy.Value.Blows).DefaultIfEmpty().Average());
    }
}
