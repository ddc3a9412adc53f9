using System.Numerics;

namespace Veloria.Client;

// A step lifts a copy of its control in front of everything else, with a pointer beside it.
partial class BranchGuid
{
    const string Holder = "GuidObj";
    const int NoCopy = 1, ScrollDown = -1, ScrollDownWide = -2, ScrollAcross = -3;
    const float DimmedZ = -1900, RaisedZ = -2000;

    /// <summary>What hangs on the control while its step lasts.</summary>
    public SceneObject? mGuidObj { get; private set; }

    /// <summary>Darkens the windows behind it.</summary>
    public SceneObject? mAlphaBlockObj { get; private set; }

    void Raise(SceneObject target, GuidInfo step)
    {
        ScrollTo(target, step);
        var holder = mGuidObj = new SceneObject(Holder);
        holder.Add<UIPanel>();
        if (step.mEX != NoCopy) CopyInto(holder, target);
        holder.SetParent(target, keepWorld: false);
        if (step.mAlphaBlock) Dim();
        if (step.mBlock)
        {
            Put("Guid/Block", holder);
            holder.WorldPosition = holder.WorldPosition with { Z = RaisedZ };
        }
        if (Put(step.mGuidPreFab + Variant(target, step), holder) is { } pointer) SayOn(pointer, step.mSayInfo);
        Global.changeLayerIncludeChildren(holder, WindowSpace.Layer);
    }

    static void ScrollTo(SceneObject target, GuidInfo step)
    {
        if (step.mEX is not (ScrollDown or ScrollDownWide or ScrollAcross)) return;
        if (target.GetBelow<UIDragPanelContents>() is not { } cell) return;
        if (cell.draggablePanel == null) cell.FindDraggablePanel();
        var at = target.WorldPosition;
        cell.draggablePanel?.MoveByWorld(step.mEX == ScrollAcross ? new(step.mDragMove - at.X, 0, 0) : new(0, step.mDragMove - at.Y, 0));
    }

    static void CopyInto(SceneObject holder, SceneObject target)
    {
        var copy = target.Copy(holder);
        (copy.Position, copy.Rotation, copy.Scale) = (default, default, Vector3.One);
        RaisedPresses.PassOn(holder, copy, target);
        // Another guide may be holding the same control.
        while (copy.FindDeep(Holder) is { } other) other.DestroyNow();
        foreach (var cell in copy.AllBelow<UIDragPanelContents>(inactive: true))
        {
            cell.Enabled = false;
            cell.Get<BoxCollider>()?.Enabled = true;
        }
    }

    void Dim()
    {
        if (Put("Guid/AlphaBlock", UIManager.UIManagerObj) is not { } layer) return;
        layer.GetOrAdd<UIPanel>();
        layer.WorldPosition = new(0, 0, DimmedZ);
        mAlphaBlockObj = layer;
    }

    static SceneObject? Put(string asset, SceneObject below)
    {
        if (asset.EndsWith('/') || AssetStore.Find<SceneObject>(asset) is not { } found) return null;
        var put = found.Copy(below);
        put.Position = default;
        return put;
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
        mGuidObj?.Destroy();
        mAlphaBlockObj?.Destroy();
        mGuidObj = mAlphaBlockObj = null;
    }
}
