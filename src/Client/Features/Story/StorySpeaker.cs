using System.Numerics;

namespace Veloria.Client;

/// <summary>One side of a story scene: large while it speaks, smaller and dimmed while it listens.</summary>
public sealed class StorySpeaker : Component
{
    static readonly Vector3 NorSize = new(1.5f, 1.5f, 1), SmallSize = new(1.2f, 1.2f, 1);
    static readonly Color listening = new(180 / 255f, 180 / 255f, 180 / 255f);

    [FromLayout] SceneObject HeadSprObj = null!, HeadBG = null!;
    [FromLayout] UISprite Head = null!;
    [FromLayout] UILabel speakerName = null!;
    [FromLayout] TweenPosition HeadMove = null!;
    [FromLayout] TweenAlpha HeadAlpha = null!;

    public void Speak(string name, int head)
    {
        Owner.Active = HeadBG.Active = speakerName.Enabled = true;
        speakerName.text = name;
        HeadSprObj.Scale = NorSize;
        Head.color = Color.White;
        Head.SetLargeHead(head);
    }

    public void Listen()
    {
        Owner.Active = speakerName.text != "";
        HeadSprObj.Scale = SmallSize;
        Head.color = listening;
        HeadBG.Active = speakerName.Enabled = false;
    }

    public void Leave() => (speakerName.text, Owner.Active) = ("", false);

    public void Rest() => HeadMove.Owner.Position = HeadMove.to;

    public void Enter()
    {
        HeadMove.Replay();
        HeadAlpha.Replay();
    }
}
