namespace Veloria.Client;

/// <summary>Freezes the fight for a while of real time, then switches its own object off.</summary>
public sealed class PlayCutIn : FxScript
{
    /// <summary>Milliseconds of the freeze, and before it.</summary>
    public float PlayTime = 1000, DelayTime;

    double Runtime, Nowtime;
    bool bPlay;

    /// <summary>What the player has chosen by now, which may have changed during the freeze.</summary>
    static float Speed => RoleControl.Existing?.GameSpeed ?? Global.NorGameSpeed;

    static bool IsFighting => FightRender.Instance.isFight();

    protected override void FirstFrame()
    {
        Nowtime = Time.Real;
        if (DelayTime != 0) return;
        if (IsFighting) Freeze();
        else Owner.Active = false;
    }

    protected override void Frame()
    {
        if (!IsFighting) return;
        Runtime += (Time.Real - Nowtime) * 1000;
        Nowtime = Time.Real;
        if (!bPlay)
        {
            if (Runtime > DelayTime) Freeze();
        }
        else if (Runtime > PlayTime)
        {
            Time.Scale = Speed;
            bPlay = false;
            Owner.Active = false;
        }
    }

    void Freeze()
    {
        Runtime = 0;
        Time.Scale = 0;
        bPlay = true;
    }

    // Hidden or destroyed in mid-freeze, nothing else would start the game's time again.
    protected override void SwitchedOff()
    {
        if (bPlay && Time.Scale == 0) Time.Scale = Speed;
        bPlay = false;
    }
}
