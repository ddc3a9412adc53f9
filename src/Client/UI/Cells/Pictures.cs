namespace Veloria.Client;

/// <summary>Pictures that tables name, for the sprites of cells.</summary>
public static class Pictures
{
    /// <summary>The small picture of a head. Unknown ones show that of head 100.</summary>
    /// <param name="kind">"Clip" for the round ones of players.</param>
    public static void SetHead(this UISprite sprite, int icon, string kind = "")
    {
        if (HeadTable.Instance.GetHeadIconById(icon) is { } head) sprite.SetPicture(kind + head.sAtlas, $"S-{head.mId}");
    }

    /// <summary>A picture of one of the shared atlases.</summary>
    public static void SetPicture(this UISprite sprite, string atlas, string picture)
    {
        sprite.atlas = UIManager.Instance.AtlasDic.GetValueOrDefault(atlas);
        sprite.spriteName = picture;
    }

    /// <summary>The badge with a quality's letter, in its own size.</summary>
    public static void SetQuality(this UISprite badge, string letter)
    {
        badge.spriteName = "step_lvl_" + letter;
        badge.MakePixelPerfect();
    }
}
