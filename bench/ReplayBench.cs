/*
 * Measures a replayed fight in a process of its own: Run asks for that process and Play is what it
 * executes. Watcher computes the fight once and then plays the same record again and again, so its
 * figures all concern one fight. Their order matters, since the launch is timed first, while
 * nothing has been replayed yet.
 */
using protobuf;
using Veloria.Client;
using Veloria.Engine.Raylib;
using Veloria.Play;
using Veloria.Rules;

namespace Veloria.Bench;

/// <summary>The replay of four heroes, a pet and their summons against their like, as the first fight of a process.</summary>
static class ReplayBench
{
    /// <summary>On the command line: this process plays, and prints a figure a line.</summary>
    public const string Replaying = "--replay";

    public static IEnumerable<(string name, double value, double limit)> Run() => FightMeter.InOwnProcess("replay", Replaying);

    public static int Play() => FightMeter.Play("replay", static window => new Watcher(window));

    sealed class Watcher(GameWindow shown) : FightMeter(shown)
    {
        public override IEnumerable<(string, double, double)> Measure()
        {
            Enter(Start.Veteran);
            TakeShowTeam();
            var record = ComputeMirrorFight(lifeFactor: 1000, rival: "Bo");
            var outcome = new InstantOutcome(eFightType.FightType_PVP, Won: false, new PBEndPVPFightResponse());
            Window.Frame(0);
            yield return ("from the server's answer to the first step (s)",
                Launch(() => Replay.PlayFight(record, outcome), static () => Replay.m_VFightState != FightState.FightState_Wait), 1.5);

            foreach (var figure in FrameFigures()) yield return figure;
            // Waits until effects are on screen, so that the plain loop is compared on a scene
            // that has them.
            WaitUntil(static () => Replay.VEffectList.Count > 1);
            yield return AgainstPlainLoop();
            // Makes sure the fight was still running with its full team, or the figures above
            // would describe a smaller scene.
            Check(!Replay.VIsVedioEnd && Replay.MineActorList.Count >= 4 && Replay.MinePetList.Count == 1);

            // The first five replays fill whatever is kept for reuse. The next 45 bring the total
            // to 50, and growth beyond a tenth counts as a miss.
            var early = MemoryAfter(5);
            yield return ("managed memory after 50 replays / after 5", MemoryAfter(45) / early, 1.1);

            double MemoryAfter(int replays)
            {
                for (var i = 0; i < replays; i++)
                {
                    Replay.PlayFight(record, outcome);
                    WaitForReplay();
                    Wait(10);
                    Window.Frame(0);
                }
                Sounds.Clear();
                return GC.GetTotalMemory(forceFullCollection: true);
            }
        }
    }
}
