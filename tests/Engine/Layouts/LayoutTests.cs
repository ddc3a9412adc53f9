using System.Numerics;
using Veloria.Engine;

namespace Veloria.Tests.Engine.Layouts;

#pragma warning disable CS0649 // layouts set the fields
public class SampleUI : Component
{
    public UILabel mTips = null!;
    public SceneObject BoxObj = null!;
    public UIGrid BtnGrid = null!;
    public SceneObject NOBtn = null!;
    public List<UILabel> rows = [];
    public UILabel[] picked = [];
    public SamplePanel panel = new();
    public List<SampleInfo> infos = [];
    public SceneObject? perhaps;
    public SampleUI? parentUI;
    public float seconds;
    public Vector3 V5_1;
    public Color tint;
    public CurveEdge edge;
    public AnimationCurve curve = AnimationCurve.Zero;
    public string[] PlayAni = ["usual"];
    public bool mNeedCloseAnim;
    public SceneObject? cellAsset;
    public string heard = "";
    public void Moved() => heard += "moved";
}

[LayoutRecord]
public sealed class SamplePanel
{
    public UILabel title = null!;
    public int count;
}

[LayoutRecord]
public sealed class SampleInfo
{
    public string name = "";
    public UILabel? title;
}

public sealed class SampleCell : Component
{
    public UILabel title = null!;
}
#pragma warning restore CS0649

public sealed class LayoutTests : IDisposable
{
    readonly LayoutFolder folder = new();
    public void Dispose() => folder.Dispose();

    SampleUI Open(string inner, string attributes = "")
    {
        folder.With("Some/SampleUI.xml", $"<Window name=\"SampleUI\" {attributes}>{inner}</Window>");
        return folder.Open("UI/SampleUI").Get<SampleUI>()!;
    }

    const string Needed = """
        <Node name="BoxObj"/><Label name="mTips"/><UIGrid name="BtnGrid"/><Node name="NOBtn"/>
        <Node name="panel"><Label name="title"/></Node>
        """;

    [Fact]
    public void Fields_take_the_nodes_of_their_names()
    {
        var ui = Open("""
            <Node name="BoxObj" at="0 0 -1900">
              <Label name="mTips" at="0 40" size="26" lineWidth="480" text="hello"/>
              <UIGrid name="BtnGrid" cellWidth="180" arrangement="HorizontalCenter" sorted="true">
                <Node name="1NOBtn" field="NOBtn"/>
              </UIGrid>
            </Node>
            <Node name="panel"><Label name="title" text="of the panel"/></Node>
            <SampleCell name="cell"><Label name="title" text="of the cell"/></SampleCell>
            """, """seconds="1.5" V5_1="1 2 3" tint="#ff000080" edge="Loop" curve="0:2 1:4:linear" PlayAni="a; b" mNeedCloseAnim="true" """);
        Assert.Empty(folder.Warnings);
        Assert.Equal(("hello", new Vector3(26, 26, 1), new Vector3(0, 40, 0), 480), (ui.mTips.text, ui.mTips.Owner.Scale, ui.mTips.Owner.Position, ui.mTips.lineWidth));
        Assert.Equal(new Vector3(0, 0, -1900), ui.BoxObj.WorldPosition);
        Assert.Equal((180f, UIGrid.Arrangement.HorizontalCenter, true), (ui.BtnGrid.cellWidth, ui.BtnGrid.arrangement, ui.BtnGrid.sorted));
        Assert.Equal("1NOBtn", ui.NOBtn.Name);
        Assert.Equal("of the panel", ui.panel.title.text);
        Assert.Equal("of the cell", ui.Owner.GetBelow<SampleCell>()!.title.text);
        Assert.Equal((1.5f, new Vector3(1, 2, 3), CurveEdge.Loop, 3f, true), (ui.seconds, ui.V5_1, ui.edge, ui.curve.Evaluate(0.5f), ui.mNeedCloseAnim));
        Assert.Equal(0.5f, ui.tint.A, 0.01f);
        Assert.Equal(["a", "b"], ui.PlayAni);
    }

