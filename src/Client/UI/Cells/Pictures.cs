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

    /// <summary>The large picture of a head, in its own size: a bust or, as kind "Clip", a round head.</summary>
    public static void SetLargeHead(this UISprite sprite, int icon, string kind = "")
    {
        if (HeadTable.Instance.GetHeadIconById(icon) is { } head) sprite.SetPicture(kind + head.lAtlas, $"L-{head.mId}");
        sprite.MakePixelPerfect();
    }

    /// <summary>The round head of the hero whom a costume fits; without a costume it is hidden.</summary>
    public static void ShowWearer(this UISprite sprite, FashionInfo? costume)
    {
        sprite.Owner.Active = costume != null;
        if (costume != null) sprite.SetHead(RoleTable.Instance.getRoleData(costume.heroId)?.mHeadID ?? 0, "Clip");
    }

    /// <summary>A player's portrait: the round head and the frame around it, both in their own sizes.</summary>
    public static void SetPortrait(UISprite head, UISprite frame, int icon, int frameId)
    {
        head.SetHead(icon, "Clip");
        head.MakePixelPerfect();
        frame.spriteName = $"head_frame_{frameId}";
        frame.MakePixelPerfect();
    }

    /// <summary>A picture of one of the shared atlases.</summary>
    public static void SetPicture(this UISprite sprite, string atlas, string picture)
    {
        sprite.atlas = UIManager.Instance.AtlasDic.GetValueOrDefault(atlas);
        sprite.spriteName = picture;
    }

    /// <summary>The sign of a currency, in the size that the sprite has. What is no currency leaves it as it is.</summary>
    public static void SetMoney(this UISprite sprite, mMoneyType money)
    {
        if (SignOf(money) is { } sign) sprite.SetPicture("UIAtlas", sign);
    }

    /// <summary>Shows what a cost is paid in, at the size that the sprite has in its layout.</summary>
    public static void SetCost(this UISprite sprite, Cost cost)
    {
        var size = sprite.Owner.Scale;
        if (cost.Money is { } money) sprite.SetMoney(money);
        else if (ItemInfoTable.Instance.getItemData(cost.Item) is { } item) sprite.SetPicture(item.mItemAltas, Digits(item.mItemIcon));
        sprite.Owner.Scale = size;
    }

    public static string? SignOf(mMoneyType money) => money switch
    {
        mMoneyType.MONEY_GOLD => "DW-qian",
        mMoneyType.MONEY_DIAMOND => "DW-zuanshi",
        mMoneyType.MONEY_PVP => "DW-pvp",
        mMoneyType.MONEY_BOSS => "DW-boss",
        mMoneyType.MONEY_GRIMHOLD => "DW-ORV",
        mMoneyType.MONEY_GUILD => "DW-guild",
        mMoneyType.MONEY_SOUL_STONE => "DW-sprit",
        mMoneyType.MONEY_TOWER => "DW-tower",
        mMoneyType.MONEY_COMBAT_SERVER => "DW-cos",
        mMoneyType.MONEY_FASHION => "DW-fashion",
        mMoneyType.MONEY_PET => "DW-pet",
        _ => null,
    };

    /// <summary>The badge with a quality's letter, in its own size.</summary>
    public static void SetQuality(this UISprite badge, string letter)
    {
        badge.spriteName = "step_lvl_" + letter;
        badge.MakePixelPerfect();
    }

    public static void SetQuality(this UISprite badge, RoleData role) => badge.SetQuality(RoleQuality.GetQualityName(role.mQualityID));

    /// <summary>The badge of the front, middle or back row; any other hero type leaves it as it is.</summary>
    public static void SetRow(this UISprite badge, int heroType)
    {
        if (heroType is >= 1 and <= 3) badge.spriteName = $"BZ-{heroType}";
    }
}
