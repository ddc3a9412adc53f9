using System.Numerics;

namespace Veloria.Client;

/// <summary>Gives the stretched sprite beside it a coloured shadow.</summary>
public sealed class UICreateBack : Component
{
    /// <summary>How far the sprite stands from its shadow.</summary>
    [FromLayout] Vector3 NearPos = new(-6, 8, -2);
    [FromLayout] int depth = -1;

    protected override void FirstFrame()
    {
        if (Get<UISlicedSprite>() is not { } sprite) return;
        var back = new SceneObject(Owner.Name + "b", Owner.Parent)
        {
            Layer = Owner.Layer, Position = Owner.Position - NearPos, Scale = Owner.Scale,
        };
        var shadow = back.Add<UISlicedSprite>();
        shadow.atlas = sprite.atlas;
        shadow.spriteName = sprite.spriteName;
        shadow.depth = depth;
        shadow.color = new(1, 0, 0, 128 / 255f);
    }
}
