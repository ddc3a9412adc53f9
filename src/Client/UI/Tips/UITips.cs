using System.Numerics;

namespace Veloria.Client;

/// <summary>Lays out the lists in a box and makes its background as large as what it holds.</summary>
public sealed class UITips : Component, IArranges
{
    public enum TipsType
    {
        T_Sprite = 1,

        /// <summary>The background is two sprites, one above the other.</summary>
        T_TwoSprGameObject,
    }

    public enum SelfAdaptionType { OnlyWidth, OnlyHeight, WidthAndHeight }

    /// <summary>What is measured. The background stands beside it.</summary>
    public SceneObject root = null!;
    public SceneObject? bgspr;

    /// <summary>Room around the content, both sides together.</summary>
    [FromLayout] int paddingx = 10, paddingy = 5;
    [FromLayout] TipsType mTipsType = TipsType.T_Sprite;
    public SelfAdaptionType selfAdaptionType = SelfAdaptionType.WidthAndHeight;
    [Fresh] public bool repositionNow;

    protected override void AfterFrame()
    {
        if (!repositionNow) return;
        repositionNow = false;
        Reposition();
    }

    public void Reposition()
    {
        foreach (var grid in root.AllBelow<UIGrid>()) grid.Reposition();
        foreach (var table in root.AllBelow<UITable>()) table.Reposition();
        AutoScale(Bounds.OfWidgets(root));
    }

    public void AutoScale(Bounds bounds)
    {
        if (bgspr == null) return;
        Vector2 centre = new(bounds.Centre.X, bounds.Centre.Y), size = new(bounds.Size.X + paddingx, bounds.Size.Y + paddingy);
        if (selfAdaptionType == SelfAdaptionType.OnlyHeight) (centre.X, size.X) = (bgspr.Position.X, bgspr.Scale.X);
        if (selfAdaptionType == SelfAdaptionType.OnlyWidth) (centre.Y, size.Y) = (bgspr.Position.Y, bgspr.Scale.Y);
        if (mTipsType == TipsType.T_TwoSprGameObject) Place(bgspr, centre, size with { Y = size.Y / 2 });
        else if (bgspr.GetBelow<UISprite>() is { } sprite) Place(sprite.Owner, centre, size);
    }

    static void Place(SceneObject background, Vector2 centre, Vector2 size)
    {
        background.Position = new(centre, background.Position.Z);
        background.Scale = new(size, 1);
    }
}
