using System.Numerics;
using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests.Client.Fx;

public sealed class MaterialScriptTests : FxTest
{
    static readonly Color Red = new(1, 0, 0), Blue = new(0, 0, 1);

    [Fact]
    public void Binders_start_from_the_material_and_never_write_into_the_shared_one()
    {
        var shared = new Material("Effect");
        shared.SetColor(Material.Tint, Red);
        var (first, second) = (Surface(shared), Surface(shared));
        var binder = Put(new Animation_Color { color1Name = Material.Tint }, first.Owner);
        Put(new Animation_UV { UVName = Material.Main, UVOffect = new(0.5f, 0) }, second.Owner);
        Step();
        Assert.Equal(Red, first.CommonMaterial!.GetColor(Material.Tint));
        binder.color1 = Blue;
        Step();
        Assert.Equal([Blue, Red, Red], new[] { first.CommonMaterial, second.CommonMaterial!, shared }.Select(each => each.GetColor(Material.Tint)));
        Assert.Equal((0.5f, 0), (second.CommonMaterial!.GetOffset(Material.Main).X, shared.GetOffset(Material.Main).X));
    }

    [Fact]
    public void An_effect_that_has_rested_starts_anew()
    {
        World.Service<GameObjPool>();
        var asset = Surface().Owner;
        Put(new Animation_ColorRandUV { color1Name = Material.Tint }, asset);
        asset.Get<Animation_ColorRandUV>()!.color1 = Red;
        Put(new RandomChangeObjAnglesZ { eulerAnglesZto = 360 }, asset);
        asset.Active = false;
        Step();
        var turns = new HashSet<float>();
        var copies = new HashSet<SceneObject>();
        for (var i = 0; i < 5; i++)
        {
            var copy = EffectCopies.Make(asset, Eye, default);
            Step();
            Assert.Equal(Color.White, copy.Get<MeshRenderer>()!.CommonMaterial!.GetColor(Material.Tint));
            copy.Get<Animation_ColorRandUV>()!.color1 = Red;
            Step();
            turns.Add(copy.Rotation.Z);
            copies.Add(copy);
            EffectCopies.Remove(copy);
        }
        Assert.Equal((1, 5), (copies.Count, turns.Count));
    }

    [Fact]
    public void A_model_keeps_its_material_until_its_colours_are_asked_for()
    {
        var mesh = Surface();
        var (usual, animation) = (mesh.CommonMaterial, Put(new MeshAnimation { AddColor = Red }, mesh.Owner));
        Step();
        Assert.Same(usual, mesh.CommonMaterial);
        mesh.Owner.Send(nameof(animation.ChangeColor));
        Step();
        Assert.Equal(Red, mesh.CommonMaterial!.GetColor("_AddedColor"));
    }

    [Fact]
    public void A_colour_curve_stands_still_while_its_object_is_hidden()
    {
        var mesh = Surface();
        Put(new PlayEffectColor { TexName = Material.Tint, bChangeA = true, ACurve = Curve("0:0 1:1:linear") }, mesh.Owner);
        Step(5);
        Assert.Equal(0.2f, mesh.CommonMaterial!.GetColor(Material.Tint).A, 3);
        mesh.Owner.Active = false;
        Step(10);
        mesh.Owner.Active = true;
        Step(2);
        Assert.Equal(0.3f, mesh.CommonMaterial!.GetColor(Material.Tint).A, 3);
    }

    [Fact]
    public void A_ground_scroller_stays_with_the_fight_and_each_texture_keeps_its_other_axis()
    {
        FightRender.Instance.SceneMoveObj.Position = new(0, 0, 1536);
        var ground = Surface();
        ground.Owner.Position = new(3, -2, 0);
        ground.CommonMaterial!.SetOffset(Material.Mask, new(0, 0.25f));
        Put(new GroundUVMoveAlpha(), ground.Owner);
        Step();
        Assert.Equal(new(3, -2, 1536), ground.Owner.Position);
        Assert.Equal((new(1.5f, 0), new(1.5f, 0.25f)),
            (ground.CommonMaterial.GetOffset(Material.Main), ground.CommonMaterial.GetOffset(Material.Mask)));
    }

    [Fact]
    public void A_window_texture_scrolls_after_its_delay_wraps_and_stops()
    {
        var wall = Put(new UITexture { mainTexture = new("wall", 4, 4) });
        var scroller = Put(new ChangeUIUV { tex = wall, delay = 0.52f });
        scroller.Play(forward: true);
        Step(35);
        scroller.Stop();
        Step(5);
        Assert.Equal(-0.25f, wall.material!.TexTrans.W, 3);
    }

    [Fact]
    public void A_floor_is_sized_by_its_tiling_with_halves_going_to_the_even_side()
    {
        var floor = Surface();
        floor.CommonMaterial!.SetRepeats(Material.Main, new(2.5f, 0.125f));
        Put(new SetMesh { bCheck = true }, floor.Owner);
        Step();
        Assert.Equal(new(250, 1, 12), floor.Owner.Scale);
    }

