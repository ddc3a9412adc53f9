using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;

namespace Veloria.Tests.Client.UI.Sample;

public sealed record Ware(int Id, string Name, int Price);

/// <summary>A window as windows are written here; docs/add-a-window.md walks through it.</summary>
public sealed class TeaShopUI : UIBase<TeaShopUI>
{
    const int Shop = 1, MostAtOnce = 99;

    [FromLayout] UIGrid wares = null!;
    [FromLayout] SceneObject wareRow = null!;
    [FromLayout] UIDraggablePanel dragPanel = null!;
    [FromLayout] UILabel count = null!;
    [FromLayout] Countdown closes = null!;

    /// <summary>What the server sells, set by the answer's handler.</summary>
    [Fresh] public List<Ware> Stock = [];
    [Fresh] public long ClosesAt;

    Stepper amount = null!;
    Ware? chosen;
    readonly HoldRepeat more = new(first: 11);

    static readonly PressTable<TeaShopUI> releases = new PressTable<TeaShopUI>()
        .On("CloseUI", ui => ui.CloseAndBack())
        .On("upBtn", ui => ui.amount.Add(1))
        .On("downBtn", ui => ui.amount.Add(-1))
        .On("up10Btn", ui => ui.more.Release())
        .On("BuyBtn", ui => ui.Buy())
        .On("HelpBtn", _ => HelpUI.Show(HelpType.Tower))
        .On("GuildBtn", ui => { if (Gates.Pass(OpenUILevel.GUILD)) ui.GoTo(UIName.GUILD_UI); })
        .OnPrefix("Ware_", (ui, id) => ui.Choose(id));

    static readonly PressTable<TeaShopUI> presses = new PressTable<TeaShopUI>()
        .On("up10Btn", ui => ui.more.Press(_ => ui.amount.Add(10)));

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OnGetChildrenMessage(SceneObject pressed) => presses.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        wareRow.Active = false;
        amount = new(number => count.text = $"{number}");
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        chosen = null;
        amount.Start(MostAtOnce);
        closes.Until(ClosesAt, over: CloseAndBack);
        ShowWares();
    }

    public override void CloseWindow()
    {
        more.Release();
        base.CloseWindow();
    }

    protected override void FixedStep() => more.Step();

    void ShowWares()
    {
        wares.Fill(wareRow, Stock, (row, ware) =>
        {
            row.SetText("name", ware.Name);
            row.SetText("price", new Cost(0, mMoneyType.MONEY_GOLD, ware.Price).Price());
            row.SetSprite("moneyIcon", "DW-qian");
            row.GetBelow<RewardCell>()?.Show(ware.Id, 1);
        }, ware => $"Ware_{ware.Id}");
        dragPanel.ResetPosition();
    }

    void Choose(int id)
    {
        chosen = Stock.Find(ware => ware.Id == id);
        foreach (var ware in Stock) wares.Owner.Child($"Ware_{ware.Id}")?.SetSprite("back", ware.Id == id ? "row-on" : "row");
    }

    void Buy()
    {
        if (chosen is not { } ware) return;
        if (new Cost(0, mMoneyType.MONEY_GOLD, ware.Price * amount.Value).IsShort) Dialogs.Tip(281);
        else Dialogs.Confirm($"{amount.Value} x {ware.Name}?", () => Dialogs.Ask(server => server.BuyItemRequest(Shop, 0, ware.Id, 1, amount.Value)));
    }

    /// <summary>The answer to a purchase; its handler has closed the waiting box.</summary>
    public void Bought(string result)
    {
        if (!Dialogs.IsRefused(result)) ShowWares();
    }
}
