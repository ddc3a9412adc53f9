using System.Numerics;
using Veloria.Engine;
using Veloria.Tests.Engine.Figures;

namespace Veloria.Tests.Engine.Effects;

public sealed class EffectFileTests : IDisposable
{
    readonly World world = new();
    readonly TempFolder folder = new();
    readonly LogLines warnings = [];

    public void Dispose()
    {
        warnings.Dispose();
        world.Dispose();
        folder.Dispose();
    }

    /// <summary>A store whose effect atlas has a picture for each drawing.</summary>
    static (AssetStore Store, Veloria.Engine.Effects Effects) Open(string folder)
    {
        var store = new AssetStore(folder);
        var atlas = new UIAtlas("Effects", new("Widget"));
        foreach (var drawing in Directory.GetFiles(Path.Combine(Content.Folder, "art/Effects"), "*.svg"))
            atlas.Set(new(Path.GetFileNameWithoutExtension(drawing), default, Vector2.One, new(64, 64)));
        atlas.Set(new("shadow", default, Vector2.One, new(96, 32)));
        store.Provide("UIAtlasPrefabs/", _ => atlas);
        Clips.Provide(store);
        return (store, Veloria.Engine.Effects.Provide(store, new(store)));
    }

    (AssetStore Store, Veloria.Engine.Effects Effects) OpenText(string text)
    {
        folder.Write("effects/own.xml", text);
        return Open(folder.Path);
    }

    [Fact]
    public void Part_of_an_effect_file_can_be_used_with_other_values()
    {
        var (store, _) = OpenText("""
            <Effects>
              <Part name="hit" piece="star" tint="#ffffff"><Node><Particles sprite="{piece}" tint="{tint}" count="2" /></Node></Part>
              <Use part="hit" name="hit_red" tint="#ff0000" />
              <Use part="hit" name="hit_leaf" piece="leaf" />
            </Effects>
            """);
        var red = store.Load<SceneObject>("Effect/hit_red")!.GetBelow<ParticleSystem>()!;
        var leaf = store.Load<SceneObject>("Effect/general/hit_leaf")!.GetBelow<ParticleSystem>()!;
        Assert.Equal(("star", new Color(1, 0, 0), "leaf", Color.White), (red.sprite[0], red.tint, leaf.sprite[0], leaf.tint));
        Assert.Empty(warnings);
    }

    [Theory]
    [InlineData("<Effects>\n<Node name='a'><Particles sprite='sta'/></Node></Effects>", "effects/own.xml:2: there is no picture 'sta'; nearest: 'star'")]
    [InlineData("<Effects>\n<Node name='a'><Particles lifes='2'/></Node></Effects>", "effects/own.xml:2: Particles has no 'lifes'; nearest: 'life'")]
    [InlineData("<Effects>\n<Use part='hot' name='a'/>\n<Part name='hit'><Node/></Part></Effects>", "effects/own.xml:2: there is no part 'hot'; nearest: 'hit'")]
    [InlineData("<Effects>\n<Node name='a'>\n</Effects>", "effects/own.xml:3: ")]
    [InlineData("<Effects>\n<Node name='a'/>\n<Node name='a'/></Effects>", "effects/own.xml:3: there is a 'a' already, in effects/own.xml:2")]
    public void Errors_of_an_effect_file_name_their_line(string text, string problem)
    {
        LogWatch.Allow("effects/own.xml:", "There is no effect 'a'");
        var (store, effects) = OpenText(text);
        store.Load<SceneObject>("Effect/a");
        Assert.StartsWith(problem, Assert.Single(effects.Problems));
    }

    [Fact]
    public void A_missing_effect_shows_a_stand_in_but_parts_of_units_and_sounds_do_not()
    {
        LogWatch.Expect("There is no effect 'hit_fir'", "Effect/roledeath/ModelDie1", "Effect/horn_Sound");
        var (store, _) = OpenText("<Effects><Node name='hit_fire'/></Effects>");
        var made = store.Load<SceneObject>("Effect/hit_fir")!.Copy();
        store.Load<SceneObject>("Effect/hit_fir");
        Assert.Contains("nearest: 'hit_fire'", Assert.Single(warnings));
        for (var i = 0; i < 40; i++) world.Frame(0.05f);
        Assert.Contains(made.Get<ParticleSystem>()!.Quads(), Pieces.Shows);
        Assert.Null(store.Load<SceneObject>("Effect/roledeath/ModelDie1"));
        Assert.Null(store.Load<SceneObject>("Effect/horn_Sound"));
    }
}
