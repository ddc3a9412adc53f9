namespace Veloria.Client;

/// <summary>A rebirth window for costumes alone. No button leads here; the home screen opens <see cref="ReliveTagUI"/>.</summary>
public sealed class FashionReliveUI : RebirthWindow<FashionReliveUI>
{
    static readonly PressTable<FashionReliveUI> releases = CommonPresses("fashionListBg")
        .On("CloseUI", static ui => ui.CloseSelf())
        .On("FashionObj", static ui => ui.ListCostumes())
        .On("helpBtn", static _ => HelpUI.Show(HelpType.FashionRelive))
        .On("nirvanaBtn", static ui => ui.ConfirmCostume())
        .On("OKBtn", static ui => ui.SendCostume())
        .OnPrefix("FashionItem", static (ui, id) => ui.SetSelectedFashionInfo(id));

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        SetPrice(GlobalValueType.Global_FashionReliveCost);
        Reset();
    }

    protected override void Reset() => ResetCostume();
}
