namespace Veloria.Client;

/// <summary>A hero in the list of the formation window.</summary>
public sealed class DungeonReadyRoleItem : Component
{
    [FromLayout] RoleHeadBase head = null!;
    [FromLayout] UILabel heroName = null!;
    [FromLayout] UISprite rowBadge = null!;

    /// <summary>The overlay of a hero who is taken, and the mark on it that says by whom.</summary>
    [FromLayout] SceneObject mSelGroup = null!;
    [FromLayout] UISprite mSelSpr = null!;
    public WoundedHero wounds = null!;

    public void SetInfo(PBBaseHeroInfo hero)
    {
        head.SetHead(hero);
        if (RoleTable.Instance.getRoleData(hero.hid) is not { } role) return;
        heroName.text = role.mName;
        rowBadge.SetRow(role.mHeroType);
    }

    public void ShowSelBack(bool flag) => mSelGroup.Active = flag;

    public void SetSelSpr(string sprName) => mSelSpr.spriteName = sprName;
}
