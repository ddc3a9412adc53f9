using System.Numerics;
using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests.Client.Fights;

public sealed class DamageNumberTests : ViewTest
{
    [Theory]
    [InlineData(-40, 1, true, true, "AddFont", "+40")]
    [InlineData(0, 0, false, true, "MissFont", "Miss")]
    [InlineData(0, 1, false, false, "NoDamFont", "Immune")]
    [InlineData(7, 2, true, false, "BlockFont", "Block 7")]
    [InlineData(7, 1, true, false, "MyBaoFont", "-7")]
    [InlineData(7, 1, false, false, "BaoFont", "7")]
    [InlineData(7, 0, true, false, "MyNorFont", "-7")]
    [InlineData(5000000000, 0, false, false, "NorFont", "5000000000")]
    public void Each_kind_of_hit_has_its_number_for_one_second(long dam, int kind, bool mine, bool miss, string template, string text)
    {
        // The second one is the first, used again.
        for (var i = 0; i < 2; i++)
        {
            DamageNumbers.Show(Effects, new(6000, 0, 300), dam, kind, mine, miss);
            Game.Step();
            var number = Assert.Single(Effects.Children);
            var label = number.GetBelow<UILabel>()!;
            Assert.Equal((template, text, 0), (number.Name, label.text, label.Owner.Layer));
            Assert.InRange(label.alpha, 0.9f, 1);
            Game.Step(17);
            Assert.InRange(number.Position.Y, dam == 0 ? 0 : 90, dam == 0 ? 0 : 140);
            Game.Step(3);
            Assert.Empty(Effects.Children);
        }
    }

    [Fact]
    public void Numbers_over_the_tallest_boss_stay_on_the_screen()
    {
        const float Top = Global.MinCamSize * Global.orthographicSize;
        StartScene.MainCamera.OrthoSize = Top;
        for (var i = 0; i < 18; i++) DamageNumbers.Show(Effects, new(6000, 135, 300), 1234, i % 6 == 4 ? 1 : 0, false, false);
        Game.Step(6);
        Assert.All(Effects.Children.Select(static number => number.Get<DamageNumber>()!.Pop.WorldPosition.Y), height => Assert.InRange(height, 135, Top - 30));
    }

    [Fact]
    public void Numbers_of_a_crowd_keep_clear_of_each_other()
    {
        for (var i = 0; i < 9; i++)
        {
            DamageNumbers.Show(Effects, new(6000, 0, 300 + 20 * (i % 2)), 1234, i == 4 ? 1 : 0, false, false);
            if (i % 3 == 2) Game.Step();
        }
        Game.Step(4);
        var boxes = Effects.Children.Select(static number => number.Get<DamageNumber>()!).Select(static number =>
            (Middle: new Vector2(number.Amount.Owner.WorldPosition.Z, number.Amount.Owner.WorldPosition.Y),
             Digits: new Vector2(2.2f, 0.72f) * number.Amount.Owner.Scale.Y * number.Pop.Scale.Y)).ToList();
        Assert.All(boxes, box => Assert.InRange(box.Digits.Y, 25, 60));
        Assert.All(boxes, box => Assert.Single(boxes, other =>
            Vector2.Abs(box.Middle - other.Middle) - (box.Digits + other.Digits) / 2 is { X: < 0, Y: < 0 }));
    }

    [Fact]
    public void Level_up_text_rises_evenly_and_has_half_its_opacity_after_half_a_second()
    {
        var text = new SceneObject("text");
        var label = new SceneObject("label", text).Add<UILabel>();
        text.Add<LeveupMove>().PlayFx("+3");
        Game.Step(10);
        Assert.Equal(("+3", 0.5, 100), (label.text, Math.Round(label.alpha, 2), Math.Round(text.Position.Y)));
        Game.Step(32);
        Assert.False(text.Alive);
    }

    [Fact]
    public void Effect_fitting_scripts_adapt_to_mirroring_wave_and_parents()
    {
        FightRender.Instance.m_Round = 1;
        var unit = new SceneObject("Model") { Position = new(9, 50, 2700), Scale = new(-1, 1, 1) };
        var (head, follower) = (new SceneObject("Head", unit), new SceneObject("follower"));
        var (sparks, line, path) = (head.Add<ParticleSystem>(), head.Add<LineRenderer>(), head.Add<GetBipPos>());
        sparks.startRotation = 30;
        head.Add(new particle_mirror_rotation { part = sparks });
        head.Add(new BirthLine { line = line, pos = new(0, 300, 40) });
        head.Add(new SwitchPosition { targetPostion = head, switchObj = follower, getPosition = true, setPosition = true });
        Game.Step(2);
        Assert.Equal((-30, "Model/Head", unit.Position), (sparks.startRotation, path.BipPos, follower.Position));
        Assert.Equal([new(0, 300, 2600), new(0, 50, 2700)], line.points);
    }

    [Fact]
    public void A_beam_ends_on_its_units_body_point_and_a_fitted_piece_takes_its_width()
    {
        var asset = SceneObject.Template("beam");
        asset.Add<LineRenderer>();
        asset.Add<LineRenderPos>().BodyPos = 1;
        asset.Add<ChangeEffectScale>().baseScale = 50;
        Game.Assets.Provide("Effect/beam", _ => asset);
        var view = Unit(Wren, left: true);

        var (tied, fitted) = (Effect("mEffectRes=beam mAddAni=2"), Effect("mEffectRes=beam mAddAni=3"));
        view.addDamEffect([.. tied, .. fitted], default, false);
        view.Root.Position += new Vector3(0, 0, 90);
        Game.Step();
        Assert.Equal([new(1200, -100, 700), view.BodyPosList[1]!.WorldPosition], Effects.Children[0].Get<LineRenderer>()!.points);
        Assert.Equal(new(2), Effects.Children[1].Scale);
    }
}
