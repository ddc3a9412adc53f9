using Veloria.Client;
using Veloria.Tables;

namespace Veloria.Play;

partial class BossesRoad
{
    [Leg]
    void Dragon()
    {
        OpenBosses();
        Tap("worldBossBtn");
        WaitFor("openGo");
        Picture("dragon");
        CheckEqual(("100.00%", "10/10"), (TextOf("bossCurHpLabel"), TextOf("WorldBossUI/surplsNumLabel")));
        var coins = Coins;
        var fights = 0;
        while (WorldBossUI.Instance.DragonHomeResponse!.bossCurLife > 0) FightDragon(pictures: fights++ == 0);
        Picture("fallen");
        Check(fights is > 1 and < 10 && Coins >= coins + 100 * fights + 200, $"{fights} fights have paid, and the last blow");
        Check(Sees("WorldBossUI/markRedPoint") && Sees("recoverCountLabel"));

        Tap("WorldBossUI/integralBtn");
        // The dot stays until the last of them is claimed.
        for (var milestone = 1; milestone == 1 || RedPointManager.Instance.ClientRedPointList[(int)ClientRedPointType.DRAGON_REWARD]; milestone++)
            Claim(milestone);
        Picture("marks-reward");
        Tap("killsBtn");
        Picture("kills-reward");
        Claim(1);
        Check(!Sees("killsRedPoint"), "no other kill reward waits");
        Tap("CloseShopUI");
        Tap("playerRankBtn");
        Picture("marks");
        Tap("hurtRankBtn");
        Picture("damage");
        Tap("rewardRuleBtn");
        Picture("rank-rewards");
        Tap("CloseUI2");
        Tap("guildRankBtn");
        Picture("guilds");
        Tap("guildrewardRuleBtn");
        Picture("guild-rewards");
        Tap("CloseGuildRank");

        var diamonds = ReadPlayer(player => player.Owns(mMoneyType.MONEY_DIAMOND));
        Tap("WorldBossUI/BuyBtn");
        Escape("BuyNumUI");
        Tap("WorldBossUI/BuyBtn");
        Tap("BuyNumUI/upBtn");
        Picture("purchase");
        var price = int.Parse(TextOf("BuyNumUI/costNumLab"));
        Tap("BuyNumUI/okBtn");
        WaitUntil(() => TextOf("WorldBossUI/surplsNumLabel") == $"{12 - fights}/10" && !Sees("BuyNumUI"));
        CheckEqual(diamonds - price, ReadPlayer(player => player.Owns(mMoneyType.MONEY_DIAMOND)));
        Tap("WorldBossUI/BuyBtn");
        Picture("sold-out");
        Tap("BuyNumUI/okBtn");
        WaitUntil(() => Reads("No more can be bought today."));
        Tap("BuyNumUI/CloseUI");
        WaitUntil(() => TextOf("bossCurHpLabel") == "100.00%", 70, "the next dragon");
        Picture("next-dragon");

        MoveClock(TimeSpan.FromDays(1) - Simulation.Clock.Now.TimeOfDay + TimeSpan.FromMinutes(1));
        WaitFor("unopenGo");
        Picture("asleep");
        Check(ReadPlayer(player => player.Mails.Count(mail => mail is { Title: "Dragon ranking", HasGifts: true })) == 1);
        MoveClock(TimeSpan.FromMinutes(10));
        WaitUntil(() => Sees("openGo"), 40, "the dragon to wake");
        Tap("WorldBossUI/CloseBtn");
        LeaveBosses();
    }

    /// <summary>In the boss season the dragon pays twice, and the result says so.</summary>
    [Leg]
    void DragonSeason()
    {
        FightOnce(100, "");
        MoveClock(TimeSpan.FromDays(8));
        FightOnce(200, "x2");

        void FightOnce(int pay, string times)
        {
            OpenBosses();
            Tap("worldBossBtn");
            WaitFor("openGo");
            var coins = Coins;
            Tap("WorldBossUI/fightBtn");
            WaitUntil(() => Sees(UIName.ATTACK_BOSS_WIN_UI), 120, "the replay to end");
            Wait(0.5f);
            var extra = 0;
            while (Sees("MessageBoxUI")) // a lucky blow
            {
                extra = 50;
                Tap("MessageBoxUI/OKBtn");
                Wait(0.5f);
            }
            Tap("OKBtnSpr");
            Picture($"paid {pay}");
            CheckEqual((coins + pay + extra, times != ""), (Coins, Reads("x2")));
            LeaveResult();
            WaitFor("openGo");
            Tap("WorldBossUI/CloseBtn");
            LeaveBosses();
        }
    }

    void FightDragon(bool pictures)
    {
        Tap("WorldBossUI/fightBtn");
        if (pictures) Picture("replay", after: 6);
        WaitUntil(() => Sees(UIName.ATTACK_BOSS_WIN_UI), 120, "the replay to end");
        Wait(0.5f);
        if (pictures || Sees("MessageBoxUI")) Picture(Sees("MessageBoxUI") ? "blow" : "result");
        while (Sees("MessageBoxUI"))
        {
            Tap("MessageBoxUI/OKBtn");
            Wait(0.5f);
        }
        Tap("OKBtnSpr");
        LeaveResult();
        WaitFor("openGo");
    }
}
