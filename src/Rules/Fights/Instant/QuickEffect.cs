using System.Numerics;

namespace Veloria.Rules;

/// <summary>A bullet of an instant fight. It flies within its step, and an arc that has landed strikes no more.</summary>
public sealed class QuickEffect : Bullet
{
    public override Vector3 Position { get; set; }

    public override void UpdateFrameRate()
    {
        Fly(FightRules.UpdataTime);
        if (!removed) base.UpdateFrameRate();
    }
}
