namespace Veloria.Client;

/// <summary>Offers the ways to praise the member who was chosen in the hall.</summary>
public sealed class GuildPraiseUI : UIBase<GuildPraiseUI>
{
    const string Choice = "PraiseInfo_";
    const int Praising = 36001, Free = 36002;

    [FromLayout] UILabel target = null!;

    readonly Queue<(string Member, GuildPraise Praise)> asked = [];

    /// <summary>Whom the player has praised today, since the login.</summary>
    readonly HashSet<string> praised = [];

    static readonly PressTable<GuildPraiseUI> releases = new PressTable<GuildPraiseUI>()
        .On("CloseGuildPraiseUI", static ui => ui.CloseSelf())
        .OnDealPrefix(Choice, static (ui, type) => ui.Praise(type));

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
        var name = GuildUI.Instance.MemberDic.GetValueOrDefault(GuildUI.Instance.SelMemberID)?.name ?? "";
        target.text = Dialogs.Text(Praising, ("_Name", PlayerText.Escape(name)), ("$", GuildRules.PraisesPerDay));
    }

    /// <summary>What was asked on a lost connection will never be answered.</summary>
    public void DropPendingRequests() => asked.Clear();

    public void BeginDay()
    {
        praised.Clear();
        GuildUI.Opened?.ShowPraises();
    }

    public bool HasPraiseFor(string member) => praised.Count < GuildRules.PraisesPerDay && !praised.Contains(member);

    /// <summary>Takes the answer to the oldest praise under way; one that was given shows its gain in the hall.</summary>
    public void Answered(bool given)
    {
        if (!asked.TryDequeue(out var answered) || !given) return;
        praised.Add(answered.Member);
        GuildUI.Opened?.ShowPraises();
        GuildUI.Opened?.ShowGain(GuildRules.Coins(answered.Praise.Coins));
        // By now the window may be open for somebody else.
        if (GuildHireUI.Opened == null && GuildUI.Instance.SelMemberID == answered.Member) CloseSelf();
    }

    void Praise(int type)
    {
        if (GuildRules.PraiseOf(type) is not { } praise || !Client.CanPay([new Cost(0, praise.Money, praise.Price)])) return;
        var member = GuildUI.Instance.SelMemberID;
        asked.Enqueue((member, praise));
        TcpSendBuf.Instance.SendGuildPraiseRequest(member, type);
    }
}
