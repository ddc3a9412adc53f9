using System.Numerics;

namespace Veloria.Client;

/// <summary>The chapters' pictures, shared by all tiers. Those far from the screen are switched off, so they are never loaded.</summary>
public sealed class ChapterLands : Component
{
    /// <summary>The height of the window space at 16:9.</summary>
    const float WideHeight = 640;

    public UITexture[] lands = [];

    /// <summary>The burning lantern of each land, over the dark one that is in its picture.</summary>
    public UISprite[] lanterns = [];

    /// <summary>How far from the middle of the screen a land's middle can be while some of it shows.</summary>
    [FromLayout] Vector2 sight = new(1160, 640);

    /// <summary>
    /// Screens higher than 16:9 would show half of the lands above and below the middle one. There a land fades at the first of
    /// these distances, and is gone at the second.
    /// </summary>
    [FromLayout] Vector2 fading = new(425, 468);

    readonly List<(int Land, SceneObject Contents)> contents = [];
    int lit;

    /// <summary>Has something shown and hidden with a land.</summary>
    public void Place(int land, SceneObject placed) => contents.Add((land, placed));

    public void Follow(Vector3 layer)
    {
        Owner.Position = layer with { Z = Owner.Position.Z };
        for (var index = 0; index < lands.Length; index++)
        {
            var land = lands[index].Owner;
            var away = Vector3.Abs(layer + land.Position);
            var alpha = Global.UIscreenHeight > WideHeight ? Math.Clamp((fading.Y - away.Y) / (fading.Y - fading.X), 0, 1) : 1;
            lands[index].alpha = lanterns[index].alpha = alpha;
            land.Active = away.X < sight.X && away.Y < sight.Y && alpha > 0;
            lanterns[index].Owner.Active = land.Active && index < lit;
        }
        foreach (var (land, placed) in contents) placed.Active = lands[land].alpha > 0;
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
