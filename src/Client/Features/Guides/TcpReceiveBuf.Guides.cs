namespace Veloria.Client;

partial class TcpReceiveBuf
{
    const int GuideTries = 5;

    int guideRefusals;

    /// <summary>A guide point that wasn't taken is sent again: at once, then after growing pauses, and in the end no more.</summary>
    [Receives]
    void ReceivePlayerGuideResponse(PBNewPlayerGuideResponse reply)
    {
        if (reply.result == "") guideRefusals = 0;
        else if (guideRefusals < GuideTries)
        {
            var pause = guideRefusals == 0 ? 0 : 1 << guideRefusals;
            guideRefusals++;
            World.Current.Scheduler.After(pause, static () => TcpSendBuf.Instance.SendPlayerGuide());
        }
    }
}
