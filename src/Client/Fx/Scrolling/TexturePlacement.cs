using System.Numerics;

namespace Veloria.Client;

/// <summary>Copies a placement vector that clips move into a private copy of the material.</summary>
public sealed class MapUVChange : FxScript
{
    [FromLayout] Vector4 UVChange;

    Material? mMoveMate;

    protected override void FirstFrame()
    {
        mMoveMate = CopyMaterial(Owner.GetBelow<Visual>());
        if (mMoveMate != null) UVChange = mMoveMate.TexTrans;
    }

    protected override void AfterFrame() => mMoveMate?.TexTrans = UVChange;
}

/// <summary>Scrolls the picture of a texture widget up or down.</summary>
public sealed class ChangeUIUV : FxScript
{
    public UITexture? tex;

    /// <summary>Repeats a second, before the direction.</summary>
    [FromLayout] float speed = -1;
    [FromLayout] bool isPlay = true;
    public float delay;
    float playTime;

    /// <summary>1 forward, -1 backward, 0 still.</summary>
    [FromLayout] int direction;

    /// <summary>Goes on from the offset reached, after the delay.</summary>
    public void Play(bool forward)
    {
        playTime = 0;
        isPlay = true;
        direction = forward ? 1 : -1;
    }

    public void Stop() => isPlay = false;

    // A texture widget's material is its own already.
    protected override void Frame()
    {
        if (!isPlay || tex?.material is not { } mate || (playTime += Time.Delta) <= delay) return;
        var offect = mate.TexTrans;
        mate.TexTrans = offect with { W = (offect.W + Time.Delta * speed * direction) % 1 };
    }
}

/// <summary>Writes tiling and offset into the placement vector of the shared material, for everything that shows it.</summary>
public sealed class CopyUVToV4 : FxScript
{
    protected override void FirstFrame()
    {
        if (Get<Visual>()?.CommonMaterial is { } shared) shared.TexTrans = shared.GetTiling(Material.Main);
    }
}

/// <summary>Sizes a floor of side 1 so that each repeat of its texture is 100 units wide.</summary>
public sealed class SetMesh : FxScript
{
    const float UnitsPerRepeat = 100;

    public bool bCheck;

    protected override void Frame()
    {
        if (!bCheck) return;
        bCheck = false;
        if (Get<Visual>()?.CommonMaterial?.GetRepeats(Material.Main) * UnitsPerRepeat is { } size)
            Owner.Scale = new(MathF.Round(size.X), 1, MathF.Round(size.Y));
    }
}
