/*
 * Plays one crowded fight on each of 19 maps and reports four figures, each from the map where it
 * is worst. MeasureMaps swaps the stage's table row for a copy with another map; CostOn launches
 * that fight, measures it and leaves it again. The usual row is back in the table before the first
 * figure is returned.
 */
using Veloria.Client;
using Veloria.Engine;
using Veloria.Engine.Raylib;
using Veloria.Tables;

namespace Veloria.Bench;

static partial class FightBench
{
    sealed partial class Fighter
    {
        const int FramesOnMap = 450, SeriesOnMap = 4;

        static readonly string[] maps = [.. Enumerable.Range(1, 16).Append(33).Append(6002).Append(6005).Select(static id => $"map_{id:D4}")];

        sealed record MapCost(string Map, double Longest, double Bytes, double Plain, double Bloom);

        /// <summary>The same crowded fight on every map; each figure is that of the map where it is worst.</summary>
        IEnumerable<(string, double, double)> MeasureMaps()
        {
            var usual = Stages[Stage];
            // ToList plays the fights here, once. A lazy query would play them again for each
            // figure, and after the usual row has been put back.
            var costs = maps.Select(map => CostOn(Crowded(usual) with { mMapRes = map })).ToList();
            Stages[Stage] = usual;
            Check(costs.Exists(static cost => cost.Bloom != 0), "some map has bloom");
            yield return Worst("longest frame (ms)", static cost => cost.Longest, 50);
            yield return Worst("bytes allocated a frame", static cost => cost.Bytes, 2048);
            yield return Worst("milliseconds a frame without bloom", static cost => cost.Plain, 22);
            yield return Worst("milliseconds that bloom adds to a frame", static cost => cost.Bloom, 22);

            (string, double, double) Worst(string name, Func<MapCost, double> figure, double limit) =>
                ($"{name}, worst on {costs.MaxBy(figure)!.Map}", costs.Max(figure), limit);
        }

        MapCost CostOn(DungeonInfo stage)
        {
            Stages[Stage] = stage;
            EditPlayer(static player =>
            {
                player.Day.Wins.Clear();
                player.Stamina.Count = 100;
            });
            Launch();
            WaitUntil(static () => Fight.isFight() && !Sees("PVELoadingUI"));
            Window.Frame(0);
            var glowing = FrameTime();
            // Bloom that is missing or disabled leaves this null; there is nothing to switch off
            // then, and the map's bloom cost is 0.
            var bloom = Camera.Main?.Get<PostFXBloom>() is { Enabled: true } on ? on : null;
            // It stays off for the rest of the fight, so the longest frame and the bytes are
            // measured without bloom too. With 14 ms before this line and 9 ms after it, bloom
            // costs 5 ms.
            bloom?.Enabled = false;
            var plain = FrameTime();
            var (longest, bytes) = Watch(FramesOnMap);
            RoleControl.Instance.ExitFight();
            WaitForRoom();
            return new(stage.mMapRes, longest, bytes, plain, bloom == null ? 0 : glowing - plain);
        }

        /// <summary>
        /// Of the four series the second quickest counts, since Frames takes the element at 4 / 4 =
        /// 1 of the sorted times.
        /// </summary>
        double FrameTime() => Frames.Milliseconds(SeriesOnMap, () => Window.Frame(GameWindow.UsualStep))[0];
    }
}
