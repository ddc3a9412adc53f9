namespace Veloria.Client;

/// <summary>A rebirth window for jewels alone. No button leads here; the home screen opens <see cref="ReliveTagUI"/>.</summary>
public sealed class JewelReliveUI : RebirthWindow<JewelReliveUI>
{
    static readonly PressTable<JewelReliveUI> releases = CommonPresses()
        .On("CloseUI", static ui => ui.CloseSelf())
        .On("JewelObj", static ui => ui.ListJewels())
        .On("helpBtn", static _ => HelpUI.Show(HelpType.JewelRelive))
        .On("nirvanaBtn", static ui => ui.PromptForJewel())
        .On("OKBtn", static ui => ui.SendJewel());

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        SetPrice(GlobalValueType.Global_JewelReliveCost);
        Reset();
    }

    protected override void Reset() => ResetJewel();
}
