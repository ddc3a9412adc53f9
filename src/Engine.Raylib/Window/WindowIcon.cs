using System.Buffers.Binary;
using Raylib_cs;

namespace Veloria.Engine.Raylib;

/// <summary>Gives the window the pictures of an icon file (.ico), whose entries are PNGs.</summary>
static unsafe class WindowIcon
{
    const int HeaderLength = 6, EntryLength = 16;

    public static void Set(ReadOnlySpan<byte> file)
    {
        // On macOS only programs have icons.
        if (OperatingSystem.IsMacOS()) return;
        var images = new Image[BinaryPrimitives.ReadInt16LittleEndian(file[4..])];
        for (var i = 0; i < images.Length; i++)
        {
            var entry = file[(HeaderLength + i * EntryLength)..];
            var length = BinaryPrimitives.ReadInt32LittleEndian(entry[8..]);
            var place = BinaryPrimitives.ReadInt32LittleEndian(entry[12..]);
            images[i] = Rl.LoadImageFromMemory(".png", file.Slice(place, length).ToArray());
        }
        fixed (Image* all = images) Rl.SetWindowIcons(all, images.Length);
        foreach (var image in images) Rl.UnloadImage(image);
    }
}
