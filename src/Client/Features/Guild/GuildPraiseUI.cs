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

    public void BeginDay()
    {
        praised.Clear();
        GuildUI.Opened?.ShowPraises();
    }

    /// <summary>Why a member can't be praised today; 0 if nothing stands against it.</summary>
    public int ObstacleTo(string member) =>
        praised.Contains(member) ? GuildRules.PraisedToday : praised.Count >= GuildRules.PraisesPerDay ? GuildRules.NoPraisesLeft : 0;

    /// <summary>Whether a member can still be praised today; if not, a tip says why.</summary>
    public bool Allows(string member)
    {
        var reason = ObstacleTo(member);
        if (reason > 0) Dialogs.Tip(reason);
        return reason == 0;
    }

    /// <summary>Takes the answer to the oldest praise under way; one that was given shows its gain in the hall.</summary>
    public void Answered(bool given)
    {
        if (!asked.TryDequeue(out var answered) || !given) return;
        praised.Add(answered.Member);
        GuildUI.Opened?.ShowPraises();
        GuildUI.Opened?.ShowGain(GuildRules.Coins(answered.Praise.Coins));
    }

    void Praise(int type)
    {
        if (GuildRules.PraiseOf(type) is not { } praise || !Client.CanPay([new Cost(0, praise.Money, praise.Price)])) return;
        var member = GuildUI.Instance.SelMemberID;
        asked.Enqueue((member, praise));
        TcpSendBuf.Instance.SendGuildPraiseRequest(member, type);
    }
}
