using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;
using static Veloria.Client.FightState;

namespace Veloria.Play;

/// <summary>Strips from free fights, which need no stage and own no heroes. Each row of a sheet belongs to one subject.</summary>
sealed class SpectacleRoad : Road
{
    const int Minion = 2011, Wren = 101, FirstGreatEntrance = 21, FirstStoryHero = 700;

    ActorManager? settings;

    static IEnumerable<RoleData> Roles => RoleTable.Instance.mData.Values.OrderBy(static role => role.mID);

    [Leg]
    void Skills() => Film("skills", Roles.Where(static role => role is { mRoleType: RoleFightType.RoleFight_Player, mID: < FirstStoryHero })
        .SelectMany(GreatSkill));

    [Leg]
    void Entrances() => Film("entrances", Roles.Where(static role => role.mBirthType >= FirstGreatEntrance).SelectMany(Entrance));

    [Leg]
    void Deaths() => Film("deaths", Enumerable.Range(0, Global.DieRemoveTime.Length).SelectMany(Death));

    [Leg]
    void Maps() => Film("maps", Enumerable.Range(1, 16).Concat([33, 6002, 6005]).SelectMany(Map));

    [Leg]
    void Tailwind() => Film("tailwind", WindTurns());

    IEnumerable<string> WindTurns()
    {
        Begin(Wren, [Minion], map: "map_0015");
        StandStill();
        var front = SceneManager.Instance.MoveObjList[^1].Obj;
        var wind = front.GetBelow<CamPlayAni>()!;
        var (cloud, place) = (front.Children[0], front.Children[0].WorldPosition);
        yield return "before";
        wind.actionPos = 0;
        Wait(0.5f);
        CheckEqual(0.45f, SceneManager.Instance.MoveObjList[^1].moveSpeed);
        Check(System.Numerics.Vector3.Distance(place, cloud.WorldPosition) < 100, "the clouds don't jump");
        yield return "after";
    }

    IEnumerable<string> GreatSkill(RoleData role)
    {
        Begin(role.mID, [Minion, Minion, Minion]);
        StandStill();
        var hero = Fight.PlayerCtrl!;
        var line = hero.Position.Z + hero.getKeepDis() + 50;
        foreach (var (place, enemy) in Fight.EnemyList.Index()) enemy.Position = enemy.Position with { Z = line + 70 * place };
        Cast(hero, slot: 0);
        WaitUntil(() => Fight.FightState == FightState_ShowSkill, seconds: 2);
        if (role.mID == Wren)
            foreach (var moment in Moments("cut-in", 0.1f, 0.15f, 0.15f)) yield return moment;
        WaitForFight();
        Check(Shows($"great_{role.mID}"), $"{role.mName}'s great skill has a look of its own");
        foreach (var moment in Moments(role.mName, 0.28f, 0.24f, 0.24f)) yield return moment;
    }

    IEnumerable<string> Entrance(RoleData role)
    {
        Begin(Wren, [role.mID], boss: true);
        WaitUntil(() => Fight.FightState == FightState_ShowBoss);
        var boss = Fight.mBossActor!;
        CheckEqual(role.mBirthType, boss.View.BirthType);
        var beat = boss.BirthOverTime * Time.Step / World.Current.Time.Scale / 6;
        foreach (var moment in Moments(role.mName, beat, beat, beat, beat, beat)) yield return moment;
        StandStill();
        var speed = World.Current.Time.Scale;
        Cast(boss, slot: 1);
        WaitUntil(() => World.Current.Time.Scale == 0 && Fight.isFight(), seconds: 2);
        foreach (var moment in Moments("cut-in", 0.35f)) yield return moment;
        WaitUntil(() => World.Current.Time.Scale == speed, seconds: 1);
    }

    IEnumerable<string> Death(int kind)
    {
        Begin(Wren, [Minion, Minion]);
        StandStill();
        var (hero, victim) = (Fight.PlayerCtrl!, Fight.EnemyList[0]);
        victim.Position = victim.Position with { Z = hero.Position.Z + 260 };
        // Some kinds come only from certain skills or summons, so the kind is set and not fought for.
        victim.changeHP(victim.NowHP, 0, hero, true);
        victim.setDieAni(kind);
        CheckEqual(kind, victim.View.DieType);
        return Moments($"death {kind}", 0.25f, 0.35f, 0.35f);
    }

    IEnumerable<string> Map(int number)
    {
        Begin(Wren, [Minion, Minion, Minion], map: $"map_{number:D4}");
        WaitForFight();
        Fight.PlayerCtrl!.changeAuto(true);
        return Moments($"map {number}", 0.5f, 0.6f, 0.6f);
    }

    void Film(string name, IEnumerable<string> moments)
    {
        UIManager.Instance.CloseAllUI();
        Series(name, moments);
        End();
        Client.BackRoom();
        WaitForRoom();
        if (Sees("DungeonMapUI")) Tap("DungeonMapUI/CloseUI");
        WaitForHome();
    }

    IEnumerable<string> Moments(string subject, params float[] pauses)
    {
        foreach (var pause in pauses)
        {
            Wait(pause);
            yield return subject;
        }
    }

    void Begin(int hero, int[] enemies, bool boss = false, string map = "")
    {
        if (settings != null) End();
        settings ??= new SceneObject("ActorManager").Add<ActorManager>();
        (settings.playerID, settings.EnemyList, settings.AddBoss, settings.DungeonMap) = (hero, enemies, boss, map);
        (settings.FightType, settings.DungeonID, settings.petId) = (Rules.eFightType.FightType_PVE, 0, 0);
        settings.Begin();
    }

    static void End()
    {
        Fight.DungeonOver();
        UIManager.Instance.CloseUI("ControlUI");
    }

    void StandStill()
    {
        WaitForFight();
        WaitUntil(() => Fight.EnemyList.Count > 0);
        foreach (var unit in Fight.EnemyList.Concat(Fight.RoleList)) unit.changeAuto(false);
        WaitUntil(() => Fight.EnemyList.TrueForAll(static enemy => enemy.IsUsable));
        foreach (var unit in Fight.EnemyList) unit.SetStand();
    }

    static void Cast(Actor unit, int slot)
    {
        unit.SkillCDList[slot].mCDTime = unit.SkillCDList[slot].mCDMaxTime;
        unit.setSkillAtk(slot);
    }

    static bool Shows(string effect) => Fight.EffectManager!.Children.Any(child => child.Active && child.Name.StartsWith(effect));
}