    [Fact]
    public void Lists_and_records_keep_the_order_of_the_file()
    {
        var ui = Open(Needed + """
            <Label name="x" field="rows" text="1"/>
            <Node><Label name="x" field="rows" text="2"/></Node>
            <Label name="x" field="rows" text="3"/>
            <Label id="last" text="L"/><Label id="first" text="F"/>
            <infos name="one" title="last"/>
            <infos name="two" in="block"/>
            <Node name="block"><Label name="title" text="in the block"/></Node>
            """, """picked="first; last" """);
        Assert.Empty(folder.Warnings);
        Assert.Equal(["1", "2", "3"], ui.rows.Select(row => row.text));
        Assert.Equal(["F", "L"], ui.picked.Select(row => row.text));
        Assert.Equal([("one", "L"), ("two", "in the block")], ui.infos.Select(info => (info.name, info.title!.text)));
    }

    [Fact]
    public void A_record_with_values_still_takes_what_the_node_of_its_name_holds()
    {
        var ui = Open(Needed + """<panel count="3"/><Node name="other"><Label name="title"/></Node>""");
        Assert.Empty(folder.Warnings);
        Assert.Equal((3, "panel"), (ui.panel.count, ui.panel.title.Owner.Parent!.Name));
    }

    [Fact]
    public void A_part_is_used_with_values_overrides_and_contents()
    {
        folder.With("Kit/Box.xml", """
            <Part size="100 50" label="label" text="" closes="true">
              <Sliced name="back" sprite="panel" size="{size}"/>
              <Label name="{label}" at="0 {h/2 - 10}" size="20" text="{text}"/>
              <Node name="content" at="5 5" slot="true"/>
              <Use part="Kit/Close" if="{closes}" at="{w/2} {h/2}"/>
            </Part>
            """).With("Kit/Close.xml", """
            <Part><Button name="CloseBtn" touch="60 60"><Sprite sprite="close"/></Button></Part>
            """);
        var ui = Open(Needed + """
            <Use part="Kit/Box" name="big" size="300 200" label="perhaps" text="Big" back.sprite="btn" at="1 2"><Node name="inside"/></Use>
            <Use part="Kit/Box" name="small" closes="false"/>
            """);
        Assert.Empty(folder.Warnings);
        SceneObject big = ui.Owner.Child("big")!, small = ui.Owner.Child("small")!;
        Assert.Equal((new Vector3(300, 200, 1), "btn"), (big.Child("back")!.Scale, big.Child("back")!.Get<UISprite>()!.spriteName));
        Assert.Equal(("Big", new Vector3(0, 90, 0)), (big.Child("perhaps")!.Get<UILabel>()!.text, big.Child("perhaps")!.Position));
        Assert.Equal(new Vector3(1, 2, 0), big.Position);
        Assert.NotNull(big.Find("content/inside"));
        // The closing part is a single node, so it is that node.
        Assert.Equal(new Vector3(150, 100, 0), big.Child("CloseBtn")!.Position);
        Assert.Equal(new Vector3(64, 32, 1), big.Child("CloseBtn")!.Children[0].Scale);
        Assert.Null(small.Child("CloseBtn"));
        Assert.Same(ui.Owner, big.Child("CloseBtn")!.Get<MobUIClickButton>()!.mSendMessageObj);
    }

    [Theory]
    [InlineData("30", 0, 0, 30)]
    [InlineData("10 20 30", 10, 20, 30)]
    [InlineData("10,20,30", 10, 20, 30)]
    public void One_angle_turns_a_node_in_its_plane_and_three_in_space(string rotate, float x, float y, float z) =>
        Assert.Equal(new Vector3(x, y, z), Open(Needed + $"<Node name=\"turned\" rotate=\"{rotate}\"/>").Owner.Child("turned")!.Rotation);

    [Fact]
    public void Ends_of_tweens_and_texts_by_number_need_no_code()
    {
        folder.World.SetService<GameLink>(new Texts());
        var ui = Open(Needed + """
            <Node name="mover"><TweenPosition to="10 0" duration="0.1" callWhenFinished="Moved"/></Node>
            <Label name="FontLab_534" active="false"/>
            """);
        for (var i = 0; i < 5; i++) folder.World.Frame(0.05f);
        Assert.Equal("moved", ui.heard);
        Assert.Equal("text 534", ui.Owner.Child("FontLab_534")!.Get<UILabel>()!.text);
    }

