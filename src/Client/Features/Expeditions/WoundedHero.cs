namespace Veloria.Client;

/// <summary>A hero's head over the life that is left, where wounds last from fight to fight.</summary>
public sealed class WoundedHero : Component
{
    [FromLayout] RoleHeadBase head = null!;
    [FromLayout] UIFilledSprite life = null!;
    [FromLayout] SceneObject dead = null!;

    /// <param name="wounds">Null for who hasn't fought: the head stands alone.</param>
    public void ShowWounds(HeroInfo? wounds)
    {
        Owner.Active = wounds != null;
        if (wounds != null) ShowLife(wounds.hp, wounds.max_hp);
    }

    /// <summary>After the head has been filled.</summary>
    public void ShowLife(long left, long full)
    {
        if (dead.Active = left < 1) head.SetIconGray();
        life.fillAmount = Math.Clamp((float)left / Math.Max(1, full), 0, 1);
    }
}
