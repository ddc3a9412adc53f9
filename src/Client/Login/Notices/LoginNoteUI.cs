namespace Veloria.Client;

/// <summary>The publisher's news. They show with each login, and whenever the player wants to read them again.</summary>
public sealed class LoginNoteUI : UIBase<LoginNoteUI>
{
    [FromLayout] ChildUICtrl NoteObj = null!;
    [FromLayout] WebView page = null!;

    static readonly PressTable<LoginNoteUI> presses = new PressTable<LoginNoteUI>().On("ClostNoteBtn", ui => ui.CloseNews());

    public override void OnGetPressMessageOver(SceneObject pressed) => presses.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        NoteObj.Open(true);
        page.Load(Notices.Page);
    }

    void CloseNews()
    {
        page.Hide();
        NoteObj.Close(true);
    }
}
