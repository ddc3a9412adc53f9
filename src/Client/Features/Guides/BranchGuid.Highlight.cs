namespace Veloria.Client;

// A step lifts a copy of its control in front of everything else, with a pointer beside it.
partial class BranchGuid
{
    const int NoCopy = 1, ScrollDown = -1, ScrollDownWide = -2, ScrollAcross = -3;

    Highlight? highlight;

    /// <summary>What hangs on the control while its step lasts.</summary>
    public SceneObject? mGuidObj => highlight?.Owner;

    public SceneObject? mAlphaBlockObj => highlight?.Dimming;

    void Raise(SceneObject target, GuidInfo step)
    {
        ScrollTo(target, step);
        // A step that only hints at a control leaves the press to the control itself.
        highlight = Highlight.On(target, copied: step.mEX != NoCopy && (step.mBlock || step.mEX < 1));
        highlight.Refused = () => GuidManager.Instance.Abandon(this);
        if (step.mAlphaBlock) highlight.Dim();
        if (step.mBlock)
        {
            highlight.Block();
            highlight.Lift();
        }
        if (highlight.Point(step.mGuidPreFab + Variant(target, step)) is { } pointer) SayOn(pointer, step.mSayInfo);
    }

    static void ScrollTo(SceneObject target, GuidInfo step)
    {
        if (step.mEX is not (ScrollDown or ScrollDownWide or ScrollAcross)) return;
        if (target.GetBelow<UIDragPanelContents>() is not { } cell) return;
        if (cell.draggablePanel == null) cell.FindDraggablePanel();
        var at = target.WorldPosition;
        cell.draggablePanel?.MoveByWorld(step.mEX == ScrollAcross ? new(step.mDragMove - at.X, 0, 0) : new(0, step.mDragMove - at.Y, 0));
    }

    /// <summary>Pointers that come in several forms, for controls at different places.</summary>
    static string Variant(SceneObject target, GuidInfo step) => step.mEX switch
    {
        ScrollDownWide => target.Position.X switch { <= -150 => "EX1", <= 0 => "EX2", <= 150 => "EX3", _ => "EX4" },
        ScrollDown when target.WorldPosition.X > 0 => "EX",
        _ => "",
    };

    static void SayOn(SceneObject pointer, string text)
    {
        if (text == "") return;
        foreach (var label in pointer.AllBelow<UILabel>(inactive: true))
            if (label.Owner.Name == "GuidLab")
            {
                label.text = text.Replace("NAME", PlayerText.Escape(GameClient.Instance.PlayerInfo.nick_name));
                label.effectStyle = UILabel.Effect.None;
            }
            else if (Layouts.TextIdOf(label.Owner.Name) is { } id) label.text = Dialogs.Text(id);
    }

    /// <summary>Takes away what a step has put up; a press on it that is still under way reaches its window all the same.</summary>
    public void DestroyGuidObj()
    {
        highlight?.Remove();
        highlight = null;
    }
}
