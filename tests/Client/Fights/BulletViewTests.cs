using System.Numerics;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Client.Fights;

public sealed class BulletViewTests : ViewTest
{
    const float From = 700, To = 1400, CasterLane = 60, TargetLane = -60;

    sealed class Shot : BulletFlight
    {
        public BulletView? View;

        public override Vector3 Position
        {
            get;
            set
            {
                field = value;
                View?.Follow();
            }
        }

        public Shot(bool flies, float z)
        {
            m_FlyInfo = FlyInfoTable.Instance.mData.Values.First(row =>
                row.mAtkTargetType == Bullet.AtOpponents && row.getAtkCountInfo(0) is { mAtkWidth: > 100 } hit && hit.mAtkMoveSpeed > 0 == flies);
            TakeHitRow(m_FlyInfo.getAtkCountInfo(0)!);
            Position = new(0, 0, z);
        }
    }

    [Theory]
    [InlineData(true, From, CasterLane)]
    [InlineData(true, To, TargetLane)]
    [InlineData(false, From, CasterLane)]
    [InlineData(false, To, TargetLane)] // lightning out of the sky
    [InlineData(false, To + 90, TargetLane)] // which reaches back to whoever stands before it
    public void A_bullet_begins_on_the_lane_of_whoever_is_there(bool flies, float z, float lane) =>
        Assert.Equal(lane, Fire(flies, z).Carrier.Position.Y, 0.01);

    [Fact]
    public void A_flying_bullet_goes_over_to_the_lane_of_its_target()
    {
        var (shot, carrier) = Fire(flies: true, From);
        var heights = new List<float>();
        for (var z = From; z <= To; z += 10)
        {
            shot.Position = new(0, 0, z);
            heights.Add(carrier.Position.Y);
        }
        Assert.Equal(heights.OrderDescending(), heights);
        Assert.InRange(heights[heights.Count / 2], TargetLane / 2, CasterLane / 2);
        Assert.Equal(TargetLane, heights[^1], 3f);
    }

    [Fact]
    public void A_bullet_stays_on_the_field_while_its_caster_shows_off_a_skill() =>
        Assert.Equal(Lanes.DepthOf(CasterLane), Fire(flies: true, From, casterShowsSkill: true).Carrier.Position.X);

    (Shot Shot, SceneObject Carrier) Fire(bool flies, float z, bool casterShowsSkill = false)
    {
        var (caster, target) = (Unit(Wren, left: true), Unit(Slime));
        (caster.Place, target.Place) = (new(0, -100, From), new(0, -100, To));
        caster.StandOn(CasterLane);
        target.StandOn(TargetLane);
        if (casterShowsSkill) caster.Stage.Enter(null, 0);
        var lanes = new Lanes();
        lanes.Add(caster);
        lanes.Add(target);
        var shot = new Shot(flies, z);
        var carrier = new SceneObject("Bullet");
        shot.View = new(carrier, shot, mine: true, lanes, caster, caster);
        return (shot, carrier);
    }
}
