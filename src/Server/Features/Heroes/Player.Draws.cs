namespace Veloria.Server;

partial class Day
{
    public int FreeNormalDraws { get; set; }
}

/// <summary>Where a player stands with the draws.</summary>
public sealed class DrawState
{
    public const int FreeNormalPerDay = 5, PriceOfOne = 280, PriceOfTen = 2520, FullProgress = 500;
    public const int NormalPause = 5 * 60 * 1000, LuxuryPause = 24 * 60 * 60 * 1000;

    /// <summary>When the free draws come back.</summary>
    public long NormalFreeAt { get; set; }

    public long LuxuryFreeAt { get; set; }

    /// <summary>What the milestones count.</summary>
    public int LuxuryDraws { get; set; }

    /// <summary>Towards a hero of the highest grade.</summary>
    public int Progress { get; set; }

    public static int ProgressOf(DrawKind kind, int count) => count * (kind == DrawKind.Luxury ? 10 : 1);
}

partial class Player
{
    // The client counts whole seconds, so it offers a free draw up to one second early.
    const int DrawLeeway = 1000;

    public DrawState Draws { get; set; } = new();

    /// <param name="below">Draws a number in [0, n).</param>
    public List<PBBox> Draw(DrawKind kind, int count, bool free, long now, Func<int, int> below)
    {
        if (!Enum.IsDefined(kind) || count is not (1 or 10) || free && count != 1) throw new Refusal("Nobody lights lanterns that way.");
        var luxury = kind == DrawKind.Luxury;
        var odds = luxury ? DrawOdds.Luxury : DrawOdds.Normal;
        if (free) UseFreeDraw(luxury, now);
        else if (!luxury || Owns(odds.Lantern) >= count) RemoveItem(odds.Lantern, count);
        else Pay(mMoneyType.MONEY_DIAMOND, count == 1 ? DrawState.PriceOfOne : DrawState.PriceOfTen);

        List<PBBox> boxes = [];
        for (var i = 0; i < count; i++)
        {
            // The draw that the tutorial shows is on the house.
            var isLesson = luxury && free && GuidePoint == DrawLesson;
            boxes.Add(Receive(isLesson ? new(true, FirstGuest, 1) : !luxury ? odds.Draw(0, below)
                // The first hero that the lanterns promise is a new friend.
                : odds.Draw(DrawOdds.Guarantee(Draws.LuxuryDraws), below, known: Draws.LuxuryDraws == 0 ? Heroes.ContainsKey : null)));
            if (luxury && !isLesson) Draws.LuxuryDraws++;
        }
        Draws.Progress += DrawState.ProgressOf(kind, count);
        Did(luxury ? Deed.LuxuryDraw : Deed.NormalDraw, count);
        return boxes;
    }

    /// <summary>A hero of the highest grade whom the player lacks; any of them once all have joined.</summary>
    public PBBox ClaimLegend(Func<int, int> below)
    {
        if (Draws.Progress < DrawState.FullProgress) throw new Refusal("The chest isn't full yet.");
        var legends = EnlistPreviewTable.Instance.sqHeroIds;
        if (legends.FindAll(id => !Heroes.ContainsKey(id)) is { Count: > 0 } missing) legends = missing;
        Draws.Progress -= DrawState.FullProgress;
        return Receive(new(true, legends[below(legends.Count)], 1));
    }

    void UseFreeDraw(bool luxury, long now)
    {
        if (!luxury && Day.FreeNormalDraws >= DrawState.FreeNormalPerDay) throw new Refusal("Today's free lanterns have all been lit.");
        if (now + DrawLeeway < (luxury ? Draws.LuxuryFreeAt : Draws.NormalFreeAt)) throw new Refusal("The free lantern isn't ready yet.");
        if (luxury) Draws.LuxuryFreeAt = now + DrawState.LuxuryPause;
        else
        {
            Draws.NormalFreeAt = now + DrawState.NormalPause;
            Day.FreeNormalDraws++;
        }
    }

    PBBox Receive(Prize prize)
    {
        var type = prize.IsHero ? RewardItemType.Hero : RewardItemType.Item;
        var box = new PBBox { type = (int)type, iid = prize.Id, num = prize.Count };
        if (prize.IsHero && Heroes.ContainsKey(prize.Id) && RoleTable.Instance.getRoleData(prize.Id) is { } role)
            (box.hero_sp, box.hero_sp_num) = (role.mSPID, role.SoulsToSummon());
        Give(type, prize.Id, prize.Count);
        return box;
    }
}
