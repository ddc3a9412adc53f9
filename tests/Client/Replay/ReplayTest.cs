using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;
using Veloria.Tests.Client.Fights;

namespace Veloria.Tests.Client.Replay;

/// <summary>A logged-in client that plays recordings: computed ones, or those that a test writes by hand.</summary>
public abstract class ReplayTest : DirectorTest
{
    protected const int Hero = 101, Summoner = 404, OtherSummoner = 510, Pet = 6001, Mine = 1, Theirs = 2;

    protected static RecordViewRender Player => RecordViewRender.Instance;
    protected static RecordVedioControlUI Bar => RecordVedioControlUI.Instance;
    protected static QuickFightManager Quick => QuickFightManager.Instance;

    protected static RecordActorInfo Unit(int tmpId, bool mine, int role = Hero, long life = 1000) => new()
    {
        bid = role, tmpId = (byte)tmpId, isMine = (byte)(mine ? 1 : 0), startPosition = (short)(mine ? 600 : 1400), startHp = life, maxHp = life,
    };

    /// <summary>One hero a side, who stand there for so many steps.</summary>
    protected static FightRecordData Duel(int steps = 100)
    {
        var record = new FightRecordData();
        record.actorInfo.AddRange([Unit(Mine, true), Unit(Theirs, false)]);
        record.FrameDatas.AddRange(Enumerable.Range(0, steps).Select(static _ => new OneFrameData()));
        return record;
    }

    protected static byte[] FileOf(FightRecordData record) => Lzf.Default.Compress(record.ToStream());

    /// <summary>An arena fight of heroes with all their skills, and a pet on each side.</summary>
    protected static FightRecordData Compute(int[] own, int[] other, int ownLife, int otherLife, int pet = Pet)
    {
        Quick.TakeTeams(own.Select(id => Mortal(id, ownLife)), other.Select(id => Mortal(id, otherLife)), new() { key = pet, value = other[0] });
        var keeper = new PBBaseHeroInfo { hid = own[0], pets = { new PBIntIntEntry { key = 0, value = pet } } };
        var team = new QuickTeam(own, new Dictionary<int, PBBaseHeroInfo> { [own[0]] = keeper }) { PetId = pet };
        Quick.SetUpTeams(eFightType.FightType_PVP, team, new(), record: true);
        Quick.startFight();
        return Quick.fightRecordData;

        static PBFightHeroInfo Mortal(int id, int life)
        {
            var hero = Fighter(id, attack: 1000);
            (hero.attrs[(int)RoleATTR.ATTR_LIFE], hero.attrs[(int)RoleATTR.ATTR_CRITICAL], hero.step) = (life, 2000, 10);
            return hero;
        }
    }

    /// <summary>As a stored recording, up to the end of the run-in.</summary>
    protected void Watch(FightRecordData record)
    {
        Player.VideoData = FileOf(record);
        Player.StartView();
        StepToFrames();
    }

    /// <summary>As the fight just computed, up to the end of the run-in.</summary>
    protected void Show(FightRecordData record, eFightType type = eFightType.FightType_PVP, bool won = true)
    {
        Client.mRunFightType = RunFightType.RunFightType_Quick;
        Player.PlayFight(record, new(type, won, new PBEndPVPFightResponse()));
        StepToFrames();
    }

    protected void StepToFrames() => game.StepUntil(static () => Player.m_VFightState == FightState.FightState_Fight, limit: 600);

    /// <summary>Recorded frames, without any movement between them.</summary>
    protected static void PlayFrames(int count = 1)
    {
        for (var i = 0; i < count; i++) Player.FixedUpdate();
    }

    /// <summary>In long frames of several steps each.</summary>
    protected void RushToEnd(Action? eachFrame = null)
    {
        for (var frames = 0; !Player.VIsVedioEnd; frames++)
        {
            Assert.True(frames < 1000, "The replay doesn't end.");
            game.World.Frame(0.4f);
            eachFrame?.Invoke();
        }
    }

    protected static int ObjectsBelow(SceneObject root) => 1 + root.Children.Sum(ObjectsBelow);
}
