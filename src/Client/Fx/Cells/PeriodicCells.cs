/*
 * Changes the look of an object once per period through Redraw. PeriodicCell takes the renderer's
 * own material in FirstFrame and lays a CellSheet over it; its Redraw then shows a random cell and
 * calls Repose for whatever else a subclass varies. Subclasses pick the renderer and the extra
 * columns and rows, while two scripts without a picture override Redraw directly.
 */
using System.Numerics;

namespace Veloria.Client;

/// <summary>Shows another random cell of the picture <see cref="TexName"/> in every period.</summary>
public abstract class PeriodicCell(int extraColumns, int extraRows) : PeriodicScript
{
    public int UCount = 1, VCount = 1;
    [FromLayout] string TexName = Material.Main;

    CellSheet sheet;

    protected Material? mater { get; private set; }

    protected virtual Visual? Renderer => Get<Visual>();

    /// <summary>What else changes with the cell.</summary>
    protected virtual void Repose() { }

    /// <summary>
    /// An override must call this first, or mater and sheet stay unset and Redraw does nothing.
    /// </summary>
    protected override void FirstFrame()
    {
        mater = Renderer?.OwnMaterial;
        if (mater != null) sheet = new(mater, UCount, VCount, TexName);
    }

    protected sealed override void Redraw()
    {
        if (mater == null) return;
        // An extra row makes the first one twice as likely: with VCount 4, rows 0 to 4 are drawn,
        // and row 4 looks like row 0.
        sheet.ShowAny(Chance, extraColumns, extraRows);
        Repose();
    }
}

public sealed class random_words() : PeriodicCell(0, 0);
public sealed class random_words_normal() : PeriodicCell(0, 1);

public sealed class random_words_normal_linerender() : PeriodicCell(0, 1)
{
    /// <summary>
    /// The line is preferred; the particle system is used only where there is none.
    /// </summary>
    protected override Visual? Renderer => (Visual?)Get<LineRenderer>() ?? Get<ParticleSystem>();
}

public sealed class random_words_normal_trail() : PeriodicCell(0, 1)
{
    protected override Visual? Renderer => Get<TrailRenderer>();
}

/// <summary>Also jumps about.</summary>
public sealed class random_words_2() : PeriodicCell(1, 1)
{
    [FromLayout] int Xlength, Ylength, Zlength;

    protected override void Repose() => Owner.Position = new(Chance.Range(0, Xlength), Chance.Range(0, Ylength), Chance.Range(0, Zlength));
}

/// <summary>Also changes its size.</summary>
public sealed class xiaoquan_1() : PeriodicCell(1, 1)
{
    [FromLayout] float sizeMin = 1, sizeMax = 1, Xsize = 2, Ysize = 1, Zsize = 1;

    /// <summary>
    /// One factor for all three axes keeps the proportions, 2 to 1 to 1 by default.
    /// </summary>
    protected override void Repose() => Owner.Scale = new Vector3(Xsize, Ysize, Zsize) * Chance.Range(sizeMin, sizeMax);
}

/// <summary>Takes another angle about z in every period.</summary>
public sealed class xiaoquan_2 : PeriodicScript
{
    [FromLayout] int XAngle, YAngle, ZAngle, AngleFrom, AngleTo;

    protected override void Redraw() => Owner.Rotation = new(XAngle, YAngle, ZAngle + Chance.Range(AngleFrom, AngleTo));
}

/// <summary>Takes another size along x in every period.</summary>
public sealed class xiaoquan_3 : PeriodicScript
{
    [FromLayout] float Xsize = 1, Ysize = 1, Zsize = 1, sizeFrom = 1, sizeTo = 1;

    /// <summary>
    /// The draw is added to Xsize, not multiplied: 1 and a draw of 0.5 give 1.5.
    /// </summary>
    protected override void Redraw() => Owner.Scale = new(Xsize + Chance.Range(sizeFrom, sizeTo), Ysize, Zsize);
}
