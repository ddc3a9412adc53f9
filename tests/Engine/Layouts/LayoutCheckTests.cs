using Veloria.Engine;

namespace Veloria.Tests.Engine.Layouts;

public sealed class ShopUI : Component
{
    internal UILabel hint = null!;

    public void MenuClosed() { }
}

public sealed class LayoutCheckTests : IDisposable
{
    readonly LayoutFolder folder = new();
    public void Dispose() => folder.Dispose();

    sealed class OneText : GameLink
    {
        public override string? Text(int id) => id == 7 ? "Tea" : null;
    }

    IReadOnlyList<string> Check(string inner)
    {
        folder.With("Shop/ShopUI.xml", $"<Window name=\"ShopUI\">\n{inner}\n</Window>");
        _ = folder.Store;
        folder.World.SetService<GameLink>(new OneText());
        folder.Layouts.HandledNames = type => type == typeof(ShopUI) ? ["CloseUI", "Item_*"] : null;
        folder.Layouts.Depths = new Dictionary<string, float> { ["ShopUI"] = 0, ["ShopUI/Box"] = -1900 };
        return LayoutCheck.Problems("Shop/ShopUI.xml");
    }

    const string Close = "<Button name=\"CloseUI\" touch=\"60 60\"/>";

    [Theory]
    [InlineData(Close + "<Button name=\"Item_5\" touch=\"60 60\"/><Node name=\"Box\" at=\"0 0 -1900\"/>", null)]
    [InlineData("<Button name=\"ClosUI\" touch=\"60 60\"/>" + Close, "button 'ClosUI' is not handled; nearest: 'CloseUI'")]
    [InlineData("<Node/>", "there is no button 'CloseUI'")]
    [InlineData(Close + Close, "several buttons are called 'CloseUI' (lines 2, 2)")]
    [InlineData(Close + "<Button name=\"Item_1\"/>", "button 'Item_1' has no touch box")]
    [InlineData(Close + "<Node scale=\"0.5\"><Button name=\"Item_1\" touch=\"80 120\"/></Node>", "button 'Item_1' is only 40 x 60 to the touch; 60 x 60 is the least")]
    [InlineData(Close + "<Sprite name=\"back\" sprite=\"btn\"><Label name=\"text\"/></Sprite>", "'text' stands inside the widget 'back', whose size would stretch it")]
    [InlineData(Close + "<Node><TweenAlpha callWhenFinished=\"MenuClosed\"/></Node>", null)]
    [InlineData(Close + "<Node><TweenAlpha callWhenFinished=\"MenuClose\"/></Node>", "nobody on 'ShopUI' has an operation 'MenuClose'")]
    [InlineData(Close + "<Node name=\"Box\" at=\"0 0 -5\"/>", "'Box' stands at depth -5 instead of -1900")]
    [InlineData(Close + "<Label name=\"FontLab_7\"/>", null)]
    [InlineData(Close + "<Label name=\"FontLab_8\"/>", "there is no text 8")]
    [InlineData(Close + "<Label name=\"text\" BaseLab=\"2\" size=\"20\"/>", "size has no effect: style 2 sets it")]
    [InlineData(Close + "<Label name=\"hint\"/>", "field hint of ShopUI lacks [FromLayout], so it takes no node")]
    [InlineData(Close + "<Label name=\"text\" field=\"hint\"/>", "field hint of ShopUI lacks [FromLayout]")]
    [InlineData(Close + "<Sprite sprite=\"clos\"/>", "atlas UIAtlas has no sprite 'clos'; nearest: 'close'")]
    public void Each_fault_is_found_once_with_its_line(string inner, string? problem)
    {
        var problems = Check(inner);
        if (problem == null) Assert.Empty(problems);
        else Assert.Matches(@"^Shop/ShopUI\.xml:[12]: " + System.Text.RegularExpressions.Regex.Escape(problem) + "$", Assert.Single(problems));
    }
}
