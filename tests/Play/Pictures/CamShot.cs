using Veloria.Engine;

namespace Veloria.Play;

/// <summary>Takes a square picture of each model below its object in a set pose, with the magenta background cut out.</summary>
sealed class CamShot : Component
{
    public const int ScreenWidth = 1024, ScreenHeight = 768;
    public const float SecondsPerModel = 5;

    const float PoseSeconds = 1, ShownSeconds = 4;

    /// <summary>Starts a run.</summary>
    public bool bShot;

    /// <summary>The side of the square in pixels, and its lower left corner on the screen.</summary>
    public int width = 256, posx = 352, posy = 320;
    public string act = "bruise01";

    readonly List<SceneObject> objs = [];
    string? due;

    /// <summary>The pictures go to Resources/RolePNG below this folder.</summary>
    public required string DataFolder { get; init; }

    /// <summary>Draws the screen: red, green, blue, opacity, top row first.</summary>
    public required Func<byte[]> ReadScreen { get; init; }

    public List<string> Written { get; } = [];

    /// <summary>To be called after each frame.</summary>
    public void AfterRender()
    {
        if (due != null)
            Written.Add(new Picture(width, width, [CutOut(ReadScreen())]).Save(Path.Combine(DataFolder, "Resources/RolePNG", due + ".png")));
        due = null;
        if (!bShot) return;
        bShot = false;
        objs.Clear();
        objs.AddRange(Owner.Children);
        foreach (var (index, model) in objs.Index())
        {
            model.Active = false;
            Schedule(() => Shoot(model), index * SecondsPerModel);
        }
    }

    void Shoot(SceneObject model)
    {
        model.Active = true;
        model.GetBelow<Animation>()?.Play(act);
        Schedule(() => due = model.Name, PoseSeconds);
        Schedule(() => model.Active = false, ShownSeconds);
    }

    byte[] CutOut(byte[] screen)
    {
        var square = new byte[width * width * 4];
        var top = ScreenHeight - posy - width;
        for (var i = 0; i < width * width; i++)
        {
            var pixel = screen.AsSpan(((top + i / width) * ScreenWidth + posx + i % width) * 4, 3);
            if (pixel is [255, 0, 255]) continue;
            pixel.CopyTo(square.AsSpan(i * 4));
            square[i * 4 + 3] = 255;
        }
        return square;
    }
}
