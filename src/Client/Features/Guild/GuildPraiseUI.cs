namespace Veloria.Client;

/// <summary>Offers the ways to praise the member who was chosen in the hall.</summary>
public sealed class GuildPraiseUI : UIBase<GuildPraiseUI>
{
    const string Choice = "PraiseInfo_";
    const int Praising = 36001, Free = 36002;

    [FromLayout] UILabel target = null!;

    readonly Queue<GuildPraise> asked = [];

    static readonly PressTable<GuildPraiseUI> releases = new PressTable<GuildPraiseUI>()
        .On("CloseGuildPraiseUI", static ui => ui.CloseSelf())
        .OnPrefix(Choice, static (ui, type) => ui.Praise(type));

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        foreach (var praise in GuildRules.Praises)
        {
            var card = Owner.FindDeep(Choice + Digits(praise.Type))!;
            card.SetText("price", praise.Price == 0 ? Dialogs.Text(Free) : Digits(praise.Price));
            card.SetText("gain", GuildSignInfo.Gain(praise.Coins));
            card.FindDeep("typeIcon")!.Get<UISprite>()!.SetMoney(praise.Money);
            card.Show("typeIcon", praise.Price > 0);
        }
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        asked.Clear();
        var name = GuildUI.Instance.MemberDic.GetValueOrDefault(GuildUI.Instance.SelMemberID)?.name ?? "";
        target.text = Dialogs.Text(Praising, ("_Name", PlayerText.Escape(name)), ("$", GuildRules.PraisesPerDay));
    }

    /// <summary>Takes the answer to the oldest praise under way; one that was given shows its gain in the hall.</summary>
    public void Answered(bool given)
    {
        if (asked.TryDequeue(out var praise) && given) GuildUI.Opened?.ShowGain(GuildRules.Coins(praise.Coins));
    }

    void Praise(int type)
    {
        if (GuildRules.PraiseOf(type) is not { } praise || !Client.CanPay([new Cost(0, praise.Money, praise.Price)])) return;
        asked.Enqueue(praise);
        TcpSendBuf.Instance.SendGuildPraiseRequest(GuildUI.Instance.SelMemberID, type);
    }
}
