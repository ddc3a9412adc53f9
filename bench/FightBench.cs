using System.Diagnostics;
using System.Globalization;
using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Engine.Raylib;
using Veloria.Play;
using Veloria.Tables;

namespace Veloria.Bench;

/// <summary>
/// Four heroes and a pet against a boss and five enemies, all skills running. It is played in a process of its own, since the first
/// fight of a session and the first use of each skill are what a player would feel.
/// </summary>
static partial class FightBench
{
    /// <summary>On the command line: this process plays, and prints a figure a line.</summary>
    public const string Fighting = "--fight";

    public static IEnumerable<(string name, double value, double limit)> Run()
    {
        _ = VirtualDisplay.Ready();
        using var fight = Process.Start(new ProcessStartInfo(Programs.Beside("Veloria.Bench"), [Fighting]) { RedirectStandardOutput = true })!;
        var lines = fight.StandardOutput.ReadToEnd().Split('\n');
        fight.WaitForExit();
        foreach (var line in lines)
            if (line.Split('\t') is [var name, var value, var limit])
                yield return (name, double.Parse(value, CultureInfo.InvariantCulture), double.Parse(limit, CultureInfo.InvariantCulture));
        if (fight.ExitCode != 0) yield return ("fight: played to its end", double.PositiveInfinity, 0);
    }

    public static int Play()
    {
        using var simulation = new Simulation(seed: 1, GameWindow.UsualSize);
        using var window = new GameWindow(simulation.Game.World, "Veloria") { FrameCap = 0 };
        foreach (var (name, value, limit) in new Fighter(window) { Simulation = simulation }.Measure())
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"fight: {name}\t{value}\t{limit}"));
        return 0;
    }

    sealed partial class Fighter(GameWindow window) : Road
    {
        const int Stage = 10508, Pet = 6001, WatchedFrames = 1800, TimedFrames = 300;

        static IDictionary<int, DungeonInfo> Stages => (IDictionary<int, DungeonInfo>)DungeonInfoTable.Instance.mData;

        public IEnumerable<(string, double, double)> Measure()
        {
            Enter(Start.Veteran);
            Client.mGameSetting.bAuto = true;
            var usual = Stages[Stage];
            Stages[Stage] = Crowded(usual);
            yield return ("from the start button to the first step (s)", Launch(), 1.5);

            var (longest, bytes) = Watch();
            yield return ("longest frame after loading (ms)", longest, 50);
            yield return ("bytes allocated a frame", bytes, 2048);
            yield return ("milliseconds a frame without drawing", WithoutDrawing(), 1);
            yield return ("milliseconds a frame", Frames.Milliseconds(() => window.Frame(GameWindow.UsualStep))[0], 22);
            WaitUntil(static () => Fight.isFight() && Fight.EffectList.Count > 1);
            // Time stands still, so that both draw the same moment.
            window.Frame(0);
            var plain = new PlainLoop(Simulation.Game.World, Fight.mainCam);
            var times = Frames.Milliseconds(() => window.Frame(0), plain.Frame);
            Check(Fight.EnemyList.Count(static enemy => !enemy.isDie()) >= 6 && Fight.DieNum == 0 && Fight.PetPlayerCtrl != null);
            yield return ("our frame / plain loop of the drawing library", times[0] / times[1], 1.3);

            RoleControl.Instance.ExitFight();
            WaitForRoom();
            Stages[Stage] = usual;
            var early = MemoryAfter(5);
            var late = MemoryAfter(45);
            yield return ("managed memory after 50 fights / after 5", late.Managed / early.Managed, 1.1);
            yield return ("all memory after 50 fights / after 5", late.All / early.All, 1.1);
            foreach (var figure in MeasureMaps()) yield return figure;
        }

        /// <summary>One wave in which nobody falls.</summary>
        static DungeonInfo Crowded(DungeonInfo stage) => stage with
        {
            mEnemyList = [[new(stage.mBossModel, 1400), new(2051, 900), new(2052, 1050), new(2053, 1200), new(2054, 1350), new(2055, 1500)], [], []],
            mMaxEnemy = 6,
            mHPRatio = stage.mHPRatio.ToDictionary(static kind => kind.Key, static _ => 1_000_000),
            mDamageRatio = stage.mDamageRatio.ToDictionary(static kind => kind.Key, static _ => 1),
        };

        void OpenTeam()
        {
            (Client.mReadyType, Client.SelDungeonID) = (ReadyType.Ready_PVE, Stage);
            UIManager.Instance.CloseUI("DungeonMapUI"); // the last fight has returned to it
            Open("SetRoleReadyUI");
            Wait(0.5f);
            window.Frame(0);
            Client.formationPetId = Pet;
            Client.m_HeroData[Client.mFormationList[0]].pets = [new PBIntIntEntry { key = 0, value = Pet }];
        }

        /// <summary>Leaves the frames to the program's own loop, which shows only some of them while it loads.</summary>
        double Launch()
        {
            OpenTeam();
            var start = Stopwatch.GetTimestamp();
            Tap("SetRoleReadyUI/StartFight");
            window.EachFrame += Look;
            window.Run();
            window.EachFrame -= Look;
            window.FrameCap = 0;
            return Stopwatch.GetElapsedTime(start).TotalSeconds;

            void Look()
            {
                window.FrameCap = Simulation.FrameCap;
                if (Fight.FightState != FightState.FightState_Wait || Stopwatch.GetElapsedTime(start).TotalSeconds > 60) window.Close();
            }
        }

        (double Longest, double Bytes) Watch(int frames = WatchedFrames)
        {
            var (longest, before) = (0.0, GC.GetAllocatedBytesForCurrentThread());
            for (var i = 0; i < frames; i++)
            {
                var start = Stopwatch.GetTimestamp();
                window.Frame(GameWindow.UsualStep);
                longest = Math.Max(longest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
            return (longest, (GC.GetAllocatedBytesForCurrentThread() - before) / (double)frames);
        }

        double WithoutDrawing()
        {
            var start = Stopwatch.GetTimestamp();
            for (var i = 0; i < TimedFrames; i++) Simulation.Game.World.Frame(GameWindow.UsualStep);
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds / TimedFrames;
        }

        (double Managed, double All) MemoryAfter(int fights)
        {
            for (var i = 0; i < fights; i++)
            {
                EditPlayer(static player =>
                {
                    player.Day.Wins.Clear();
                    player.Stamina.Count = 100;
                });
                OpenTeam();
                Tap("SetRoleReadyUI/StartFight");
                // A picture now and then, so that what the fight leaves with the graphics driver counts too.
                for (WaitForFight(); !Fight.ShowsResult; Wait(3)) window.Frame(0);
                LeaveResult();
            }
            Sounds.Clear();
            return (GC.GetTotalMemory(forceFullCollection: true), Environment.WorkingSet);
        }
    }
}
