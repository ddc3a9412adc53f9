using System.Numerics;

namespace Veloria.Client;

partial class WindowModel
{
    /// <summary>A finger that has moved farther was no tap.</summary>
    const float TapMove = 30;

    /// <summary>Each press and drag goes to all objects above that take touches.</summary>
    [FromLayout] bool bSendToParent;

    /// <summary>Hears of each press and drag.</summary>
    [FromLayout] SceneObject? SendObj;

    /// <summary>A tap plays a clip.</summary>
    public bool clickPlayAni = true;

    /// <summary>How far the finger has moved since the press, there and back both counted.</summary>
    Vector2 DeltaMove;

    /// <summary>The figure was tapped while it stood.</summary>
    protected abstract void PlayTap(Animation figure);

    public void OnPress(bool isDown)
    {
        SendObj?.Send("OnPress", isDown);
        if (isDown) DeltaMove = default;
        else
        {
            if (DeltaMove.X > TapMove || DeltaMove.Y > TapMove) return;
            if (clickPlayAni && mRoleAni?.IsPlaying(Idle) == true) PlayTap(mRoleAni);
        }
        SendUp("OnPress", isDown);
    }

    public void OnDrag(Vector2 delta)
    {
        DeltaMove += Vector2.Abs(delta);
        SendUp("OnDrag", delta);
        SendObj?.Send("OnDrag", delta);
    }

    void SendUp(string operation, object argument)
    {
        if (!bSendToParent) return;
        for (var above = Owner.Parent; above != null; above = above.Parent)
            if (above.Get<BoxCollider>() != null) above.Send(operation, argument);
    }

    protected void PlayThenStand(Animation figure, string clip)
    {
        figure.Play(clip);
        figure.CrossFadeQueued(Idle, 0.2f);
    }
}
