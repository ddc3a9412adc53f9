namespace Veloria.Client;

/// <summary>Tells of a new best place in the arena and of the diamonds that it has brought.</summary>
public sealed class PVPRewardUI : UIBase<PVPRewardUI>
{
    const int PlacesGained = 356, LastPaidPlace = 10_000;

    [FromLayout] UILabel MaxRankLab = null!, NowRankLab = null!, ChangeRankLab = null!, RewardNumLab = null!;
    [FromLayout] SceneObject rewardObj = null!, noRewardObj = null!;
    [FromLayout] AudioSource fanfare = null!;

    static readonly PressTable<PVPRewardUI> releases = new PressTable<PVPRewardUI>().On("OKBtnSpr", static ui => ui.Leave());

    /// <summary>The best place before the fight.</summary>
    public int LastMaxRankNum { get; set; }

    public PBEndPVPFightResponse? PVPFightResponse { get; set; }

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    void Leave()
    {
        CloseSelf();
        GuidManager.Instance.CheckGuidStart();
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        SetInitInfo(PVPFightResponse);
    }

    public override void CloseWindow()
    {
        PlayerInfoUI.Existing?.ShowHeldCoins();
        base.CloseWindow();
    }

    public void SetInitInfo(PBEndPVPFightResponse? reply)
    {
        if (reply == null) return;
        MaxRankLab.text = Digits(LastMaxRankNum);
        NowRankLab.text = Digits(reply.new_index);
        ChangeRankLab.text = Dialogs.Text(PlacesGained, ("_", LastMaxRankNum - reply.new_index));
        rewardObj.Active = reply.new_index <= LastPaidPlace;
        noRewardObj.Active = !rewardObj.Active;
        var diamonds = reply.rewardMoney.FindLast(static money => money is { key: (int)mMoneyType.MONEY_DIAMOND, value: >= 1 });
        RewardNumLab.text = rewardObj.Active && diamonds != null ? Digits(diamonds.value) : "";
        fanfare.Play();
    }
}
