using System.Globalization;
using System.Numerics;
using System.Text;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Play;

/// <summary>Measures how much of each figure of a fight is hidden by others, from the figures' own triangles.</summary>
sealed class CompositionCommand : ICommand
{
    const float Every = 0.25f, LongestFight = 200;

    /// <summary>Figures are compared on squares of this size.</summary>
    const int Cell = 4;

    public string Name => "composition";

    public string Usage => """
        composition [--fights 12] [--seed 1] [--size 1136x640] [--bosses]
            Fights on auto with changing teams, and how much of the figures is hidden by other figures. With --bosses the entrances
            and first blows of all bosses, and how much of their heads is behind the control bar or beyond the screen.
        """;

    sealed class Tally
    {
        public double Hidden, HeadHidden;
        public int Count, Covered, Half;

        public void Add(float hidden, float head)
        {
            (Hidden, HeadHidden) = (Hidden + hidden, HeadHidden + head);
            Count++;
            if (head > 0.25f) Covered++;
            if (head > 0.5f) Half++;
        }
    }

    readonly SortedDictionary<string, Tally> tallies = [];
    readonly SortedDictionary<string, (int Moments, int Lost)> moments = [];

    static FightRender Director => FightRender.Instance;

    public int Run(Arguments arguments)
    {
        var size = arguments.Size ?? (1136, 640);
        var seed = arguments.Number("--seed") ?? 1;
        if (arguments.Has("--bosses"))
        {
            foreach (var boss in Bosses()) Boss(boss, size);
            return 0;
        }
        for (var i = 0; i < (arguments.Number("--fights") ?? 12); i++) Fight(seed + i, size);
        foreach (var (name, tally) in tallies)
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{name,-22} {tally.Count,6} figures  hidden {tally.Hidden / tally.Count,5:P0}  head {tally.HeadHidden / tally.Count,5:P0}  head >1/4 {(double)tally.Covered / tally.Count,5:P0}  head >1/2 {(double)tally.Half / tally.Count,5:P0}"));
        foreach (var (name, (count, bad)) in moments) Console.WriteLine($"{name}: in {bad} of {count} moments a hero's head is more than half hidden");
        return 0;
    }

    static int[] Bosses()
    {
        using var simulation = Begin(1, (1136, 640), [101], 10101, []);
        return [.. RoleTable.Instance.mData.Values.Where(static role => role.mRoleType == RoleFightType.RoleFight_Boss).Select(static role => role.mID).Order()];
    }

    static Simulation Begin(int seed, (int, int) size, int[] heroes, int stage, int[] enemies)
    {
        var simulation = new Simulation(seed, size);
        new SceneObject("ActorManager").Add(new ActorManager { FightType = eFightType.FightType_PVE, playerID = heroes[0], npcList = heroes[1..], DungeonID = stage, EnemyList = enemies, AddBoss = enemies.Length > 0 });
        GameClient.Instance.mGameSetting.bAuto = true;
        do simulation.Frame();
        while (DownloadManager.Instance.Open > 0);
        return simulation;
    }

    void Fight(int seed, (int, int) size)
    {
        var chance = new Random(seed);
        int[] heroes = [101, 102, 103, 104, 105, 106, 107, 108, 109, 110, 111, 112, 113, 114, 115, 201, 202, 203, 204, 205, 206, 207, 208, 209, 210, 211,
            212, 301, 302, 303, 304, 305, 306, 307, 308, 309, 310, 311, 312, 401, 402, 403, 404, 405, 406, 407, 408, 501, 502, 503, 504, 505, 506, 507, 508];
        chance.Shuffle(heroes);
        var stage = 10000 + (1 + seed % 12) * 100 + 5 + seed % 4;
        using var simulation = Begin(seed, size, heroes[..4], stage, []);
        var world = simulation.Game.World;
        var begun = world.Time.Real;
        var next = begun;
        while (world.Time.Real - begun < LongestFight && Director.FightState != FightState.FightState_SlowPlay)
        {
            simulation.Frame();
            if (world.Time.Real < next) continue;
            next += Every;
            Sample();
        }
    }

    void Sample()
    {
        var state = Director.FightState switch
        {
            FightState.FightState_ReadyFight => "1 run-in",
            FightState.FightState_NextRound => "2 between waves",
            FightState.FightState_ShowBoss => "3 boss entrance",
            FightState.FightState_Fight => "4 fight",
            _ => null,
        };
        if (state == null) return;
        var figures = Director.RoleList.Concat(Director.EnemyList).Where(static unit => !unit.isDie() && unit.Owner.Active && unit.View.Model != null)
            .OrderByDescending(static unit => unit.Owner.WorldPosition.X).Select(static unit => (unit, Mask(unit))).ToList();
        HashSet<(int, int)> before = [];
        var lost = false;
        foreach (var (unit, (body, head)) in figures)
        {
            if (body.Count > 0 && head.Count > 0)
            {
                var key = $"{state}, {(unit.Mine ? "heroes" : "enemies")}";
                if (!tallies.TryGetValue(key, out var tally)) tallies[key] = tally = new();
                tally.Add((float)body.Count(before.Contains) / body.Count, (float)head.Count(before.Contains) / head.Count);
                lost |= unit.Mine && head.Count(before.Contains) > head.Count / 2;
            }
            before.UnionWith(body);
        }
        var (count, bad) = moments.GetValueOrDefault(state);
        moments[state] = (count + 1, bad + (lost ? 1 : 0));
    }

