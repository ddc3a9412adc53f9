namespace Veloria.Client;

/// <summary>The small life bar over an ordinary enemy. It shows for a while after each hit.</summary>
public sealed class EnemyHpBar : Component
{
    /// <summary>Steps in full sight, and steps of fading.</summary>
    const int StartChangeTime = 40, HitOverTime = 10, Gone = StartChangeTime + HitOverTime;

    public Widget HpBar = null!;
    [FromLayout] Widget HpBarBack = null!;

    /// <summary>Its width is the fill.</summary>
    [FromLayout] SceneObject BarObj = null!;

    int hitTime = Gone;

    protected override void FirstFrame() => Fade();

    public void SetHp(float fill)
    {
        BarObj.Scale = BarObj.Scale with { X = Math.Clamp(fill, 0, 1) };
        hitTime = fill > 0 ? 0 : Gone;
        Fade();
    }

    public void SetColor(float alpha) => HpBar.alpha = HpBarBack.alpha = alpha;

    protected override void FixedStep()
    {
        if (hitTime == Gone) return;
        hitTime++;
        Fade();
    }

    void Fade() => SetColor(MathF.Min(1, (Gone - hitTime) / (float)HitOverTime));
}
