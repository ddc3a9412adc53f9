namespace Veloria.Client;

// What decides which buttons the home screen has.
partial class TcpReceiveBuf
{
    [Receives]
    void ReceivePowerTipsResponse(PBPowerTipsResponse reply) => PlayerInfoUI.Existing?.PowerTipsResponse(reply);

    [Receives]
    void ReceiveShareResponse(PBShareResponse reply)
    {
        MainBtnUI.Existing?.SetFBIcon(reply.share, reply.like, reply.bind);
    }

    [Receives]
    void ReceiveGetAwardResponse(PBShareGetAwardResponse reply)
    {
        if (reply.result != "") return;
        MainBtnUI.Existing?.RemoveFBIcon(reply.type);
        if (reply.type == 0) Client.FBShare = false;
        else if (reply.type == 1) Client.FBLike = false;
        else if (reply.type == 2) Client.BindAccount = false;
        if (reply.awards.Count > 0)
            MainBtnUI.Existing?.AddFBReward(reply.awards.ConvertAll(static award => new ActiveTaskReward(mId: award.iid, mType: award.type, mNum: award.num)));
    }
}