    [Theory]
    [InlineData(typeof(random_words), new[] { 0, 0.25f, 0.5f, 0.75f }, new[] { 0, 0.5f })]
    [InlineData(typeof(random_words_normal), new[] { 0, 0.25f, 0.5f, 0.75f }, new[] { 0, 0.5f, 1 })]
    [InlineData(typeof(random_words_2), new[] { 0, 0.25f, 0.5f, 0.75f, 1 }, new[] { 0, 0.5f, 1 })]
    public void Periodic_cells_draw_from_their_ranges(Type script, float[] columns, float[] rows)
    {
        var (surface, cell) = (Surface(), (PeriodicCell)Activator.CreateInstance(script)!);
        (cell.UCount, cell.VCount, cell.RandTime) = (4, 2, 2);
        surface.Owner.Add(cell);
        var seen = new List<Vector2>();
        var changes = Changes(200, () => { seen.Add(surface.CommonMaterial!.GetOffset(Material.Main)); return seen[^1]; });
        Assert.All(changes, step => Assert.Equal(0, step % 2));
        Assert.Equal(columns, seen.Select(offset => offset.X).Distinct().Order());
        Assert.Equal(rows, seen.Select(offset => offset.Y).Distinct().Order());
    }

    [Fact]
    public void Start_cells_skip_the_first_row_or_deal_each_row_once()
    {
        var inner = Enumerable.Range(0, 30).Select(_ => Put(new random_xXx_uv { v_sum = 4 }, Surface().Owner).Get<Visual>()!).ToList();
        var dealer = Put(new random_words_1 { VCount = 4, meshs = [.. Enumerable.Range(0, 5).Select(_ => Surface())] });
        Step();
        static Vector2 Offset(Visual mesh) => mesh.CommonMaterial!.GetOffset(Material.Main);
        Assert.Equal([new(0, 0.25f), new(0, 0.5f), new(0, 0.75f)], inner.Select(Offset).Distinct().OrderBy(offset => offset.Y));
        Assert.Equal([0, 0.25f, 0.5f, 0.75f], dealer.meshs[..4].Select(mesh => Offset(mesh).Y).Order());
    }

    [Fact]
    public void Dealt_sprites_differ_and_no_colour_comes_more_than_twice()
    {
        UIAtlas low = new("low", new("Widget")), high = new("high", new("Widget"));
        var cells = Enumerable.Range(0, 5).Select(_ => Put(new RandTex { RandColor = [Red, Blue] }, Put(new UISprite()).Owner)).ToArray();
        var dealer = Put(new SetRand { Rands = cells, RandNum = 10, RandColorNum = 2, Atlas1 = low, Atlas2 = high });
        for (var deal = 0; deal < 10; deal++)
        {
            dealer.SetSprRand();
            var sprites = cells[..4].Select(cell => cell.spr!).ToList();
            Assert.Equal((4, 2), (sprites.DistinctBy(sprite => sprite.spriteName).Count(), sprites.Count(sprite => sprite.color == Red)));
            Assert.All(sprites, sprite => Assert.Same(int.Parse(sprite.spriteName) <= 8 ? low : high, sprite.atlas));
        }
        Assert.Null(cells[4].spr);
    }

    [Fact]
    public void A_feeler_fades_from_the_middle_of_each_interval()
    {
        var mesh = Surface();
        Put(new ball_feeler { mesh = mesh, changTimeFrom = 7, changTimeTo = 7 });
        Assert.Equal([3, 4, 5, 6, 10, 11], StepsWhere(11, () => mesh.CommonMaterial!.GetColor(Material.Tint).A < 1));
    }

    [Fact]
    public void A_rose_fills_its_slots_in_order_then_flies_apart_and_fades_as_one()
    {
        var (root, rose, leaf, flower) = (new SceneObject(), Surface().Owner, Surface().Owner, Surface().Owner);
        (leaf.Name, flower.Name) = ("leaf", "flower");
        var slots = Enumerable.Range(0, 3).Select(_ => new SceneObject("slot", root)).ToList();
        Put(new Skill_Rose { Root = root, Rose = rose, Leaf = [leaf], Flower = [flower], StartDelayTime = 5 });
        Assert.Equal([7, 9, 11], Changes(19, () => slots.Sum(slot => slot.Children.Count)));
        var pieces = slots.ConvertAll(slot => slot.Children[0]);
        Assert.Equal(["flower", "leaf", "leaf"], pieces.Select(piece => piece.Name).Order());
        Assert.Equal([1], Changes(18, () => rose.Active));
        Assert.All(pieces, piece => Assert.Equal(default, piece.Position));
        Step(7);
        Assert.All(pieces, piece => Assert.True(piece.Position.Z > 0 && piece.Get<Visual>()!.CommonMaterial!.GetColor(Material.Tint).A < 0.6f));
        Step(10);
        Assert.False(root.Active || rose.Active);
    }

    [Fact]
    public void Each_cloud_drifts_within_its_range()
    {
        var sky = new SceneObject();
        var cloud = Put(new UISlicedSprite(), new("cloud", sky) { Position = new(100, 0, 0) });
        Put(new CloudFX { fxParent = sky, tweenPosFX = new() { randomRange = new(30, 0, 0) } });
        Step(10);
        Assert.InRange(MathF.Abs(cloud.Owner.Position.X - 100), 0.001f, 30);
        Assert.Equal((0, Color.White), (cloud.Owner.Position.Y, cloud.color));
    }
}
