using Veloria.Engine;
using Veloria.Engine.Raylib;
using Veloria.Play;

const string help = """
    home --pictures DIR   plays from the title to the home screen, as a new player would

    Shows what the game is made of, without playing up to it:

      show KIND/NAME ...            in a window (left and right: next one; space: again; escape: end)
      show KIND/NAME ... --pictures DIR    as PNG files
      gallery [KIND ...] --pictures DIR    everything, on labelled sheets; the clips of each figure have their own
      list [KIND]                   what there is

    Options: --size 1136x640 of the picture, --at 0.5,1 seconds after the start. NAME may end in *.
    """;

if (Request.Read(args) is not { } request)
{
    Console.Error.WriteLine(help);
    return 2;
}
Log.Written += static (level, line) => { if (level >= LogLevel.Warning) Console.Error.WriteLine(line); };
if (request is { Command: "show", Pictures: null } && Display.Problem is { } problem)
{
    Console.Error.WriteLine($"{problem} Or ask for --pictures DIR.");
    return 1;
}
if (!VirtualDisplay.Ready()) return 1;
if (request.Command == "home") return HomeRoad.Run(request.Pictures!, request.Size);
using var viewer = new Viewer();
return viewer.Run(request);
