/*
 * Turns the names in a request into pairs of source and name, then lists them, photographs them,
 * lays them out on sheets or shows them in a window. Run finds the things first; Take and Browse
 * then use Put, which empties the one shared scene before each thing. Because that scene and the
 * window are shared, things are drawn one after another. Whatever can't be found or fails is
 * reported through Miss, and the count decides the exit code at the end.
 */
using Veloria.Engine;
using Veloria.Engine.Raylib;
using Veloria.Tables;

namespace Veloria.Play;

/// <summary>Puts things into the game's own scene and shows or photographs them.</summary>
sealed class Viewer : IDisposable
{
    readonly Game game = new(Path.Combine(Path.GetTempPath(), "veloria-play"));
    readonly List<PreviewSource> sources;
    GameWindow? window;
    int missing;

    public Viewer()
    {
        LoadData.Instance.LoadFolder(game.Assets.Folder);
        sources = PreviewSources.All(game);
    }

    /// <summary>
    /// Made at the first call, which alone decides whether it is visible; later calls get the same
    /// window whatever they ask for.
    /// </summary>
    GameWindow Window(bool shown) => window ??= new(game.World, "Veloria", visible: shown);

    /// <summary>Answers what the process shall: 1 when something that was asked for isn't there.</summary>
    public int Run(Arguments request)
    {
        var things = (request.Names.Count > 0 ? request.Names : sources.Select(static source => source.Kind)).SelectMany(Find).ToList();
        if (request.Command == "list")
            foreach (var (source, name) in things) Console.WriteLine($"{source.Kind}/{name}");
        else if (request.Command == "gallery") Gallery(request, things);
        else if (request.Pictures != null) Photograph(request, things);
        else if (things.Count > 0) Browse(things);
        return missing == 0 ? 0 : 1;
    }

    IEnumerable<(PreviewSource Source, string Name)> Find(string wanted)
    {
        var (kind, name) = wanted.Split('/', 2) is [var first, var rest] ? (first, rest) : (wanted, "*");
        if (sources.Find(source => source.Kind == kind) is not { } source)
        {
            Miss($"There is no kind '{kind}'. There are: {string.Join(", ", sources.Select(source => source.Kind))}");
            return [];
        }
        // A star counts only at the end: maps/map_00* takes the names that begin with map_00, and
        // a star alone takes all.
        if (name.EndsWith('*'))
        {
            var fitting = source.Names.Where(candidate => candidate.StartsWith(name[..^1], StringComparison.Ordinal)).Select(candidate => (source, candidate)).ToList();
            if (fitting.Count == 0) Miss($"There is no {wanted}.");
            return fitting;
        }
        // "101" is enough for hero_101, and a layout needs no folder.
        var full = source.Names.FirstOrDefault(candidate => candidate == name)
            ?? source.Names.FirstOrDefault(candidate => candidate.EndsWith("_" + name, StringComparison.Ordinal) || candidate.EndsWith("/" + name, StringComparison.Ordinal));
        // An unknown name is passed on for Put to judge, since clips/hero_101/att00 and
        // maps/map_0001@3 are valid but stand in no list.
        return [(source, full ?? name)];
    }

    void Miss(string why)
    {
        Console.Error.WriteLine(why);
        missing++;
    }

    // --- pictures ---

    void Photograph(Arguments request, IEnumerable<(PreviewSource Source, string Name)> things)
    {
        // Large pictures take longer to pack than to draw, so several are packed side by side.
        foreach (var some in things.Chunk(Environment.ProcessorCount))
        {
            // ToArray makes all pictures of the group here, in order, because they share one
            // scene; only the packing below runs in parallel.
            var taken = some.Select(thing => (File: Path.Combine(request.Pictures!, thing.Source.Kind, thing.Name + ".png"), Picture: Take(thing.Source, thing.Name, request))).ToArray();
            Parallel.ForEach(taken, static one => one.Picture?.Save(one.File));
            foreach (var (file, picture) in taken)
                if (picture != null) Console.WriteLine(file);
        }
    }

    void Gallery(Arguments request, List<(PreviewSource Source, string Name)> things)
    {
        foreach (var kind in things.GroupBy(static thing => thing.Source))
        {
            if (kind.Key.FillsSheet)
            {
                Photograph(request, kind);
                continue;
            }
            var sheet = new ContactSheet(Path.Combine(request.Pictures!, kind.Key.Kind), kind.Key.SheetScale);
            foreach (var (source, name) in kind)
                if (Take(source, name, request) is { } picture) sheet.Add(picture, name);
            sheet.Finish();
        }
    }

    Picture? Take(PreviewSource source, string name, Arguments request)
    {
        var (width, height) = request.Size ?? source.Size(name);
        // The window's own size is of no matter: the picture is drawn aside.
        var painter = Window(shown: false).Painter;
        // Must come before Put, as layouts set their camera by the height of the window space.
        game.World.Service<WindowSpace>().Resize(width, height);
        game.World.Looks.Seed(0); // the same picture each time, so that pictures can be compared
        if (!Put(source, name)) return null;
        var picture = new Picture(width, height, []);
        var time = 0f;
        foreach (var moment in request.Moments ?? source.Moments(name))
        {
            // At least one frame passes before each picture, so moment 0 shows the scene after one
            // step. Time runs on from picture to picture, so moments must ascend: an earlier one
            // after a later one gets just the next frame.
            do
            {
                game.World.Frame(GameWindow.UsualStep);
                time += GameWindow.UsualStep;
            }
            while (time < moment);
            picture.Beside(painter.Photograph(width, height));
        }
        return picture;
    }

    bool Put(PreviewSource source, string name)
    {
        // The copy keeps the loop apart from the list of roots while they are destroyed.
        foreach (var root in game.World.Roots.ToArray()) root.DestroyNow();
        try
        {
            if (source.Put(name)) return true;
            // A fault in one thing counts as a miss like an unknown name, so the rest of the
            // request still runs.
            Miss($"There is no {source.Kind}/{name}.");
        }
        catch (Exception fault) { Miss($"{source.Kind}/{name}: {fault}"); }
        return false;
    }

    // --- by hand ---

    void Browse(List<(PreviewSource Source, string Name)> things)
    {
        var live = Window(shown: true);
        var keyboard = game.World.Service<Keyboard>();
        var at = 0;
        // A single thing that can't be shown ends here; with several, the window opens anyway and
        // the keys lead on to the others.
        if (!Put(things[0].Source, things[0].Name) && things.Count == 1) return;
        live.EachFrame += () =>
        {
            if (keyboard.WentDown(Key.Escape)) live.Close();
            var by = keyboard.WentDown(Key.Right) ? 1 : keyboard.WentDown(Key.Left) ? -1 : 0;
            // Space goes on with a step of 0, which puts the same thing again from its start.
            if (by == 0 && !keyboard.WentDown(Key.Space)) return;
            // Adding the count keeps the remainder from going negative: from 0 one step left among
            // 5 is (0 - 1 + 5) % 5 = 4.
            at = (at + by + things.Count) % things.Count;
            Put(things[at].Source, things[at].Name);
            Console.WriteLine($"{things[at].Source.Kind}/{things[at].Name}");
        };
        live.Run();
    }

    public void Dispose()
    {
        // The window goes first, as it was built on the game's world.
        window?.Dispose();
        game.Dispose();
    }
}
