using System.Globalization;

namespace Veloria.Client;

/// <summary>A page that the server shows once with each login, unless the player has had enough of it for the day.</summary>
public sealed class LoginAdUI : UIBase<LoginAdUI>
{
    [FromLayout] WebView page = null!;
    [FromLayout] SceneObject sprite_check = null!;

    bool ischeck;

    static readonly PressTable<LoginAdUI> presses = new PressTable<LoginAdUI>()
        .On("CloseAdBtn", ui => ui.OpenOrCloseAdUI(""))
        .On("closeTips", ui => ui.SwitchForToday());

    static string Today => Client.Clock.GetLocalNow().ToString("d", CultureInfo.InvariantCulture);

    public override void OnGetPressMessageOver(SceneObject pressed) => presses.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        Tick(Client.GameSetting.openAdTime == Today);
        if (ischeck) Client.AdUrl = "";
        OpenOrCloseAdUI(Client.AdUrl);
    }

    void OpenOrCloseAdUI(string Adurl)
    {
        if (Adurl == "")
        {
            page.Hide();
            CloseSelf();
            return;
        }
        page.Load(Adurl);
        Client.AdUrl = "";
    }

    void Tick(bool on) => sprite_check.Active = ischeck = on;

    void SwitchForToday()
    {
        Tick(!ischeck);
        Client.GameSetting.openAdTime = ischeck ? Today : "";
        Client.SaveData();
    }
}
