using Veloria.Engine;
using Veloria.Engine.Raylib;
using Veloria.Tables;

namespace Veloria.Play;

/// <summary>Puts things into the game's own scene and shows or photographs them.</summary>
sealed class Viewer : IDisposable
{
    const float Step = 1 / 45f;

    readonly Game game = new(Path.Combine(Path.GetTempPath(), "veloria-play"));
    readonly List<Shower> showers;
    GameWindow? window;

    public Viewer()
    {
        LoadData.Instance.LoadFolder(game.Assets.Folder);
        showers = Showers.All(game);
    }

    GameWindow Window(bool shown) => window ??= new(game.World, "Veloria", visible: shown);

    public int Run(Request request)
    {
        if (request.Command == "list")
        {
            foreach (var shower in Chosen(request.Names))
                foreach (var name in shower.Names) Console.WriteLine($"{shower.Kind}/{name}");
            return 0;
        }
        if (request.Command == "gallery") return Gallery(request);
        var found = request.Names.SelectMany(Find).ToList();
        if (found.Count == 0) return 1;
        return request.Pictures == null ? Browse(found) : Photograph(request, found);
    }

    IEnumerable<Shower> Chosen(List<string> kinds) => kinds.Count == 0 ? showers : showers.Where(shower => kinds.Contains(shower.Kind));

    IEnumerable<(Shower Shower, string Name)> Find(string wanted)
    {
        var (kind, name) = wanted.Split('/', 2) is [var first, var rest] ? (first, rest) : (wanted, "*");
        if (showers.Find(shower => shower.Kind == kind) is not { } shower)
        {
            Console.Error.WriteLine($"There is no kind '{kind}'. There are: {string.Join(", ", showers.Select(shower => shower.Kind))}");
            return [];
        }
        if (name.EndsWith('*')) return shower.Names.Where(candidate => candidate.StartsWith(name[..^1], StringComparison.Ordinal)).Select(candidate => (shower, candidate));
        // "101" is enough for hero_101, and a layout needs no folder.
        var full = shower.Names.FirstOrDefault(candidate => candidate == name)
            ?? shower.Names.FirstOrDefault(candidate => candidate.EndsWith("_" + name, StringComparison.Ordinal) || candidate.EndsWith("/" + name, StringComparison.Ordinal));
        return [(shower, full ?? name)];
    }

    // --- pictures ---

    int Photograph(Request request, List<(Shower Shower, string Name)> things)
    {
        var missing = 0;
        foreach (var (shower, name) in things)
            if (Take(shower, name, request.Size, request.Moments) is { } picture)
                Console.WriteLine(picture.Save(Path.Combine(request.Pictures!, shower.Kind, name + ".png")));
            else missing++;
        return missing == 0 ? 0 : 1;
    }

    int Gallery(Request request)
    {
        foreach (var shower in Chosen(request.Names))
        {
            var sheet = new Sheet(shower, request.Pictures!);
            foreach (var name in shower.Names)
                if (Take(shower, name, request.Size, request.Moments) is { } picture) sheet.Add(picture, name);
            sheet.Finish();
        }
        return 0;
    }

    Picture? Take(Shower shower, string name, (int Width, int Height)? size, float[]? moments)
    {
        var (width, height) = size ?? shower.Size;
        // The window's own size is of no matter: the picture is drawn aside.
        var painter = Window(shown: false).Painter;
        game.World.Service<WindowSpace>().Resize(width, height);
        if (!Put(shower, name)) return null;
        var picture = new Picture(width, height, []);
        var time = 0f;
        foreach (var moment in moments ?? shower.Moments(name))
        {
            do
            {
                game.World.Frame(Step);
                time += Step;
            }
            while (time < moment);
            picture.Beside(painter.Photograph(width, height));
        }
        return picture;
    }

    bool Put(Shower shower, string name)
    {
        foreach (var root in game.World.Roots.ToArray()) root.DestroyNow();
        try
        {
            if (shower.Put(name)) return true;
            Console.Error.WriteLine($"There is no {shower.Kind}/{name}.");
        }
        catch (Exception fault) { Console.Error.WriteLine($"{shower.Kind}/{name}: {fault}"); }
        return false;
    }

    // --- by hand ---

    int Browse(List<(Shower Shower, string Name)> things)
    {
        var live = Window(shown: true);
        var keyboard = game.World.Service<Keyboard>();
        var at = 0;
        Put(things[0].Shower, things[0].Name);
        live.EachFrame += () =>
        {
            if (keyboard.WentDown(Key.Escape)) live.Close();
            var by = keyboard.WentDown(Key.Right) ? 1 : keyboard.WentDown(Key.Left) ? -1 : 0;
            if (by == 0 && !keyboard.WentDown(Key.Space)) return;
            at = (at + by + things.Count) % things.Count;
            Put(things[at].Shower, things[at].Name);
            Console.WriteLine($"{things[at].Shower.Kind}/{things[at].Name}");
        };
        live.Run();
        return 0;
    }

    public void Dispose()
    {
        window?.Dispose();
        game.Dispose();
    }
}
