using Veloria.Engine;
using Veloria.Engine.Raylib;

namespace Veloria.Play;

/// <summary>Draws a world when it is asked to, and saves the pictures numbered in a folder and on contact sheets beside it.</summary>
sealed class Album : IDisposable
{
    const int Columns = 3, Rows = 3, ThumbnailWidth = 640, Margin = 30;

    readonly GameWindow window;
    readonly string folder;
    readonly int width, height;
    readonly ContactSheet overview;
    int count;

    public Album(World world, string folder)
    {
        this.folder = folder;
        var space = world.Service<WindowSpace>();
        (width, height) = ((int)space.Pixels.X, (int)space.Pixels.Y);
        // A road goes the same way with and without pictures, so the window brings nothing but its painter and its letters.
        var (sound, keys) = (world.ExistingService<ISoundDevice>(), world.Service<Keyboard>().Source);
        window = new(world, "Veloria", GameWindow.LeastSize, visible: false);
        (world.Service<PointerEvents>().Source, world.Service<Keyboard>().Source) = (null, keys);
        if (sound != null) world.SetService(sound);
        space.Resize(width, height);
        RemoveOldPictures();
        overview = NewSheet(folder + "-sheet");
    }

    public void Add(string name)
    {
        var picture = Take();
        name = Numbered(name);
        picture.Save(Path.Combine(folder, name + ".png"));
        overview.Add(picture, name);
    }

    /// <summary>Takes a picture at each of the moments, as they are enumerated, and saves them on sheets of their own.</summary>
    public void AddSeries(string name, IEnumerable<string> moments)
    {
        var sheet = NewSheet(Path.Combine(folder, Numbered(name)));
        foreach (var moment in moments) sheet.Add(Take(), moment);
        sheet.Finish();
    }

    string Numbered(string name) => $"{++count:D2}-{name}";

    Picture Take() => new(width, height, [window.Painter.Photograph(width, height)]);

    ContactSheet NewSheet(string path) =>
        new(path, (float)ThumbnailWidth / width, Columns * ThumbnailWidth + Margin, Rows * (ThumbnailWidth * height / width + Margin));

    // Numbers shift when a road changes, and what an earlier run has left would pass for new.
    void RemoveOldPictures()
    {
        var directory = Directory.CreateDirectory(folder);
        foreach (var file in directory.GetFiles("??-*.png").Concat(directory.Parent!.GetFiles(directory.Name + "-sheet-*.png"))) file.Delete();
    }

    public void Dispose()
    {
        overview.Finish();
        window.Dispose();
    }
}
