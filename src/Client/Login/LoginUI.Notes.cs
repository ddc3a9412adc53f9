namespace Veloria.Client;

// The publisher's news, beside the login.
partial class LoginUI
{
    [FromLayout] ChildUICtrl NoteObj = null!;
    [FromLayout] WebView noteView = null!;

    /// <summary>Opens the news, or closes them when there is nothing to tell.</summary>
    public void OpenNoteInfo(string _note)
    {
        if (_note == "")
        {
            CloseWebNote();
            NoteObj.Close(true);
            return;
        }
        NoteObj.Open(true);
        noteView.Load(Notices.LoginPage);
    }

    void CloseWebNote() => noteView.Hide();
}
