namespace Veloria.Engine;

/// <summary>One picture that stays, as large as its object makes it: shadows, shields, blocks of ice.</summary>
public sealed class SpriteMesh : EffectVisual
{
    /// <summary>Width at scale 1; the picture gives the height.</summary>
    public float width = 100;

    private protected override void Show(float seconds)
    {
        var sight = Sight.Of(Owner);
        var picture = Pictures[0];
        if (picture.Size.X <= 0) return;
        var ahead = sight.Forward * (width / 2 * sight.Scale.X);
        var up = sight.Up * (width / 2 * picture.Size.Y / picture.Size.X * sight.Scale.Y);
        var (centre, shade) = (sight.Origin + sight.Nearer * nearer, tint.Packed);
        Quads.Add(new(centre - ahead + up, picture.From, shade), new(centre + ahead + up, new(picture.To.X, picture.From.Y), shade),
            new(centre + ahead - up, picture.To, shade), new(centre - ahead - up, new(picture.From.X, picture.To.Y), shade));
    }
}
