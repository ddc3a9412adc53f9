namespace Veloria.Client;

/// <summary>The place of a shop: its scenery, its booth and the keeper behind the counter.</summary>
public sealed class ShopStall : Component
{
    [LayoutRecord]
    public sealed class Look
    {
        public ShopType shop;

        /// <summary>The keeper's row in the table of roles.</summary>
        public int role;
        public string picture = "";
    }

    [FromLayout] List<Look> looks = [];
    [FromLayout] UITexture scenery = null!;
    public SceneObject booth = null!;
    [FromLayout] UISprite awning = null!, emblem = null!;
    [FromLayout] ShowModel keeper = null!;
    [FromLayout] TweenPosition girlTweenPosition = null!;

    public void Show(ShopType shop)
    {
        if (looks.Find(look => look.shop == shop) is not { } shown) return;
        booth.Active = true;
        scenery.mainTexture = AssetStore.Find<Texture>("Pictures/" + shown.picture);
        awning.spriteName = "awning_" + Digits((int)shop);
        emblem.spriteName = ShopTable.Instance.GetShopById((int)shop)?.mIco ?? "home_market";
        keeper.AddShowModel(shown.role, "RoleUI/", 0);
        girlTweenPosition.Replay();
    }
}
