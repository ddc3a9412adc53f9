using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Client.Replay;

public class WholeReplayTests : ReplayTest
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_hundred_random_fights_end_in_the_replay_as_they_did_in_the_simulation(int seed)
    {
        var chance = new Random(seed);
        int[] heroes = [.. RoleTable.Instance.mData.Values.Where(static role => role is { mRoleType: RoleFightType.RoleFight_Player, mID: < 700 })
            .Select(static role => role.mID)];
        int[] pets = [.. PetTable.Instance.mData.Keys];
        var (wins, summons) = (0, 0);
        for (var fight = 0; fight < 100; fight++)
        {
            var record = Compute(Team(), Team(), chance.Next(3000, 40_000), chance.Next(3000, 40_000), pets[chance.Next(pets.Length)]);
            summons += record.FrameDatas.Sum(static frame => frame.callActorInfos.Count);
            Watch(record);
            RushToEnd();

            var fought = Quick.RoleList.Concat(Quick.EnemyList).Where(static unit => unit.m_Type != RoleType.Role_Call);
            Assert.Equal(fought.Select(static unit => (unit.TmpID, Math.Min(unit.NowHP, Player.VGetActor(unit.TmpID)!.mVHPMax), !unit.isDie())),
                Player.MineActorList.Values.Concat(Player.EnemyActorList.Values).Where(static unit => !unit.m_VIsCall)
                    .Select(static unit => (unit.m_VTmpID, Math.Max(unit.mVHP, 0), unit.Owner.Active)));
            var won = Stands(Player.MineActorList.Values) && !Stands(Player.EnemyActorList.Values);
            Assert.Equal(Quick.Result == FightOutcome.Won, won);
            Assert.Equal(Quick.RoleList.Count + Quick.EnemyList.Count, Player.MineActorList.Count + Player.EnemyActorList.Count);
            Assert.Equal((!Quick.RoleList[0].isDie(), !Quick.EnemyList[0].isDie()),
                (Player.MinePetList.Single().Value.Owner.Active, Player.EnemyPetList.Single().Value.Owner.Active));
            wins += won ? 1 : 0;
        }
        Assert.InRange(wins, 20, 80);
        Assert.NotEqual(0, summons);

        int[] Team() => [.. heroes.OrderBy(_ => chance.Next()).Take(chance.Next(1, 5))];
        static bool Stands(IEnumerable<VActor> side) => side.Any(static unit => unit.Owner.Active);
    }

    [Fact]
    public void Between_their_rows_the_units_go_where_they_went_in_the_simulation()
    {
        var record = Compute([Summoner, 101, 103, 108], [OtherSummoner, 102, 104, 107], 60_000, 60_000);
        Watch(record);
        List<float> jumps = [];
        while (Player.VreadData!.FrameDatas is [var next, ..])
        {
            // As the simulation does: the step's movement, then its rows.
            Time.Scale = 0;
            foreach (var unit in Player.MineActorList.Values.Concat(Player.EnemyActorList.Values)) unit.UpdateFrame(Time.Step);
            foreach (var row in next.roles.Rows.ToArray().DistinctBy(static row => row.tmpId))
                if (Player.VGetActor(row.tmpId) is { } unit) jumps.Add(Math.Abs(unit.Position.Z - row.nowPosZ));
            PlayFrames();
        }
        jumps.Sort();
        Assert.True(jumps.Count > 200 && jumps[jumps.Count * 9 / 10] < 30, $"{jumps.Count} rows: {string.Join(' ', jumps.TakeLast(60))}");
    }

    [Fact]
    public void Thousands_of_damaged_recordings_are_refused_or_played_to_their_end()
    {
        var record = Compute([Summoner], [OtherSummoner], 60_000, 60_000);
        var summoned = record.FrameDatas.FindIndex(static frame => frame.callActorInfos.Count > 0);
        var busy = record.FrameDatas.GetRange(summoned, 60);
        record.FrameDatas.Clear();
        record.FrameDatas.AddRange(busy);
        var (stream, file, chance, played) = (record.ToStream(), FileOf(record), new Random(1), 0);
        for (var round = 0; round < 3000; round++)
        {
            var inBlock = round % 3 == 0;
            var bytes = (byte[])(inBlock ? file : stream).Clone();
            for (var faults = chance.Next(1, 12); faults > 0; faults--) bytes[chance.Next(bytes.Length)] = (byte)chance.Next(256);
            if (round % 10 == 0) bytes = bytes[..chance.Next(bytes.Length)];
            Player.VideoData = inBlock ? bytes : Lzf.Default.Compress(bytes);
            Player.StartView();
            if (Player.VreadData == null) continue;
            StepToFrames();
            RushToEnd();
            Player.VDungeonOver();
            played++;
        }
        Assert.InRange(played, 200, 2800);
    }

    [Fact]
    public void A_recording_full_of_rows_that_create_things_keeps_the_scene_small()
    {
        var real = Compute([Summoner, 108], [OtherSummoner, 103], 60_000, 60_000).FrameDatas;
        var record = Duel(steps: 80);
        record.actorInfo.Clear();
        record.actorInfo.AddRange(Quick.fightRecordData.actorInfo);
        record.petInfo.AddRange(Quick.fightRecordData.petInfo);
        var (roles, bullets, states) = (Rows(frame => frame.roles), Rows(frame => frame.effectInfos), Rows(frame => frame.stateInfos));
        var summon = Rows(frame => frame.callActorInfos)[0];
        foreach (var frame in record.FrameDatas)
        {
            for (var i = 0; i < 255; i++)
            {
                frame.roles.Add(roles[i % roles.Length]);
                frame.hpInfos.Add(new() { tmpId = record.actorInfo[0].tmpId, changHp = 1 });
                frame.effectInfos.Add(bullets[i % bullets.Length] with { tmpId = (short)(i % 3), isParabola = 1 });
                frame.stateInfos.Add(states[i % states.Length] with { isCreate = 1 });
                frame.callActorInfos.Add(summon with { tmpId = (byte)(100 + i / 2), bid = i % 2 == 0 ? summon.bid : 0 });
                frame.pets.Add(new() { tmpId = record.petInfo[0].tmpId, petState = (byte)PetState.Pet_Skill });
            }
        }
        Watch(record);
        var most = 0;
        RushToEnd(() => most = Math.Max(most, ((SceneObject[])[Player.RoleManager!, Player.EffectManager!, Player.VFontManager!]).Sum(ObjectsBelow)));
        Assert.InRange(most, 1000, 20_000);

        T[] Rows<T>(Func<OneFrameData, RowGroup<T>> group) where T : unmanaged => [.. real.SelectMany(frame => group(frame).Rows.ToArray())];
    }
}
