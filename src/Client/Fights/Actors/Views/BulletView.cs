using System.Numerics;

namespace Veloria.Client;

/// <summary>What is seen of a bullet: models that fly with it or stay where it started, and what it leaves where it lands.</summary>
/// <param name="carrier">The object that its owner moves.</param>
/// <param name="row">The bullet's row.</param>
/// <param name="left">It flies towards growing z.</param>
/// <param name="ground">The height of its caster's lane.</param>
/// <param name="caster">Owns the effects that stay behind.</param>
public sealed class BulletView(SceneObject carrier, FlyInfo row, bool left, float ground, UnitView caster)
{
    public void PlaceModels()
    {
        EffectCopies.Face(carrier, left);
        for (var i = 0; i < row.mFlyModelResList.Count; i++)
        {
            if (!EffectCopies.Find(row.mFlyModelResList[i], out var effect, out var asset)) continue;
            if (effect.mEffectAddPos == EffectAddPos.Effect_None) PutOnGround(asset, effect, effect.mBreak);
            if (effect.mEffectAddPos != EffectAddPos.Effect_Body) continue;
            // A carrier that faces right is both turned and mirrored, which leaves the direction of x as it is.
            var nearer = EffectCopies.Depth(effect, carrier.Position.X) - carrier.Position.X;
            EffectCopies.Make(asset, carrier, new(nearer, 0, 0)).Rotation = row.mRota;
        }
    }

    /// <summary>Tips the nose down by so many degrees, on an arc.</summary>
    public void Tilt(float degrees) => carrier.Rotation = carrier.Rotation with { X = degrees };

    public void CreateDropEffect()
    {
        for (var i = 0; i < row.mEffectInfoList.Count; i++)
            if (EffectCopies.Find(row.mEffectInfoList[i], out var effect, out var asset) && effect.mEffectAddPos == EffectAddPos.Effect_None)
                PutOnGround(asset, effect, breaks: false);
    }

    /// <summary>Takes the bullet out of the scene; its models are kept for the next one.</summary>
    public void Remove()
    {
        if (carrier.Alive)
            for (var i = carrier.Children.Count - 1; i >= 0; i--) EffectCopies.Remove(carrier.Children[i]);
        carrier.Destroy();
    }

    void PutOnGround(SceneObject asset, EffectInfo effect, bool breaks)
    {
        var at = new Vector3(EffectCopies.Depth(effect, carrier.Position.X), ground, carrier.Position.Z);
        var made = EffectCopies.Make(asset, caster.EffectHolder, at);
        EffectCopies.Face(made, left);
        caster.Objects.AddTimeAtkObj(new(made, effect.mEffectTime, breaks));
    }
}
