using Veloria.Engine.Raylib;

namespace Veloria.Play;

/// <summary>Shows what the game is made of, without playing up to it.</summary>
abstract class PreviewCommand : ICommand
{
    public abstract string Name { get; }
    public abstract string Usage { get; }

    public virtual int Run(Arguments arguments)
    {
        ConsoleLog.ShowWarnings();
        if (!VirtualDisplay.Ready()) return 1;
        using var viewer = new Viewer();
        return viewer.Run(arguments);
    }
}

sealed class ShowCommand : PreviewCommand
{
    public override string Name => "show";

    public override string Usage => """
        show KIND/NAME ... [--pictures DIR] [--size 1136x640] [--at 0.5,1]
            Figures, layouts, effects and the like, in a window (left and right: next one; space: again; escape: end) or as
            PNG files, taken so many seconds after the start. NAME may end in *.
        """;

    public override int Run(Arguments arguments)
    {
        if (arguments.Names.Count == 0) throw new UsageException("What shall be shown?");
        if (arguments.Pictures != null || Display.Problem is not { } problem) return base.Run(arguments);
        Console.Error.WriteLine($"{problem} Or ask for --pictures DIR.");
        return 1;
    }
}

sealed class GalleryCommand : PreviewCommand
{
    public override string Name => "gallery";

    public override string Usage => """
        gallery [KIND ...] --pictures DIR [--size 1136x640] [--at 0.5,1]
            Everything that "show" knows, on labelled sheets; the clips of each figure have their own.
        """;

    public override int Run(Arguments arguments) =>
        arguments.Pictures != null ? base.Run(arguments) : throw new UsageException("Where shall the pictures go?");
}

sealed class ListCommand : PreviewCommand
{
    public override string Name => "list";

    public override string Usage => """
        list [KIND]
            What "show" knows.
        """;
}
