using System.Numerics;

namespace Veloria.Client;

/// <summary>The chapters' pictures, shared by all tiers. Those far from the screen are switched off, so they are never loaded.</summary>
public sealed class ChapterLands : Component
{
    public UITexture[] lands = [];

    /// <summary>The burning lantern of each land, over the dark one that is in its picture.</summary>
    public UISprite[] lanterns = [];

    /// <summary>How far from the middle of the screen a land's middle can be while some of it shows.</summary>
    [FromLayout] Vector2 sight = new(1160, 640);

    int lit;

    public void Follow(Vector3 layer)
    {
        Owner.Position = layer with { Z = Owner.Position.Z };
        for (var index = 0; index < lands.Length; index++)
        {
            var land = lands[index].Owner;
            var away = Vector3.Abs(layer + land.Position);
            land.Active = away.X < sight.X && away.Y < sight.Y;
            lanterns[index].Owner.Active = land.Active && index < lit;
        }
    }

    public void Tint(Color color)
    {
        foreach (var land in lands) land.color = color;
        foreach (var lantern in lanterns) lantern.color = color;
    }

    /// <summary>Lights the lanterns of the first lands; the others stay dark.</summary>
    public void Light(int count)
    {
        lit = count;
        for (var index = 0; index < lanterns.Length; index++) lanterns[index].Owner.Active = lands[index].Owner.Active && index < lit;
    }
}
