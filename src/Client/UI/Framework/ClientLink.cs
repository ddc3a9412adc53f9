namespace Veloria.Client;

/// <summary>What widgets ask of the game and tell it.</summary>
sealed class ClientLink : GameLink
{
    public override string Text(int id) => FontInfoTable.Instance.getFont(id);

    public override FontColorManager? LabelStyles => Global.getFontColorManager;

    public override float ScreenWidth => World.Current.Service<WindowSpace>().Width;

    public override void ButtonPressed(string name) => ReportPress(GuidFinType.GuidFin_BtnPress, name);

    public override void ButtonReleased(string name) => ReportPress(GuidFinType.GuidFin_BtnPressOver, name);

    public override void InputFocused(SceneObject field) => Report(GuidFinType.GuidFin_RefreshOver, "SelInput");

    // A guide that waits for the "OKBtn" of a window doesn't mean that of a question over it.
    static void ReportPress(GuidFinType what, string name)
    {
        if (MessageBoxUI.Opened == null) Report(what, name);
    }

    static void Report(GuidFinType what, string name) => GuidManager.Instance.CheckNextGuid(what, name);
}
