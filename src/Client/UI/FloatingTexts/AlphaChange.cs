namespace Veloria.Client;

/// <summary>Fades all widgets on its object and below between two opacities.</summary>
public sealed class AlphaChange : Component
{
    Widget[] changeColor = [];

    /// <summary>How far it is from <see cref="m_from"/>, 0, to <see cref="m_to"/>, 1.</summary>
    public float factor;
    double starttime;
    public bool bStart = true;
    bool bReset;
    public float m_from, m_to;

    /// <summary>Change of <see cref="factor"/> in a second.</summary>
    public float m_speed = 1;
    [FromLayout] float m_DelayTime;

    /// <summary>Ends the fade so long after its delay; 0 for no end.</summary>
    [FromLayout] float m_OverTime;

    /// <summary>0 once, each time the other way; 1 over and over; 2 back and forth.</summary>
    [FromLayout] int type;
    public SceneObject? eventReceiver;
    public string callWhenFinished = "";

    protected override void Created()
    {
        changeColor = [.. Owner.AllBelow<Widget>()];
        ResetValue();
    }

    protected override void FirstFrame() => setStart();

    public void setStart() => starttime = Time.Game;

    public void ResetValue() => SetAlpha(m_from);

    /// <param name="flag">False fades the way back.</param>
    public void Play(bool flag)
    {
        changeColor = [.. Owner.AllBelow<Widget>()];
        if (!flag)
        {
            m_speed = -MathF.Abs(m_speed);
            factor = 0;
        }
        bReset = true;
    }

    protected override void Frame()
    {
        if (bReset)
        {
            bReset = false;
            setStart();
            bStart = true;
        }
        if (!bStart) return;
        var since = Time.Game - starttime;
        if (since > m_DelayTime && changeColor.Length > 0 && type is >= 0 and <= 2) Fade();
        if (m_OverTime > 0 && since > m_OverTime + m_DelayTime) bStart = false;
    }

    void Fade()
    {
        factor += m_speed * Time.Delta;
        var over = factor is > 1 or < 0;
        if (type == 1 ? factor < 0 : over)
        {
            factor = type == 1 || factor > 1 ? 1 : 0;
            if (type != 1) m_speed = -m_speed;
        }
        SetAlpha(factor * m_to + (1 - factor) * m_from);
        if (type != 0 || !over) return;
        bStart = false;
        eventReceiver ??= Owner;
        if (callWhenFinished.Length > 0) eventReceiver.Send(callWhenFinished, this);
    }

    void SetAlpha(float alpha)
    {
        foreach (var widget in changeColor) widget.alpha = alpha;
    }
}
