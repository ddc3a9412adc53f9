using System.Numerics;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;

namespace Veloria.Tests.Client.Fights;

public sealed class UnitViewTests : ViewTest
{
    static Color Added(UnitView view) => view.Root.GetBelow<SkinnedMeshRenderer>()!.CommonMaterial!.GetColor("_AddedColor");

    static string[] Shown(SceneObject parent) => [.. parent.Children.Where(child => child.Active).Select(child => child.Name)];

    [Theory]
    [InlineData(Slime, 1f, false, false, true)]
    [InlineData(Elite, 1.4f, true, false, true)]
    [InlineData(TowerElite, 1.4f, true, false, true)]
    [InlineData(Boss, 1.4f, true, true, true)]
    [InlineData(WorldBoss, 1.4f, true, true, false)]
    public void Role_type_decides_what_a_unit_consists_of(int role, float size, bool glows, bool finalBlow, bool deathsAndShadow)
    {
        var view = Unit(role);
        Assert.Equal(new(-size, size, size), view.Root.Scale);
        Assert.Equal(glows, view.MeshAni!.IsPlaying("bossani"));
        Assert.Equal(finalBlow, view.Root.Child("final_show") != null);
        Assert.Equal(deathsAndShadow, view.Root.Child("diemodel") != null);
        Assert.Equal(deathsAndShadow, view.Root.Find("Shadow/Shadow")!.GetBelow<SpriteMesh>() != null);
        Assert.All(view.BodyPosList, Assert.NotNull);

        view.ResetScale();
        view.setLeft(true);
        Assert.Equal(Vector3.One, view.Root.Scale);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_health_bar_faces_the_fight_camera_and_fills_from_the_left(bool left)
    {
        var bar = Unit(Slime, left).Root.Child("HPBar")!;
        Assert.Equal(1, (bar.ToWorld(Vector3.UnitX) - bar.WorldPosition).Z, 0.01);
        Assert.All(bar.AllBelow<Widget>(), widget => Assert.Equal(0, widget.Owner.Layer));
    }

    /// <summary>The nearest view ends 432 above the middle, the clock takes the upper 76 of it, and the ground lies at -100.</summary>
    [Fact]
    public void Every_boss_stands_with_its_head_below_the_clock()
    {
        var bosses = RoleTable.Instance.mData.Values.Where(static role => role.mRoleType == RoleFightType.RoleFight_Boss).ToList();
        Assert.NotEmpty(bosses);
        Assert.All(bosses, role =>
        {
            var boss = Unit(role.mID);
            boss.Place = new(0, -100, 0);
            boss.EnterField(-100);
            Assert.InRange(boss.Model!.AllBelow<SkinnedMeshRenderer>().Max(static skin => skin.Top), 100, 432 - 76);
        });
    }

    [Fact]
    public void A_unit_without_a_loaded_figure_is_refused()
    {
        var view = new UnitView(new("unit"), Effects);
        Assert.False(view.Build(RoleTable.Instance.getRoleData(Wren)!, true, true, 0, 0));
        Assert.Empty(view.Root.Children);
    }

    [Fact]
    public void Shadow_marks_the_steered_hero_and_stays_on_the_ground_below_a_flying_unit()
    {
        var view = Unit(Wren, left: true, led: true);
        var shadows = view.Root.Child("Shadow")!;
        Assert.Equal(["Shadow"], Shown(shadows));
        view.SetPoint(false);
        Assert.Equal(["Shadow2"], Shown(shadows));

        view.Shrink(0.5f);
        view.Place += new Vector3(0, 150, 0);
        view.StandOn(40);
        view.KeepShadowsOn(-100);
        Assert.All(shadows.Children, shadow => Assert.Equal(-60, shadow.WorldPosition.Y, 0.01));
    }

    [Fact]
    public void After_a_hit_flash_the_tint_of_the_state_returns_and_after_the_state_the_boss_glow()
    {
        var (boss, twin) = (Unit(Boss), Unit(Boss));
        var flash = Effect("mEffectRes=body_flash mEffectAddPos=1 mEffectBodyPosList=20 mAddAni=1");
        var look = boss.addStateEffects(Effect("mEffectRes=body_frozen mEffectAddPos=1 mEffectBodyPosList=20 mAddAni=1"))!;

        boss.addDamEffect(flash, default, false, resists: true);
        Assert.Equal("anistate", boss.MeshAni!.Playing);
        boss.addDamEffect(flash, default, false);
        Game.Step();
        Assert.True(Added(boss).G > 0.3f && Added(twin).G < 0.1f);
        Game.Step(6);
        Assert.Equal("anistate", boss.MeshAni.Playing);

        boss.delStateObj(look, alive: true);
        Assert.Equal(("bossani", Color.Black), (boss.MeshAni.Playing, Added(boss)));
    }

    [Fact]
    public void A_beaten_boss_has_faded_until_it_is_removed()
    {
        var boss = Unit(Boss);
        Game.Step(boss.setDieAni(0));
        Assert.Equal(0, Added(boss).A);
    }

    [Theory]
    [InlineData("mEffectAddPos=2 mEffectDepth=2", 5000, 33, 650, 1)] // at the hit point, never mirrored
    [InlineData("mEffectAddPos=0 mEffectDepth=1", 0, -100, 700, -1)]
    [InlineData("mEffectAddPos=3 mEffectDepth=0", 1200, -10, 700, -1)] // the slime is 90 high
    public void An_effect_of_a_hit_stands_where_its_row_says_for_as_long_as_it_says(string cells, float x, float y, float z, float mirror)
    {
        var view = Unit(Slime);
        view.addDamEffect([-1, .. Effect("mEffectRes=hit_fire " + cells)], new(0, 33, 650), false);
        var effect = Assert.Single(Effects.Children);
        Assert.Equal((new Vector3(x, y, z), mirror), (effect.WorldPosition, effect.Scale.X));
        for (var i = 0; i < 4; i++) view.Objects.checkTimeDel();
        Assert.Single(Effects.Children);
        view.Objects.checkTimeDel();
        Assert.Empty(Effects.Children);
    }

    [Fact]
    public void A_broken_attack_takes_only_its_own_and_its_breakable_effects_away()
    {
        var view = Unit(Wren, left: true);
        int[] ids =
        [
            .. Effect("mEffectRes=cast_fire mEffectTime=0"), .. Effect("mEffectRes=cast_ice mBreak=1"), .. Effect("mEffectRes=cast_leaf"),
            .. Effect("mEffectRes=cast_star mCreateType=1"), .. Effect("mEffectRes=cast_wind mCreateType=2"),
        ];
        view.addStartEffects(ids, led: true);
        Assert.Equal(["cast_fire", "cast_ice", "cast_leaf", "cast_star"], Shown(Effects));
        view.Objects.delAtkObj();
        view.Objects.ClearAllBreakTimeObj();
        Assert.Equal(["cast_leaf", "cast_star"], Shown(Effects));
    }

    [Fact]
    public void An_effect_that_is_used_again_plays_from_its_start_at_its_new_place()
    {
        var view = Unit(Boss);
        var hit = Effect("mEffectRes=hit_fire mEffectAddPos=0");
        // The loader's trial copy joins the pool.
        Game.Step(3);
        view.addDamEffect(hit, default, false);
        var first = Assert.Single(Effects.Children);
        Game.Step(20);
        view.Objects.ClearAllTimeObj();

        view.setLeft(true);
        view.addDamEffect(hit, default, false);
        Game.Step();
        Assert.Same(first, Assert.Single(Effects.Children));
        Assert.Equal(Vector3.One, first.Scale);
        Assert.True(first.GetBelow<ParticleSystem>()!.IsPlaying);
    }

    [Fact]
    public void Body_effects_hang_on_their_bones_or_above_the_root()
    {
        var view = Unit(Wren, left: true);
        view.addStateEffects(Effect("mEffectRes=debuff_stun mEffectAddPos=1 mEffectBodyPosList=2;22"));
        Assert.Equal(-1, view.BodyPosList[2]!.Child("debuff_stun")!.Scale.X);
        Assert.Equal(new(0, 190, 0), view.Root.Child("debuff_stun")!.Position);
    }

    [Fact]
    public void A_new_overlay_hides_the_one_before_and_ends_after_its_steps()
    {
        var view = Unit(Slime);
        var overlays = view.Root.Child("exmodel")!;
        view.addExAni(1, "bruise00", 9);
        view.addExAni(2, "bruise00", 2);
        view.addExAni(99, "bruise00", 9);
        view.checkExAni();
        Assert.Equal(["ModelEx_2"], Shown(overlays));
        view.checkExAni();
        Assert.Empty(Shown(overlays));
    }

    [Theory]
    [InlineData(Slime, 3, 40, "bruise02", "ModelDie_3")]
    [InlineData(Slime, 1, 60, "die00", "ModelDie_1")]
    [InlineData(Slime, 77, 30, "die00", "ModelDie_0")]
    [InlineData(Boss, 3, 30, "die00", null)] // a plain death, whatever killed it
    public void A_death_follows_the_kind_of_the_last_blow(int role, int kind, int steps, string clip, string? model)
    {
        var view = Unit(role);
        Assert.Equal((steps, clip), (view.setDieAni(kind), view.RoleAni!.Playing));
        Assert.Equal(model, Shown(view.Root.Child("diemodel")!).SingleOrDefault());
    }

    [Fact]
    public void Without_death_models_a_unit_still_falls_and_stays_a_while()
    {
        Load((loader, list) => list.Add("enemy_2021", loader.addRoleResInfo("Role/enemy_2021", false)));
        var view = new UnitView(new("unit"), Effects);
        view.Build(RoleTable.Instance.getRoleData(Slime)!, false, false, 2, 0);
        Assert.Equal((30, "die00", 0), (view.setDieAni(3), view.RoleAni!.Playing, view.BirthType));
    }

    [Fact]
    public void Every_kind_of_death_leaves_nothing_of_the_figure_and_the_result_pose_brings_it_back()
    {
        var view = Unit(Slime);
        var holder = view.Root.Child("model")!;
        for (var kind = 0; kind < Global.DieRemoveTime.Length; kind++)
        {
            Game.Step(view.setDieAni(kind));
            Assert.True(holder.Scale.Y < 0.01f || Added(view).A < 0.01f, $"kind {kind}");
            view.PlayWin();
            Game.Step();
            Assert.Equal((Vector3.One, Vector3.Zero, Color.Black), (holder.Scale, holder.Position, Added(view)));
            Assert.Equal(Vector3.One, view.Root.Child("Shadow")!.Scale);
            Assert.Empty(Shown(view.Root.Child("diemodel")!));
        }
    }

    [Theory]
    [InlineData(Slime, 2, 2, 30)]
    [InlineData(Slime, 0, 0, 0)]
    [InlineData(WorldBoss, 2, 1, 160)] // its own entrance wins
    public void An_entrance_has_the_length_of_its_kind_and_leaves_the_figure_at_rest(int role, int asked, int kind, int steps)
    {
        var view = Unit(role, entrance: asked);
        Assert.Equal((kind > 0, steps), (view.BirthType > 0, view.BirthOverTime));
        view.ShowBirth();
        Game.Step();
        view.OverBirth();
        Game.Step(125);
        Assert.Equal(Vector3.One, view.Root.Child("model")!.Scale);
        Assert.Empty(Effects.Children);
    }
}
