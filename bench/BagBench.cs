/*
 * Compares the cost of a scrolling frame when the bag holds 1,000 kinds of item with the cost when
 * it holds 30. Run enters the game, adds made-up rows to the item table and lets Scrolling fill
 * the client's item list, open the bag and time frames that drag it down and up. Each size keeps
 * the least of three rounds, and the quotient may be at most 1.5.
 */
using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Engine.Raylib;
using Veloria.Play;
using Veloria.Tables;

namespace Veloria.Bench;

/// <summary>The bag while it scrolls: its frame must not grow with what it holds.</summary>
static class BagBench
{
    const string Figure = "bag: scrolling frame with 1,000 kinds / with 30";
    const int Few = 30, Many = 1000, FirstItem = 200_000, Rounds = 3;
    const float UnitsAFrame = 12;

    public static IEnumerable<(string name, double value, double limit)> Run()
    {
        // Without a display the figure is infinite, so it misses its limit instead of vanishing.
        if (!VirtualDisplay.Ready()) return [(Figure, double.PositiveInfinity, 1.5)];
        using var simulation = new Simulation(seed: 1, (1136, 640));
        var driver = new SimulationDriver { Simulation = simulation };
        driver.Enter(Start.Veteran);
        AddKinds();
        using var window = new GameWindow(simulation.Game.World, "Veloria") { FrameCap = 0 };
        double few = double.MaxValue, many = double.MaxValue;
        // In turns, so that both meet the same disturbances.
        for (var round = 0; round < Rounds; round++)
            (few, many) = (Math.Min(few, Scrolling(driver, window, Few)), Math.Min(many, Scrolling(driver, window, Many)));
        return [(Figure, many / few, 1.5)];
    }

    static void AddKinds()
    {
        var table = ItemInfoTable.Instance;
        string Cell(string column, int id) => column switch
        {
            nameof(ItemInfo.mID) => $"{id}",
            nameof(ItemInfo.mItemIcon) => $"{8301 + id % 4}",
            nameof(ItemInfo.mItemAltas) => "ItemAtlas",
            _ => "0",
        };
        var rows = Enumerable.Range(FirstItem, Many).Select(id => string.Join('\t', table.Columns.Select(column => Cell(column, id))));
        // The rows go in as tab-separated text with the column names on top, through the table's
        // own loader. They must be there before Scrolling puts their ids into the bag.
        table.loadItemInfoTable(string.Join('\n', rows.Prepend(string.Join('\t', table.Columns))));
    }

    static double Scrolling(SimulationDriver driver, GameWindow window, int kinds)
    {
        var held = GameClient.Instance.mItemList;
        held.Clear();
        foreach (var id in Enumerable.Range(FirstItem, kinds)) held[id] = new PBItemInfo { bid = id, num = id % 500 + 1 };
        driver.Open("PackUI");
        var list = PackUI.Instance.ItemGridObj;
        // The height of the rows less the visible height, which is what remains to be scrolled.
        var way = kinds / list.maxPerLine * list.cellHeight - list.view.panel.clipRange.W;
        var travelled = 0f;
        return Frames.Milliseconds(() =>
        {
            // Down to the end and up again.
            travelled = (travelled + UnitsAFrame) % (2 * way);
            // The amount swings between 0 and 1: it is 0 when travelled is 0, 1 at way, 0.5 at one
            // and a half times way, and near 0 again just before the remainder starts anew.
            list.view.SetDragAmount(0, 1 - Math.Abs(travelled / way - 1), updateScrollbars: true);
            window.Frame(GameWindow.UsualStep);
        })[0];
    }
}
