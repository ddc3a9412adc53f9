namespace Veloria.Client;

/// <summary>A red packet, of anybody on the home page or of the player on the other; each layout has its own parts.</summary>
public sealed class RedPacketItem : Component
{
    const int Expired = 2719, AllCaught = 2720;

    [FromLayout] UILabel countLabel = null!, surlusTimeLabel = null!;
    [FromLayout] UILabel? playerNameLabel, moneyLabel;
    [FromLayout] SceneObject showDetail = null!;
    public SceneObject? grabBtn;
    [FromLayout] SceneObject? showDetailBtn, grabed;

    PBRedPackedInfo? packedInfo;

    /// <param name="obstacle">Why the player can't catch any packet now; empty if that is possible.</param>
    public void SetRedPacketInfo(PBRedPackedInfo packet, string obstacle = "")
    {
        Show(packet);
        playerNameLabel?.text = PlayerText.Escape(packet.name);
        var caught = packet.flag == 1;
        grabBtn?.Active = !caught;
        grabBtn?.Name = "grabBtn" + packet.rid;
        ShowCatchObstacle(obstacle);
        showDetailBtn?.Active = caught;
        showDetailBtn?.Name = showDetail.Name;
        grabed?.Active = caught;
        // A packet that has already expired when it arrives is shown as such, without a report to the server.
        if (packet.leftTime <= GameClient.Instance.GetSynNowTime()) End(Expired);
        else CountDown(packet);
    }

    public void SetMineRedPackInfo(PBRedPackedInfo packet)
    {
        Show(packet);
        moneyLabel?.text = Digits(packet.price);
        if (packet.num < 1) End(AllCaught);
        else CountDown(packet);
    }

    void Show(PBRedPackedInfo packet)
    {
        packedInfo = packet;
        countLabel.text = $"{packet.num}/{packet.limit}";
        showDetail.Name = "showDetailBtn" + packet.rid;
    }

    void CountDown(PBRedPackedInfo packet) => surlusTimeLabel.Get<Countdown>()!.Until(packet.leftTime, over: () =>
    {
        End(Expired);
        RedPacketUI.Existing?.ReportExpired(packet);
    });

    void End(int text)
    {
        surlusTimeLabel.Get<Countdown>()!.Stop();
        surlusTimeLabel.text = Dialogs.Text(text);
        ShowCatchObstacle(surlusTimeLabel.text);
    }

    void ShowCatchObstacle(string reason) => grabBtn?.Get<MobUIClickButton>()!.ShowObstacle(reason);
}
