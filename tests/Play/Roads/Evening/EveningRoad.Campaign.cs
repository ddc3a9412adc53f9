using Veloria.Client;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

// The map: new stages, boxes, stars, sweeps, and the soup that pays for them.
partial class EveningRoad
{
    const int Soup = QuickBuyUI.PowerItemID, LowStamina = 12, SpareStamina = 250, DiamondReserve = 200;

    /// <summary>The power that a lost fight is tried again with, by what was fought.</summary>
    readonly Dictionary<string, int> retryPower = [];

    static DungeonMapUI Map => DungeonMapUI.Instance;

    IEnumerable<Errand> Travelling() =>
    [
        new("boxes and stars", null, 4, _ => ChapterWithReward() != null, ClaimOnMap),
        new("sweeps with spare stamina", OpenUILevel.SWEEP, 40, static me => me.Stamina.Count > SpareStamina && StageToSweep(me) != null, Sweep),
        new("elite stages", OpenUILevel.JY_DUNGEON, 3, me => CanAttack(me, Client.DungeonJYNowID), () => Attack(Client.DungeonJYNowID)),
        new("master stages", OpenUILevel.SY_DUNGEON, 5, me => CanAttack(me, Client.DungeonSYNowID), () => Attack(Client.DungeonSYNowID)),
        new("campaign", null, 0, me => CanAttack(me, Client.DungeonNowID), () => Attack(Client.DungeonNowID)),
        new("sweeps", OpenUILevel.SWEEP, 0, me => StageToSweep(me) != null, Sweep),
        new("soup", null, 0, static me => me.Stamina.Count < LowStamina && me.Owns(Soup) > 0, EatSoup),
        new("bought soup", null, 0, static me => me.Stamina.Count < LowStamina && me.Holds(Currencies.Diamonds) > DiamondReserve, BuySoup),
    ];

    bool Dares(string foe) => Client.teamPower >= retryPower.GetValueOrDefault(foe);

    /// <summary>After a defeat the player comes back with a twentieth more power.</summary>
    bool Remember(string foe, bool won)
    {
        if (!won) retryPower[foe] = Client.teamPower * 21 / 20;
        return won;
    }

    static DungeonInfo? Stage(int id) => DungeonInfoTable.Instance.getDungeonInfo(id);

    bool CanAttack(Player me, int id) => Stage(id) is { } stage && !me.Stages.ContainsKey(id) && Dares($"{id}")
        && me.Level >= stage.mMinLevel && me.Stamina.Count >= stage.mUseVitality
        && (id < Campaign.Elite || me.Stages.ContainsKey(Campaign.Normal + id % 10_000));

    void Attack(int stage)
    {
        ShowChapter(Campaign.ChapterOf(stage));
        Tap($"Dungeon_{stage}");
        Tap("DungeonInfoUI/StartDungeon");
        occupation += " " + Stage(stage)!.mDungeonTitle2;
        if (!Remember($"{stage}", StartAndFight())) return;
        newStages++;
        if (Me.Stages[stage] == Campaign.MostStars) threeStars++;
    }

    void ShowChapter(int chapter)
    {
        const int MostTurns = 30;
        if (Sees("DungeonMapUI")) Settle();
        if (Screen.Reachable("DungeonMapUI/starReward") == null)
        {
            GoHome();
            TapAtHome("6PVE");
            Settle();
        }
        var tier = (DungeonMapUI.MapType)(chapter / 100);
        if (Map.mMaptype != tier)
            Tap(tier switch { DungeonMapUI.MapType.JY => "JYButton", DungeonMapUI.MapType.SY => "SyButton", _ => "PTButton" });
        for (var turns = 0; Map.GetDungeonChapterId() != chapter; turns++)
        {
            Check(turns < MostTurns, $"the map turns to chapter {chapter}");
            Tap(Map.GetDungeonChapterId() < chapter ? "DungeonMapUI/BtnRight" : "DungeonMapUI/BtnLeft");
        }
    }

    static IEnumerable<int> BoxesOf(DungeonChapter chapter) =>
        from box in DungeonBoxTable.Instance.MDungeonBoxList
        where Campaign.ChapterOf(box.mID) == chapter.mId && Client.CanClaimBox(box.mID)
        select box.mID;

    static DungeonChapter? ChapterWithReward() =>
        DungeonChapterTable.Instance.mData.Values.FirstOrDefault(static chapter => BoxesOf(chapter).Any() || Client.HasStarReward(chapter));

    void ClaimOnMap()
    {
        while (ChapterWithReward() is { } chapter)
        {
            ShowChapter(chapter.mId);
            foreach (var box in BoxesOf(chapter).ToList())
            {
                Tap($"DungeonBox{box}");
                Tap("ShowRewardUI/CloseRewardPanel");
                WaitUntil(() => !Client.CanClaimBox(box));
            }
            if (!Client.HasStarReward(chapter)) continue;
            Tap("starReward");
            foreach (var reward in chapter.starRewardList.Where(reward => Client.CanClaimStarReward(reward, Client.StarsOf(chapter))))
                ScrollAndTap($"getRewardBtn{reward}");
            Tap("DungeonStarRewardUI/CloseUI");
        }
    }

    /// <summary>Where the team's souls are found, or else the latest stage.</summary>
    static DungeonInfo? StageToSweep(Player me) => (
        from won in me.Stages
        let stage = Stage(won.Key)!
        where won.Value == Campaign.MostStars && me.RunsLeft(stage) > 0 && me.Stamina.Count >= stage.mUseVitality
        orderby Spending.HasSoulsFor(me, stage) descending, won.Key < Campaign.Elite descending, won.Key descending
        select stage).FirstOrDefault();

    void Sweep()
    {
        var stage = StageToSweep(Me)!;
        ShowChapter(Campaign.ChapterOf(stage.mID));
        Tap($"Dungeon_{stage.mID}");
        Look();
        Tap(Me.Stamina.Count >= stage.mUseVitality * Math.Min(Me.RunsLeft(stage), Campaign.MostSweeps) ? "SaodangBtn10" : "SaodangBtn");
        WaitUntil(() => Sees("AnimationOBj") || Sees("UpgradeUI") || Sees("MessageWorldBossUI"));
        Wait(Reading);
        Settle();
        Tap("SaoDangResultUI/CloseBtn");
        Tap("DungeonInfoUI/CloseUI");
    }

    void EatSoup()
    {
        const int Enough = 60;
        GoHome();
        Tap("PlayerInfoUI/AddTili");
        TapWhile("QuickBuyUI/UseBtn", static me => me.Stamina.Count < Enough && me.Owns(Soup) > 0);
    }

    void BuySoup()
    {
        GoHome();
        Tap("PlayerInfoUI/AddTili");
        Tap("QuickBuyUI/BuyBtn");
        Look();
    }
}
