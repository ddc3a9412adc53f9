namespace Veloria.Client;

/// <summary>The cut-in with which the steered hero announces a skill.</summary>
public sealed class FightFace : Component
{
    public UISprite bust = null!;
    public UILabel heroName = null!;

    public void Show(RoleData hero)
    {
        bust.SetLargeHead(hero.mHeadID);
        heroName.text = hero.mName;
    }
}
