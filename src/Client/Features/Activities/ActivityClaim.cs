namespace Veloria.Client;

/// <summary>What a claim button's name says after its prefix: "login_1601", or with type and page "login_1601_16_0".</summary>
public readonly record struct ClaimName(string Key, int Reward, int Type, int Page)
{
    public const string Prefix = "getReward_", TypedPrefix = "getSpecialReward_";

    public static ClaimName? Parse(string rest) => rest.Split('_') switch
    {
        [var key, var id] when int.TryParse(id, out var reward) => new(key, reward, 0, 0),
        [var key, var id, var sid, var index] when int.TryParse(id, out var reward) && int.TryParse(sid, out var type)
            && int.TryParse(index, out var page) => new(key, reward, type, page),
        _ => null,
    };
}

/// <summary>
/// A window's claim from the press to the answer: asks for a choice or a count where one is needed, and keeps what will be granted.
/// </summary>
public sealed class ActivityClaim
{
    /// <summary>Sends the request; <paramref name="choice"/> is -1 where all rewards are taken.</summary>
    public delegate void Sender(int choice, int count);

    const int NothingShort = -1;

    int indexOfChooseReward = -1, getNum = 1;
    bool hasHeroInBag;
    List<ActiveTaskReward> granted = [];

    List<ActiveTaskReward> rewards = [];

    public bool IsChoice => indexOfChooseReward >= 0;

    public static List<ActiveTaskReward> ChangePBActivityItemToActiveTaskReward(IEnumerable<PBActivityItem> items) =>
        [.. items.Select(static item => new ActiveTaskReward(mId: item.iid, mType: item.type, mNum: item.num))];

    public static List<ActiveTaskReward> Gains(PBActivityAward award) => ChangePBActivityItemToActiveTaskReward(award.gains);

    /// <summary>What one purchase takes; null for kinds that aren't counted here, such as heroes and jewels.</summary>
    public static Cost? CostOf(PBActivityItem cost) => (RewardItemType)cost.type switch
    {
        RewardItemType.HeroSP or RewardItemType.Item => new(cost.iid, null, cost.num),
        (>= RewardItemType.Diamond and <= RewardItemType.Relive) or RewardItemType.Span =>
            new(0, GameClient.Instance.getMoneyType(cost.type), cost.num),
        _ => null,
    };

    /// <summary>-1 when the player can pay for one; otherwise the kind of the first cost that is short.</summary>
    public static int CheckExchangeItemIsEnough(PBActivityAward award) =>
        award.costs.Find(static cost => CostOf(cost) is { IsShort: true })?.type ?? NothingShort;

    public static bool CanPay(PBActivityAward award) => CheckExchangeItemIsEnough(award) == NothingShort;

    /// <summary>All of the rewards, so many times.</summary>
    public void Plain(IEnumerable<ActiveTaskReward> rewards, int count = 1) => Begin([.. rewards], -1, count);

    /// <summary>An award whose <c>extint</c> says whether one of its gains is chosen.</summary>
    public void Take(PBActivityAward award, int most, Sender send) => Take(Gains(award), award.extint, most, send);

    /// <param name="choose">0 for all rewards, 1 for one of them.</param>
    public void Take(IEnumerable<ActiveTaskReward> rewards, int choose, int most, Sender send)
    {
        if (choose == 1) Choose([.. rewards], most, send);
        if (choose != 0) return;
        Plain(rewards);
        send(-1, 1);
    }

    public void Exchange(PBActivityAward award, int left, Sender send)
    {
        var cost = award.costs.FirstOrDefault() ?? new();
        if (!GameClient.Instance.CanPay([.. award.costs.Select(CostOf)], Texts.NotEnough)) return;
        if (award.extint == 1)
        {
            Choose(Gains(award), award.costs.Aggregate(left, static (most, cost) => CostOf(cost)?.Affordable(most) ?? most), send);
            ShowRewardUI.Instance.SetPrice(cost);
        }
        else if (award is { extint: 0, gains: [var ware, ..] })
        {
            ActiveBuyItemUI.Instance.InitBuyItem(ware.iid, cost, left, count =>
            {
                Plain(Gains(award), count);
                send(-1, count);
            }, ware.num, award.costs.ElementAtOrDefault(1));
        }
    }

    /// <summary>One hero, whose presentation takes the place of other news.</summary>
    public bool IsHeroOnly => Taken().ToList() is [{ mType: (int)RewardItemType.Hero }];

    /// <summary>The rewards, or the chosen one, times the count, as they were given.</summary>
    public List<ActiveTaskReward> Granted() => [.. granted];

    /// <summary>Presents the first hero among what was granted; one who was there before turns into soul stones.</summary>
    public void ShowHeroGetEffect()
    {
        if (FirstHero() is { } hero) GetRoleUI.PresentHero(hero.mID, hasHeroInBag);
    }

    void Choose(List<ActiveTaskReward> rewards, int most, Sender send) =>
        ShowRewardUI.Instance.ShowChooseRewardPanel(rewards, Math.Max(most, 1), "", (index, count) =>
        {
            if (index < 0)
            {
                Dialogs.Tip(Texts.ChooseFirst);
                return;
            }
            Begin(rewards, index, count);
            send(index, count);
        });

    IEnumerable<ActiveTaskReward> Taken() =>
        rewards.Where((reward, index) => reward.mType != -1 && (!IsChoice || index == indexOfChooseReward))
            .Select(reward => reward with { mNum = reward.mNum * getNum });

    // The hero arrives before the answer, so whether they are new has to be noted now.
    void Begin(List<ActiveTaskReward> rewards, int choice, int count)
    {
        this.rewards = rewards;
        indexOfChooseReward = choice;
        getNum = count;
        granted = [.. Taken().Select(RewardCell.AsGiven)];
        hasHeroInBag = FirstHero() is { } hero && GameClient.Instance.HeroData.ContainsKey(hero.mID);
    }

    RoleData? FirstHero() =>
        Taken().FirstOrDefault(static reward => reward.mType == (int)RewardItemType.Hero) is { } hero ? RoleTable.Instance.getRoleData(hero.mId) : null;
}
