using System.Numerics;

namespace Veloria.Client;

/// <summary>Brings a figure before the mask that darkens the fight during a skill show, and back to its depth.</summary>
public sealed class SkillStage(SceneObject figure)
{
    const float Depth = 7000;

    SceneObject? mShowSkillEffect;
    int BaseX;

    /// <summary>The effect goes with the figure, <paramref name="above"/> its feet.</summary>
    public void Enter(SceneObject? effect, float above)
    {
        Leave();
        effect ??= new("ShowSkill");
        BaseX = (int)figure.Position.X;
        figure.Position = figure.Position with { X = Depth };
        effect.WorldPosition = figure.Position + new Vector3(0, above, 0);
        effect.SetParent(figure, keepWorld: true);
        mShowSkillEffect = effect;
    }

    public void Leave()
    {
        if (mShowSkillEffect == null) return;
        figure.Position = figure.Position with { X = BaseX };
        EffectCopies.Remove(mShowSkillEffect);
        mShowSkillEffect = null;
    }
}
