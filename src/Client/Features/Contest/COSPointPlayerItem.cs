namespace Veloria.Client;

/// <summary>A rival in the point matches or in the war.</summary>
public sealed class COSPointPlayerItem : Component
{
    [FromLayout] PlayerHead playerHead = null!;
    [FromLayout] UILabel playerName = null!, playerServer = null!, playerPower = null!, playerScore = null!, popoSay = null!;
    [FromLayout] UISprite banner = null!;
    [FromLayout] SceneObject fightBtn = null!, popo = null!, beatenMark = null!;

    public void InitPlayerItem(PBSpanTargetInfo info, int i) => Fill(info, i, info.score);

    public void InitCosWarPlayerItem(PBSpanTargetInfo info, int i) => Fill(info, i, info.rank);

    public void ShopPopo(string text) => (popo.Active, popoSay.text) = (true, text);

    public void ClosePopo() => popo.Active = false;

    void Fill(PBSpanTargetInfo info, int index, int standing)
    {
        var isSelf = info.pid == GameClient.Instance.PlayerInfo.pid;
        playerHead.SetHeadIcon(info.head, info.frame, info.level);
        playerServer.text = Digits(ContestRules.ServerOf(info.pid));
        playerName.text = PlayerText.Escape(info.nickname);
        playerPower.text = GameClient.Instance.GetNumeral(info.power);
        playerScore.text = Digits(standing);
        fightBtn.Name = $"fightBtn_{index}";
        fightBtn.Active = !isSelf;
        fightBtn.Get<MobUIClickButton>()!.Refuse(info.kill == 0 ? "" : Dialogs.Text(Texts.TeamBeaten));
        beatenMark.Active = info.kill != 0;
        if (isSelf) banner.spriteName = "banner_own";
        ClosePopo();
    }
}
