namespace Veloria.Engine;

/// <summary>On a camera's object: changes the whole picture of that camera before the next one draws over it.</summary>
public abstract class ScreenPass : Component
{
    /// <summary>Must fill the destination from the source.</summary>
    public abstract void Render(IImagePainter painter, Texture source, Texture destination);
}

/// <summary>Draws whole pictures into others. A service of the world while there is something to draw with.</summary>
public interface IImagePainter
{
    /// <summary>Whether there is a program of this name.</summary>
    bool Supports(string shader);

    /// <summary>A smooth picture for passing use, to be given back with <see cref="Release"/>.</summary>
    Texture Take(int width, int height);
    void Release(Texture picture);

    void Copy(Texture source, Texture destination);

    /// <summary>Draws the source into the destination with one of the passes of a material's program.</summary>
    void Draw(Texture source, Texture destination, Material material, int pass);

    /// <summary>What the scene looks like now: red, green, blue, opacity, top row first.</summary>
    (byte[] Pixels, int Width, int Height) ReadScreen();
}
