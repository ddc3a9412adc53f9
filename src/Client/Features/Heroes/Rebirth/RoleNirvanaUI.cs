namespace Veloria.Client;

/// <summary>A rebirth window for heroes alone. No button leads here; the home screen opens <see cref="ReliveTagUI"/>.</summary>
public sealed class RoleNirvanaUI : RebirthWindow<RoleNirvanaUI>
{
    static readonly PressTable<RoleNirvanaUI> releases = CommonPresses("roleListBg")
        .On("CloseUI", static ui => ui.CloseSelf())
        .On("Jewel", static ui => { if (Gates.Pass(OpenUILevel.JEWEL)) ui.CloseSelf(); })
        .On("HeadObj", static ui => ui.ListHeroes())
        .On("helpBtn", static _ => HelpUI.Show(HelpType.Relive))
        .On("nirvanaBtn", static ui => ui.AskToConfirm(ui.heroId >= 0))
        .On("OKBtn", static ui => ui.Confirm())
        .OnPrefix("Role", static (ui, id) => ui.SetSelectedHeroInfo(id));

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        SetPrice(GlobalValueType.Global_HeroReliveCost);
        Reset();
    }

    void Confirm()
    {
        nirvanaWarningObj.Active = false;
        ReliveSaveRequest();
    }
}
