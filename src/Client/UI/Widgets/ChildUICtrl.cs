namespace Veloria.Client;

/// <summary>A part of a window that comes and goes by itself, with clips of its own.</summary>
public sealed class ChildUICtrl : Component, ITouchGate
{
    bool playCloseAnim;
    Animation? ani;

    bool ITouchGate.TakesTouches => !playCloseAnim;

    protected override void Created() => ani = Get<Animation>();

    public void Open(bool isNeedPlay)
    {
        Owner.Active = true;
        if (playCloseAnim)
        {
            playCloseAnim = false;
            ani?.Stop("window_close");
        }
        if (isNeedPlay) ani?.Play("window_open");
    }

    public void Close(bool isNeedPlay)
    {
        if (isNeedPlay && Owner.ActiveInScene && ani?.Play("window_close") == true) playCloseAnim = true;
        else Owner.Active = playCloseAnim = false;
    }

    protected override void FixedStep()
    {
        if (playCloseAnim && ani?.IsPlaying("window_close") != true) Owner.Active = playCloseAnim = false;
    }
}
