using System.Numerics;

namespace Veloria.Client;

/// <summary>The look-alike of a bullet in a replay: it flies by itself and hits nothing, until a row removes it.</summary>
public sealed class VEffectObj : BulletFlight
{
    readonly BulletView view;
    readonly UnitView keeper;
    Vector3 place;

    /// <param name="fly">Has a first hit row.</param>
    /// <param name="caster">None if it has left the field.</param>
    /// <param name="keeper">Owns the effects that stay behind.</param>
    public VEffectObj(SceneObject carrier, in RecordEffectInfo row, FlyInfo fly, Lanes lanes, VActor? caster, UnitView keeper)
    {
        place = new(0, row.startPosY, row.startPosZ);
        this.keeper = keeper;
        m_VEffectID = row.tmpId;
        m_FlyInfo = fly;
        m_Left = row.effectDirection == 0;
        m_MyHeight = Global.earthHight;
        TakeHitRow(fly.getAtkCountInfo(0)!);
        view = new(carrier, this, caster?.VMine ?? m_Left, lanes, caster?.View, keeper);
        if ((Arc)row.isParabola is (Arc.BySpeed or Arc.ByTime) and var arc && CanFly(arc, m_AtkCountInfo)) Aim(arc, row.parabolaTarPos);
    }

    public int m_VEffectID { get; }

    public override Vector3 Position
    {
        get => place;
        set
        {
            place = value;
            view.Follow();
        }
    }

    protected override void ShowTilt(float degrees) => view.Tilt(degrees);

    public void UpdateFrameRate()
    {
        if (++m_AtkCountStartTime >= m_AtkCountInfo.mAtkDelayTime + m_AtkCountInfo.mAtkOverTime) StartNextCount();
    }

    /// <summary>An arc leaves its landing effects wherever it is when it is removed.</summary>
    public void VCreateDropEffect()
    {
        if (m_Parabola && keeper.Objects.Count < VFigure.MaxEffects) view.CreateDropEffect();
    }

    public void Destroy() => view.Remove();
}
