namespace Veloria.Client;

/// <summary>Asks the server once when the next hammer or ticket is due; the point itself comes as a push.</summary>
sealed class PointTimer(int type)
{
    const long Unknown = -1;

    long next;
    bool armed;

    /// <summary>Takes the time that a home reply names.</summary>
    public void Expect(long time)
    {
        if (time != Unknown) next = time;
    }

    public void Arm() => armed = true;

    /// <summary>A question that came too early brings no push, so a time in the future arms the timer by itself.</summary>
    public void Take(PBAddPointResponse reply)
    {
        next = reply.nextTime;
        armed |= next > GameClient.Instance.GetSynNowTime();
    }

    public void Step()
    {
        if (!armed || GameClient.Instance.GetSynNowTime() < next) return;
        armed = false;
        TcpSendBuf.Instance.RequestWallHammerTime(type, 0);
    }
}