    /// <summary>The cells, four units wide, that a figure and its head cover as the fight camera sees them.</summary>
    public static (HashSet<(int, int)> Body, HashSet<(int, int)> Head) Mask(Actor unit)
    {
        HashSet<(int, int)> body = [], head = [];
        foreach (var skin in unit.View.Model!.AllBelow<SkinnedMeshRenderer>())
        {
            if (skin.Shape is not { Mesh: var mesh, Bones: { } pose }) continue;
            var ofHead = Array.ConvertAll(skin.bones, static bone =>
            {
                for (var at = bone; at != null; at = at.Parent)
                    if (at.Name is "Bip001 Head" or "Dummy_Head") return true;
                return false;
            });
            var points = new Vector2[mesh.Points.Length];
            for (var i = 0; i < points.Length; i++)
            {
                var (first, second, share) = mesh.Bones[i];
                var at = Vector3.Transform(mesh.Points[i], pose[first]) * share + Vector3.Transform(mesh.Points[i], pose[second]) * (1 - share);
                points[i] = new Vector2(at.Z, at.Y) / Cell;
            }
            for (var i = 0; i + 2 < mesh.Triangles.Length; i += 3)
            {
                var (a, b, c) = (points[mesh.Triangles[i]], points[mesh.Triangles[i + 1]], points[mesh.Triangles[i + 2]]);
                var isHead = ofHead[mesh.Bones[mesh.Triangles[i]].First];
                var (low, high) = (Vector2.Min(a, Vector2.Min(b, c)), Vector2.Max(a, Vector2.Max(b, c)));
                for (var x = (int)MathF.Ceiling(low.X); x <= high.X; x++)
                for (var y = (int)MathF.Ceiling(low.Y); y <= high.Y; y++)
                {
                    var p = new Vector2(x, y);
                    float s = Cross(b - a, p - a), t = Cross(c - b, p - b), u = Cross(a - c, p - c);
                    if (!(s >= 0 && t >= 0 && u >= 0 || s <= 0 && t <= 0 && u <= 0)) continue;
                    body.Add((x, y));
                    if (isHead) head.Add((x, y));
                }
            }
        }
        return (body, head);
    }

    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    /// <summary>Where a boss's head is during its entrance and in the first seconds of the fight.</summary>
    static void Boss(int role, (int Width, int Height) size)
    {
        using var simulation = Begin(1, size, [101, 102, 103, 104], 0, [role]);
        var line = new StringBuilder($"{role} {RoleTable.Instance.getRoleData(role)!.mName,-22}");
        foreach (var (state, seconds) in ((FightState, float)[])[(FightState.FightState_ShowBoss, 10), (FightState.FightState_Fight, 12)])
        {
            Until(state, 20);
            var (top, worst, sum, samples) = (float.MaxValue, 0f, 0f, 0);
            for (var end = World.Current.Time.Real + seconds; World.Current.Time.Real < end && Director.FightState == state;)
            {
                for (var i = 0; i < 4; i++) simulation.Frame();
                if (Director.EnemyList.Find(static unit => unit.isBoss()) is not { } boss || Mask(boss).Head is not { Count: > 0 } head) continue;
                var points = head.Select(cell => OnScreen(cell, size)).ToList();
                var bars = Bars(size);
                var hidden = (float)points.Count(point => point.Y < 0 || bars.Exists(bar => Vector2.Clamp(point, bar.Low, bar.High) == point)) / points.Count;
                (top, worst, sum, samples) = (Math.Min(top, points.Min(static point => point.Y)), Math.Max(worst, hidden), sum + hidden, samples + 1);
            }
            line.Append(CultureInfo.InvariantCulture, $"  {(state == FightState.FightState_Fight ? "fight" : "entrance")}: top {top,4:F0} px, hidden {sum / samples,4:P0}, at most {worst,4:P0}");
        }
        Console.WriteLine(line);

        void Until(FightState state, float seconds)
        {
            for (var end = World.Current.Time.Real + seconds; World.Current.Time.Real < end && Director.FightState != state;) simulation.Frame();
        }
    }

    static Vector2 OnScreen((int Z, int Y) cell, (int Width, int Height) size)
    {
        var camera = StartScene.MainCamera;
        var eye = camera.Owner.WorldPosition;
        return new Vector2(size.Width, size.Height) / 2 + new Vector2(cell.Z * Cell - eye.Z, eye.Y - cell.Y * Cell) * (size.Height / 2f / camera.OrthoSize);
    }

    /// <summary>The plates, portraits and buttons of the control bar, in pixels.</summary>
    static List<(Vector2 Low, Vector2 High)> Bars((int Width, int Height) size)
    {
        var scale = size.Height / Global.UIscreenHeight;
        return [.. RoleControl.Instance.Owner.AllBelow<Widget>()
            .Where(static widget => widget.Owner.Name is "bossPlate" or "BGSprite" or "plate" or "headIconBg" or "m_AutoBtn" or "SpeedSprite" or "bars" or "blade")
            .Select(widget =>
            {
                var bounds = Bounds.OfWidgets(widget.Owner, null);
                var middle = new Vector2(size.Width, size.Height) / 2;
                return (middle + new Vector2(bounds.Min.X, -bounds.Max.Y) * scale, middle + new Vector2(bounds.Max.X, -bounds.Min.Y) * scale);
            })];
    }
}
