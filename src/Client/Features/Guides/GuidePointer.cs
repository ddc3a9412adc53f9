using System.Numerics;

namespace Veloria.Client;

/// <summary>A finger on a control, and a speech bubble on the side of it where the screen has room.</summary>
public sealed class GuidePointer : Component
{
    const float Margin = 10, Gap = 56, MostReach = 90, BottomRow = 100;

    /// <summary>Width of the columns of buttons at the sides of the home screen. Hands, and words that hold nothing up, leave them free.</summary>
    const float SideColumn = 104;

    /// <summary>How far it stands before its control. A raised one may be a figure, which has depth. On the map figures and clouds stand near it.</summary>
    const float Nearer = 30, NearerOnMap = 200, NearerRaised = 250;

    /// <summary>Seconds for which words stay that hold nothing up: then they give free what they cover.</summary>
    const float ReadingTime = 6;

    /// <summary>Seconds for which a hand stays that holds nothing up: whoever hasn't followed it by then doesn't want to.</summary>
    const float PointingTime = 40;

    const float JumpTime = 0.6f, Jumps = 2, JumpSize = 0.5f;

    [FromLayout] SceneObject hand = null!, ripple = null!, speech = null!;
    [FromLayout] UILabel GuidLab = null!;
    [FromLayout] Vector2 speechSize;

    /// <summary>Above or below the control the words would hide what they speak of.</summary>
    public bool Beside { get; set; }

    double jumpsSince = double.NegativeInfinity;
    float readFor, pointedFor;

    /// <summary>
    /// All guides use the same two pointers. The guide table names more, for different sides, but any name gives one of these two.
    /// </summary>
    public static void Provide(AssetStore store) => store.Provide("Guid/", path => store.Load<SceneObject>("Prefabs/" + path switch
    {
        "Guid/Block" => "GuideBlock",
        "Guid/AlphaBlock" => "GuideDimming",
        _ => GuidFight.IsDialogPointer(path) ? "GuideNext" : "GuidePointer",
    }));

    /// <summary>Draws the eye of a player who has pressed something else.</summary>
    public void Jump() => jumpsSince = Time.Real;

    protected override void AfterFrame()
    {
        if (Owner.Parent?.Get<Highlight>() is not { Owner: { WorldScale: { X: not 0, Y: not 0 } inherited } holder } highlight) return;
        var box = highlight.Pressable.Get<BoxCollider>();
        var at = highlight.Spot;
        Owner.Scale = new(1 / inherited.X, 1 / inherited.Y, 1);
        var nearer = highlight.IsLifted ? NearerRaised : DungeonMapUI.Opened != null ? NearerOnMap : Nearer;
        Owner.WorldPosition = new(at, holder.WorldPosition.Z - nearer);

        var screen = World.Service<WindowSpace>().Size / 2;
        // The hand comes from below right, unless the edge is there.
        var size = SizeNow;
        hand.Scale = new(at.X > screen.X - SideColumn ? -size : size, at.Y < MostReach - screen.Y ? -size : size, 1);
        pointedFor += Time.RealDelta;
        hand.Active = ripple.Active = highlight.IsLifted || pointedFor < PointingTime;
        // The speech bubble stays hidden while a window shows the rewards of the last press.
        speech.Active = GuidLab.text != "" && !highlight.WindowShowsRewards && (highlight.IsLifted || readFor < ReadingTime);
        if (speech.Active) readFor += Time.RealDelta;
        var reach = Vector2.Abs(((box?.size ?? default) * highlight.Pressable.WorldScale).AsVector2()) / 2 + speechSize / 2;
        var room = screen - speechSize / 2 - new Vector2(highlight.IsLifted ? Margin : SideColumn, Margin);
        // Above the lower controls of a fight and below the portraits stand the heroes.
        // At the foot of the screen the words cover its buttons whole, keys and all.
        var atFoot = at.Y < BottomRow - screen.Y;
        var atEdge = Math.Abs(at.X) > screen.X - MostReach;
        var sideways = Beside || RoleControl.Opened != null && (atFoot || atEdge);
        // A control as tall as that is a figure, whose face stays free.
        var below = at.Y > 0 || reach.Y > 1.35f * speechSize.Y;
        var beside = sideways
            ? new Vector2(at.X + (at.X > 0 ? -1 : 1) * (reach.X + (atFoot ? Margin : Gap)), atFoot ? -room.Y : at.Y)
            : at + new Vector2(0, (below ? -1 : 1) * (reach.Y + Gap));
        speech.Position = new(Vector2.Clamp(beside, -room, room) - at, 0);
    }

    // Without its words a hand says little: whoever has read them, gone elsewhere and come back needs it no longer.
    protected override void SwitchedOff()
    {
        if (readFor >= ReadingTime) pointedFor = PointingTime;
    }

    float SizeNow => Time.Real - jumpsSince is < JumpTime and var since ? 1 + JumpSize * (float)Math.Abs(Math.Sin(since / JumpTime * Jumps * Math.PI)) : 1;
}
