namespace Veloria.Content;

/// <summary>Puts rectangles side by side on one sheet, tallest first, each as low as it can lie.</summary>
sealed class Packer
{
    readonly record struct Step(int X, int Y, int Width);

    readonly List<Step> skyline;
    readonly int width;

    Packer(int width)
    {
        this.width = width;
        skyline = [new(0, 0, width)];
    }

    /// <summary>Finds places for all sizes on a sheet that is roughly square; its sides are multiples of four.</summary>
    public static (int X, int Y)[] Pack(IReadOnlyList<(int Width, int Height)> sizes, out int width, out int height)
    {
        var area = sizes.Sum(size => (double)size.Width * size.Height);
        width = (Math.Max((int)Math.Sqrt(area * 1.04), sizes.Max(size => size.Width)) + 3) / 4 * 4;
        var packer = new Packer(width);
        var places = new (int X, int Y)[sizes.Count];
        height = 4;
        foreach (var i in Enumerable.Range(0, sizes.Count).OrderByDescending(i => sizes[i].Height).ThenByDescending(i => sizes[i].Width))
        {
            places[i] = packer.Place(sizes[i].Width, sizes[i].Height);
            height = Math.Max(height, places[i].Y + sizes[i].Height);
        }
        height = (height + 3) / 4 * 4;
        return places;
    }

    (int X, int Y) Place(int w, int h)
    {
        var best = (Index: -1, Y: int.MaxValue, Waste: int.MaxValue);
        for (var i = 0; i < skyline.Count; i++)
        {
            if (skyline[i].X + w > width) break;
            int y = 0, left = w;
            for (var j = i; left > 0; left -= skyline[j++].Width) y = Math.Max(y, skyline[j].Y);
            var waste = y - skyline[i].Y;
            if (y < best.Y || (y == best.Y && waste < best.Waste)) best = (i, y, waste);
        }

        var x = skyline[best.Index].X;
        var end = x + w;
        while (best.Index < skyline.Count && skyline[best.Index].X < end)
        {
            var step = skyline[best.Index];
            skyline.RemoveAt(best.Index);
            if (step.X + step.Width > end) skyline.Insert(best.Index, new(end, step.Y, step.X + step.Width - end));
            if (step.X + step.Width >= end) break;
        }
        skyline.Insert(best.Index, new(x, best.Y + h, w));
        return (x, best.Y);
    }
}
