namespace Veloria.Engine;

/// <summary>One picture that stays, as large as its object makes it: shadows, shields, blocks of ice.</summary>
public sealed class SpriteMesh : EffectVisual
{
    /// <summary>Width at scale 1; the picture gives the height.</summary>
    public float width = 100;

    private protected override void Show(float seconds)
    {
        var basis = ViewBasis.Of(Owner);
        var picture = Pictures[0];
        if (picture.Size.X <= 0) return;
        var ahead = basis.Forward * (width / 2 * basis.Scale.X);
        var up = basis.Up * (width / 2 * picture.Size.Y / picture.Size.X * basis.Scale.Y);
        var centre = basis.Origin + basis.Nearer * nearer;
        var shade = tint.Packed;
        Quads.Add(new(centre - ahead + up, picture.From, shade), new(centre + ahead + up, new(picture.To.X, picture.From.Y), shade),
            new(centre + ahead - up, picture.To, shade), new(centre - ahead - up, new(picture.From.X, picture.To.Y), shade));
    }
}
