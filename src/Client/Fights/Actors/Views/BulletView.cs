using System.Numerics;

namespace Veloria.Client;

/// <summary>
/// What is seen of a bullet: models that fly with it or stay where it started, and what it leaves where it lands. It leaves its
/// caster's lane for the lane of whom it flies towards.
/// </summary>
public sealed class BulletView
{
    /// <summary>A bullet changes lanes over this distance at least, so that it doesn't jump when its target moves.</summary>
    const float ShortestChange = 60;

    const float DepthWithoutCaster = 6000;

    readonly SceneObject carrier;
    readonly BulletFlight bullet;
    readonly Lanes lanes;
    readonly UnitView keeper;
    readonly bool atLeft;

    /// <summary>The caster's, from which the bullet's own height counts.</summary>
    readonly float ground;
    readonly float depth;

    float lane, z;

    /// <param name="carrier">Carries the models.</param>
    /// <param name="bullet">Where the rules or a recording have it. It is about to set off.</param>
    /// <param name="mine">It belongs to the player's side.</param>
    /// <param name="lanes">All who stand on the field.</param>
    /// <param name="caster">None if it has left the field.</param>
    /// <param name="keeper">Owns the effects that stay behind.</param>
    public BulletView(SceneObject carrier, BulletFlight bullet, bool mine, Lanes lanes, UnitView? caster, UnitView keeper)
    {
        (this.carrier, this.bullet, this.lanes, this.keeper) = (carrier, bullet, lanes, keeper);
        atLeft = mine == (bullet.m_FlyInfo.mAtkTargetType != Bullet.AtOpponents);
        z = bullet.Position.Z;
        ground = caster?.Ground ?? 0;
        // What doesn't fly strikes whoever is in its reach, and is seen there.
        var reach = Flies ? 0 : bullet.m_AtkCountInfo.mAtkWidth / 2;
        var start = Target() is { } target && Away(target) <= reach ? target : caster;
        lane = start?.Lane ?? 0;
        // Not the unit's own depth: it may be before the mask just now, to show off a skill.
        depth = start == null ? DepthWithoutCaster : Lanes.DepthOf(start.Lane);
        Follow();
        PlaceModels();
    }

    FlyInfo Row => bullet.m_FlyInfo;

    /// <summary>How much higher than by the rules it is drawn.</summary>
    float Raised => lane - ground;

    /// <summary>To be called whenever the bullet has moved.</summary>
    public void Follow()
    {
        var place = bullet.Position;
        var way = Math.Abs(place.Z - z);
        z = place.Z;
        if (way > 0 && Target() is { } target) lane += (target.Lane - lane) * MathF.Min(1, way / MathF.Max(Away(target), ShortestChange));
        carrier.Position = new(depth, place.Y + Raised, place.Z);
    }

    bool Flies => bullet.m_AtkCountInfo.mAtkMoveSpeed != 0;

    UnitView? Target() =>
        bullet.m_Parabola ? lanes.Nearest(atLeft, bullet.mParabolaTarPos, 0) : lanes.Nearest(atLeft, z, !Flies ? 0 : bullet.m_Left ? 1 : -1);

    /// <summary>How far it is from the bullet to a unit's body.</summary>
    float Away(UnitView unit) => MathF.Max(0, Math.Abs(unit.Place.Z - z) - unit.HalfWidth);

    void PlaceModels()
    {
        EffectCopies.Face(carrier, bullet.m_Left);
        for (var i = 0; i < Row.mFlyModelResList.Count; i++)
        {
            if (!EffectCopies.Find(Row.mFlyModelResList[i], out var effect, out var asset)) continue;
            if (effect.mEffectAddPos == EffectAddPos.Effect_None) PutOnGround(asset, effect, effect.mBreak);
            if (effect.mEffectAddPos != EffectAddPos.Effect_Body) continue;
            // A carrier that faces right is both turned and mirrored, which leaves the direction of x as it is.
            var nearer = EffectCopies.Depth(effect, depth) - depth;
            EffectCopies.Make(asset, carrier, new(nearer, 0, 0)).Rotation = Row.mRota;
        }
    }

    /// <summary>Tips the nose down by so many degrees, on an arc.</summary>
    public void Tilt(float degrees) => carrier.Rotation = carrier.Rotation with { X = degrees };

    public void CreateDropEffect()
    {
        for (var i = 0; i < Row.mEffectInfoList.Count; i++)
            if (EffectCopies.Find(Row.mEffectInfoList[i], out var effect, out var asset) && effect.mEffectAddPos == EffectAddPos.Effect_None)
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
        var at = new Vector3(EffectCopies.Depth(effect, depth), bullet.m_MyHeight + Raised, z);
        var made = EffectCopies.Make(asset, keeper.EffectHolder, at);
        EffectCopies.Face(made, bullet.m_Left);
        keeper.Objects.AddTimeAtkObj(new(made, effect.mEffectTime, breaks));
    }
}
