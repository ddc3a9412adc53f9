using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;

namespace Veloria.Tests.Client.Home;

public class HomeSizeTests
{
    [Theory]
    [InlineData(1136, 640)]
    [InlineData(1920, 1080)]
    [InlineData(1024, 768)]
    [InlineData(1440, 960)] // the fewest units across
    public void Home_screen_fits_the_largest_amounts_and_all_buttons(int width, int height)
    {
        using var game = HeadlessGame.LoggedIn();
        var space = game.World.Service<WindowSpace>();
        space.Resize(width, height);
        (game.Player.level, game.Player.vip, game.Player.nick_name) = (100, 12, "Wwwwwww");
        (game.Player.curPower, game.Player.maxPower) = (1200, 200);
        HeadlessGame.Client.MoneyData[mMoneyType.MONEY_GOLD] = 123456789;
        HeadlessGame.Client.MoneyData[mMoneyType.MONEY_DIAMOND] = 1234567;
        MainBtnUI.Instance.OpenWindow();
        foreach (var button in MainBtnUI.Instance.topBtnGrid.Owner.Children) button.Active = true;
        MainBtnUI.Instance.topBtnGrid.Reposition();
        game.Step(80);

        List<SceneObject> things = [.. Screen.Shown("MainBtnUI/Header"), .. Screen.Shown("PlayerInfoUI/counter")];
        things.AddRange(from button in Screen.Shown("MainBtnUI").Single().AllBelow<MobUIClickButton>() where button.Owner.GetAbove<AtEdge>()!.Owner.Name != "Header" select button.Owner);
        Assert.True(things.Count > 30);
        var places = things.ConvertAll(static thing => (Name: thing.Path, Parts: thing.AllBelow<Widget>().Where(static part => part is { Enabled: true } and not UILabel { text: "" }).Select(static part => Bounds.OfWidgets(part.Owner, null)).ToArray()));
        var edge = space.Size / 2;
        var faults = new List<string>();
        for (var i = 0; i < places.Count; i++)
        {
            var (name, parts) = places[i];
            if (parts.Any(part => part.Min.X < -edge.X || part.Max.X > edge.X || part.Min.Y < -edge.Y || part.Max.Y > edge.Y))
                faults.Add($"{name} leaves the screen");
            faults.AddRange(from other in places.Skip(i + 1) where parts.Any(part => other.Parts.Any(its => Overlap(part, its))) select $"{name} meets {other.Name}");
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    static bool Overlap(Bounds one, Bounds other) =>
        MathF.Min(one.Max.X, other.Max.X) - MathF.Max(one.Min.X, other.Min.X) > 1 && MathF.Min(one.Max.Y, other.Max.Y) - MathF.Max(one.Min.Y, other.Min.Y) > 1;
}
