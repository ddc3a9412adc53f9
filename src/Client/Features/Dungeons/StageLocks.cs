namespace Veloria.Client;

/// <summary>What a press on a stage says that can't be entered yet.</summary>
static class StageLocks
{
    const int WinFirst = 25001;

    public static void ShowTip() => MessageBoxManager.Instance.AddShowTips(Dialogs.Text(Texts.StillLocked) + Dialogs.Text(WinFirst));
}
