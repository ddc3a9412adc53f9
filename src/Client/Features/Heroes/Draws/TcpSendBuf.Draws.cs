namespace Veloria.Client;

partial class TcpSendBuf
{
    const int OpeningChest = 242;

    public void BoxHomeRequest() => Send(new PBBoxHomeRequest { pid = OwnId });

    public void BoxOpenRequest(int rewardType, int isFree, int rewardnum)
    {
        if (RewardUI.Existing is { isRewardOK: false } or { isPalyGainItemOver: false }) return;
        RewardUI.Existing?.isRewardOK = false;
        Send(new PBBoxOpenRequest { pid = OwnId, type = rewardType, free = isFree, num = rewardnum });
        MessageBoxManager.Instance.OpenWaiting(Dialogs.Text(OpeningChest));
    }

    public void BoxSRANKRequest() => Send<PBBoxSRANKRequest>();
}
