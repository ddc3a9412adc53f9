using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    const int GuideTries = 5;

    int guideRefusals;

    /// <summary>A guide point that wasn't taken is sent again: at once, then after growing pauses, and in the end no more.</summary>
    [Receives(S2C_PlayerGuideResponse)]
    void ReceivePlayerGuideResponse(byte[] content)
    {
        if (Program.GetInfo<PBNewPlayerGuideResponse>(content).result == "") guideRefusals = 0;
        else if (guideRefusals < GuideTries)
        {
            var pause = guideRefusals == 0 ? 0 : 1 << guideRefusals;
            guideRefusals++;
            World.Current.Scheduler.After(pause, static () => TcpSendBuf.Instance.SendPlayerGuide());
        }
    }
}
