using System.Globalization;

namespace Veloria.Client;

/// <summary>A window that runs queued lines from right to left.</summary>
public abstract class Banner<TSelf> : UIBase<TSelf> where TSelf : Banner<TSelf>, new()
{
    const float LabelDepth = -101;

    public UILabel mLabel = null!;
    [FromLayout] float mBeginPos = 320, mEndPos = -320;

    /// <summary>Units a second.</summary>
    [FromLayout] float mfSpeed;

    float lineWidth;

    /// <summary>The lines that wait, the next one first.</summary>
    public List<string> AllMsg { get; } = [];

    protected override void Frame()
    {
        var at = mLabel.Owner.Position;
        if (mLabel.text == "") StartLine();
        else if (at.X > mEndPos - lineWidth) mLabel.Owner.Position = at with { X = at.X - mfSpeed * Time.Delta };
        else
        {
            mLabel.text = "";
            LineHasLeft();
        }
    }

    protected virtual void LineHasLeft() { }

    void StartLine()
    {
        if (AllMsg.Count == 0)
        {
            CloseSelf();
            return;
        }
        mLabel.Owner.Position = new(mBeginPos, mLabel.Owner.Position.Y, LabelDepth);
        mLabel.text = AllMsg[0];
        lineWidth = mLabel.relativeSize.X * mLabel.Owner.Scale.X;
        AllMsg.RemoveAt(0);
    }
}

/// <summary>The server's announcements, one straight after the other.</summary>
public sealed class MessageHorseLampUI : Banner<MessageHorseLampUI>
{
    public void ReceiveBroadcastResponse(PBBroadcastResponse push)
    {
        if (push.content == "") return;
        if (!isOpen) UIManager.Instance.OpenUI(Name);
        AllMsg.Add(push.content);
    }
}

/// <summary>News of other players, with a pause between the lines. The home screen fetches them and opens it.</summary>
public sealed class MessageWorldHorseLampUI : Banner<MessageWorldHorseLampUI>
{
    const float ShortestPause = 5, LongestPause = 10;

    [FromLayout] SceneObject parentObj = null!;

    /// <summary>The pause before the next line and how much of it is over, in seconds.</summary>
    public float PlayTimeGap { get; private set; } = ShortestPause;
    public float CurPlayTime { get; private set; }

    /// <summary>Puts heroes' names in the place of their ids, which stand between dollar signs.</summary>
    public static List<string> ChangeItemToName(List<string> lines) => lines.ConvertAll(static line => string.Concat(line.Split('$').Select(
        static piece => int.TryParse(piece, CultureInfo.InvariantCulture, out var id) ? RoleTable.Instance.getRoleData(id)?.mName ?? piece : piece)));

    public void ReceiveWorldBroadcastResponse(PBWorldBroadcastResponse reply) =>
        AllMsg.InsertRange(reply.mine == 1 ? 0 : AllMsg.Count, ChangeItemToName(reply.content));

    public override void OpenWindow()
    {
        base.OpenWindow();
        Pause();
        CurPlayTime = PlayTimeGap;
    }

    protected override void FixedStep()
    {
        if (parentObj.Active) return;
        if (CurPlayTime < PlayTimeGap) CurPlayTime += Time.Step;
        if (CurPlayTime < PlayTimeGap || AllMsg.Count == 0) return;
        CurPlayTime = 0;
        parentObj.Active = true;
    }

    protected override void Frame()
    {
        if (parentObj.Active) base.Frame();
    }

    protected override void LineHasLeft()
    {
        if (AllMsg.Count == 0) CloseSelf();
        else Pause();
    }

    void Pause()
    {
        parentObj.Active = false;
        CurPlayTime = 0;
        PlayTimeGap = World.Random.Range(ShortestPause, LongestPause);
    }
}
