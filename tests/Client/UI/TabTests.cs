using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests.Client.UI;

#pragma warning disable CS0649 // layouts set the fields
public sealed class MenuUI : UIBase<MenuUI>
{
    public RadioButtonGroup tabs = null!;
    public TreeUI menu = null!;
    [Fresh] public List<int> Chosen = [];
    public void TreeNodeSendMessage(int id) => Chosen.Add(id);
}
#pragma warning restore CS0649

public sealed class TabTests : WindowTest
{
    readonly MenuUI window;

    public TabTests()
    {
        Write("MenuUI", """
            <Window name="MenuUI">
              <Use part="Kit/Tabs" name="tabs" at="-200 200">
                <Use part="Kit/Tab" name="t0" field="radioButtonGroup"/><Use part="Kit/Tab" name="t1" field="radioButtonGroup"/>
                <Use part="Kit/Tab" name="t2" field="radioButtonGroup"/><Use part="Kit/Tab" name="t3" field="radioButtonGroup"/>
              </Use>
              <TreeUI name="menu" at="-400 100">
                <UITable name="table" columns="1"><Use part="Kit/Tab" name="nodeBtn" mSendMessageObj="menu"/></UITable>
                <RadioButtonGroup/>
              </TreeUI>
            </Window>
            """);
        Windows.OpenUI("MenuUI");
        Step(2);
        window = MenuUI.Instance;
        window.menu.radioButtonGroup = window.menu.Get<RadioButtonGroup>();
        window.menu.CreateNode([.. Enumerable.Range(0, 6).Select(Leaf), new(6, "six", [Leaf(7), Leaf(8)]), Leaf(9)]);
        Step();

        static TreeNode Leaf(int id) => new(id, $"node {id}", null);
    }

    string Tabs => string.Concat(window.tabs.radioButtonGroup.Select(tab => tab.selectedGo!.Active ? '+' : '-'));

    string Selected => string.Join(' ', window.menu.Owner.AllBelow<RadioButton>().Where(button => button.selectedGo!.Active).Select(button => button.Owner.Name));

    [Theory]
    [InlineData(2, "--+-", 2)]
    [InlineData(4, "----", 4)]
    [InlineData(5, "-+--", 1)]
    [InlineData(-1, "-+--", 1)]
    public void One_tab_is_selected_or_none(int index, string shown, int now)
    {
        window.tabs.SelectIndex(1);
        window.tabs.SelectIndex(index);
        Assert.Equal((shown, now), (Tabs, window.tabs.selectIndex));
    }

    [Fact]
    public void Click_selects_a_tab()
    {
        Assert.Equal("+---", Tabs);
        Press("t3");
        Assert.Equal("---+", Tabs);
    }

    [Fact]
    public void Pressed_tree_node_opens_its_children_and_reports_its_id()
    {
        Press("nodeBtn6");
        Step();
        Press("childNodeBtn8:6");
        Assert.Equal("nodeBtn6 childNodeBtn8:6", Selected);
        Press("nodeBtn2");
        Assert.False(window.menu.childTableDic[6].Owner.Active);
        Press("nodeBtn6");
        Press("nodeBtn6");
        Assert.False(window.menu.childTableDic[6].Owner.Active);
        Assert.Equal([6, 8, 2, 6, 6], window.Chosen);
    }

    [Theory]
    [InlineData(9, "nodeBtn9")]
    [InlineData(8, "nodeBtn6 childNodeBtn8:6")]
    [InlineData(2, "nodeBtn2")]
    public void Tree_nodes_are_selected_by_id(int id, string selected)
    {
        window.menu.SelectNode(id);
        Assert.Equal(selected, Selected);
    }

    [Fact]
    public void A_tree_can_be_built_anew()
    {
        Press("nodeBtn6");
        window.menu.CreateNode([new(6, "six", [new(7, "seven", null)]), new(1, "one", null)]);
        Step();
        Press("nodeBtn6");
        Step();
        Press("childNodeBtn7:6");
        Assert.Equal("nodeBtn6 childNodeBtn7:6", Selected);
        Assert.Empty(Warnings);
    }
}
