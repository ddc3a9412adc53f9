using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

// What decides which buttons the home screen has.
partial class TcpReceiveBuf
{
    [Receives(S2C_PowerTipsResponse)]
    void ReceivePowerTipsResponse(byte[] content) => PlayerInfoUI.Existing?.PowerTipsResponse(Program.GetInfo<PBPowerTipsResponse>(content));

    [Receives(S2C_FBShareResponse)]
    void ReceiveShareResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBShareResponse>(content);
        MainBtnUI.Existing?.SetFBIcon(reply.share, reply.like, reply.bind);
    }

    [Receives(S2C_FBShareGetAwardResponse)]
    void ReceiveGetAwardResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBShareGetAwardResponse>(content);
        if (reply.result != "") return;
        MainBtnUI.Existing?.RemoveFBIcon(reply.type);
        if (reply.type == 0) Client.FBShare = false;
        else if (reply.type == 1) Client.FBLike = false;
        else if (reply.type == 2) Client.BindAccount = false;
        if (reply.awards.Count > 0) MainBtnUI.Existing?.AddFBReward(reply.awards.ConvertAll(static award => new ActiveTaskReward(mId: award.iid, mType: award.type, mNum: award.num)));
    }
}
