using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests.Client.UI;

public sealed class BackStackTests : WindowTest
{
    static List<RecordUIData> Stack => Windows.RecordUIList;

    /// <summary>A window of any name, as far as the stack can tell.</summary>
    UIBase Window(string name)
    {
        if (Windows.GetUIBase(name) is { } known) return known;
        var layout = SceneObject.Template(name);
        layout.Add<DiaryUI>();
        Windows.AddInitUI(layout);
        return Windows.GetUIBase(name)!;
    }

    string Names => string.Join(' ', Stack.Select(entry => entry.uiBase.Name));

    [Theory]
    [InlineData("A A", "A")]
    [InlineData("A B A", "A B A")]
    [InlineData("RoleListUI PackUI", "PackUI")]
    [InlineData("RoleListUI PackUI PackUI ShopUI RoleListUI", "PackUI ShopUI RoleListUI")]
    public void Back_stack_entry_replaces_an_older_one_of_the_window_and_hero_list_and_bag_replace_each_other(string recorded, string stack)
    {
        foreach (var name in recorded.Split(' ')) RecordUIManager.AddRecord(new() { uiBase = Window(name) });
        Assert.Equal(stack, Names);
    }

    [Theory]
    [InlineData("Home A", "B", "A", "Home")]
    [InlineData("Home A B", "B", "A", "Home")]
    [InlineData("Home A B B2 B", "B", "B2", "Home A B")]
    [InlineData("B", "B", "", "")]
    [InlineData("", "B", "", "")]
    public void Closing_a_window_opens_the_next_one_of_the_back_stack(string before, string closing, string opened, string after)
    {
        foreach (var name in before.Split(' ', StringSplitOptions.RemoveEmptyEntries)) Stack.Add(new() { uiBase = Window(name) });
        RecordUIManager.OpenRecord(closing);
        Assert.Equal((opened, after), (string.Join(' ', Windows.mUIDic.Where(entry => entry.Value.isOpen).Select(entry => entry.Key)), Names));
    }

    [Fact]
    public void Window_whose_choice_cannot_be_restored_opens_anew_the_next_time()
    {
        var window = Window("A");
        var cameBack = false;
        Stack.Add(new()
        {
            uiBase = window,
            afterwards = () =>
            {
                cameBack = window.ComesBack;
                throw new InvalidOperationException();
            },
        });
        Assert.Throws<InvalidOperationException>(static () => RecordUIManager.OpenRecord("B"));
        Assert.Equal((true, false), (cameBack, window.ComesBack));
    }

    [Fact]
    public void Window_reopened_from_the_back_stack_brings_back_its_child_window()
    {
        bool? openBefore = null;
        Window("MainBtnUI").OpenWindow();
        RecordUIManager.AddRecord(new()
        {
            uiBase = Window("A"), hasChild = true, child = new() { uiBase = Window("Detail") }, isNeedCloseMainBtnUI = true,
            agent = () =>
            {
                openBefore = Windows.isOpenWindow("A");
                // Recording on the way back must not cost the new entry its place.
                RecordUIManager.AddRecord(new() { uiBase = Window("Other") });
            },
        });
        RecordUIManager.OpenRecord("B");
        Assert.Equal((false, true, true, false, "Other"), (openBefore, Windows.isOpenWindow("A"), Windows.isOpenWindow("Detail"), Windows.isOpenWindow("MainBtnUI"), Names));
    }
}