    [Fact]
    public void A_disabled_button_is_dimmed_not_black()
    {
        var ui = Open(Needed + "<Button name=\"go\"><Sprite name=\"back\"/></Button><Button name=\"stop\" mUnEnableColor=\"#ff0000\"><Sprite name=\"back\"/></Button>");
        var (go, stop) = (ui.Owner.Child("go")!.Get<MobUIClickButton>()!, ui.Owner.Child("stop")!.Get<MobUIClickButton>()!);
        go.clickEnabled = stop.clickEnabled = false;
        Assert.InRange(go.mSprite!.color.R, 0.4f, 0.8f);
        Assert.Equal(new Color(1, 0, 0), stop.mSprite!.color);
    }

    sealed class Texts : GameLink { public override string Text(int id) => $"text {id}"; }

    [Fact]
    public void All_errors_of_a_layout_are_reported_and_the_rest_is_built()
    {
        LogWatch.Expect("SampleUI.xml:1");
        folder.With("SampleUI.xml", """
            <Window name="SampleUI" secnds="2">
              <Label name="mTip" size="26"/>
              <Sprite sprite="clos"/>
              <UIGird name="BtnGrid" cellWidth="5"><Node name="deeper"/></UIGird>
              <Use part="Kit/Bax"/>
              <Node name="BoxObj"/><Node name="NOBtn"/><Node name="NOBtn"/>
              <Node name="mover"><TweenPosition to="up" eventReceiver="nobody"/></Node>
            </Window>
            """).With("Kit/Box.xml", "<Part/>");
        var window = folder.Open("UI/SampleUI");
        Assert.NotNull(window.GetBelow<SampleUI>()!.BoxObj);
        Assert.NotNull(window.FindDeep("deeper"));
        foreach (var expected in (string[])[
            "SampleUI.xml:1: Window has no 'secnds'; nearest: 'seconds'",
            "SampleUI.xml:3: atlas UIAtlas has no sprite 'clos'; nearest: 'close'",
            "SampleUI.xml:4: there is no class 'UIGird'; nearest: 'UIGrid'",
            "SampleUI.xml:5: there is no part 'Kit/Bax'; nearest: 'Kit/Box'",
            "SampleUI.xml:7: to 'up' is no Vector3",
            "SampleUI.xml:7: eventReceiver: there is no node 'nobody'",
            "SampleUI.xml:1: field mTips of SampleUI finds no node; nearest: 'mTip'",
            "SampleUI.xml:1: field BtnGrid of SampleUI wants a UIGrid, which 'BtnGrid' in line 4 has not",
            "SampleUI.xml:1: field NOBtn: several nodes are called so (lines 6, 6); say field=\"NOBtn\" at the right one"])
            Assert.Contains(expected, folder.Warnings);
        Assert.DoesNotContain(folder.Warnings, line => line.Contains("perhaps") || line.Contains("parentUI"));
    }

    [Theory]
    [InlineData("<Window name=\"SampleUI\"><Node></Window>", "SampleUI.xml:1: ")]
    [InlineData("", "SampleUI.xml:")]
    public void A_file_that_is_no_layout_is_missing_not_fatal(string text, string problem)
    {
        LogWatch.Expect("SampleUI.xml:", "Asset 'UI/SampleUI' is missing");
        folder.With("SampleUI.xml", text);
        Assert.Null(folder.Store.Load<SceneObject>("UI/SampleUI"));
        Assert.Contains(folder.Warnings, line => line.StartsWith(problem));
    }

    [Fact]
    public void Parts_and_assets_that_contain_themselves_come_to_an_end()
    {
        LogWatch.Expect("Cell", "uses itself");
        folder.With("Kit/Loop.xml", "<Part><Node name=\"a\"/><Use part=\"Kit/Loop\"/></Part>").With("Cell.xml", "<SampleUI cellAsset=\"asset:Prefabs/Cell\"/>");
        Open(Needed + "<Use part=\"Kit/Loop\"/>", "cellAsset=\"asset:Prefabs/Cell\"");
        Assert.Contains(folder.Warnings, line => line.Contains("part 'Kit/Loop' uses itself"));
        Assert.Contains("Layout Cell needs itself to be made.", folder.Warnings);
    }
}
