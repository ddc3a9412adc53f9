using Veloria.Client;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Play;

partial class ExpeditionsRoad
{
    int GrimCoins => ReadPlayer(player => player.Owns(mMoneyType.MONEY_GRIMHOLD));

    [Leg]
    void EliteChapter()
    {
        OpenChallengeHub("grimholdBtn");
        Picture("fortresses");
        Tap("dungeonInfo_2");
        Check(Reads($"Clear {EliteChapters.Chapter(1)!.mMapName} and reach level {EliteChapters.Chapter(2)!.mOpenLevel} first."));
        Tap("GrimholdUI/shopBtn");
        Tap("ShopUI/CloseUI");
        Tap("dungeonInfo_1");
        Picture("chapter", after: 2);
        Tap("dungeonPrefabs_106");
        Picture("ready");
        Hold("EnemyInfo_2", 1, () => Check(Sees("TipsUI")));
        Tap("SaodangBtn");
        Check(Reads(Dialogs.Text(199)));
        Tap("StartDungeon");
        Tap("SetRoleReadyUI/CloseUI");
        Tap("StartDungeon");
        var coins = GrimCoins;
        Tap("SetRoleReadyUI/StartFight");
        WaitForFight();
        CheckEqual("Keep 1-6", TextOf("m_LevelLabel"));
        Picture("fight");
        Check(FightToResult(), "the chapter's last fight is won");
        WaitForResult();
        Picture("won");
        LeaveResult();
        Check(GrimCoins > coins);
        CheckEqual(ReadPlayer(player => player.EliteDungeons[30106]), Client.DungeonData[30106].star);
        CheckEqual("The Copper Fort", TextOf("chapterTitle"));
        Picture("next-chapter");
        Tap("dungeonPrefabs_202");
        Check(Reads(Dialogs.Text(5205)));
        Tap("GrimholdDungeonUI/rightBtn");
        Tap("GrimholdDungeonUI/leftBtn");
        Tap("GrimholdDungeonUI/CloseUI");
        Tap("dungeonInfo_1");
        Tap("starReward");
        coins = GrimCoins;
        foreach (var reward in (int[])[9011, 9012])
        {
            Tap($"getRewardBtn{reward}");
            WaitUntil(() => Client.DungeonRewardList.Contains(reward));
            WaitUntil(() => !Sees("ShowRewardMoveUI"));
        }
        Picture("star-rewards");
        CheckEqual(coins + 40 + 80, GrimCoins);
        Tap("DungeonStarRewardUI/CloseUI");
        LeaveEliteChapter();
    }

    [Leg]
    void EliteSweeps()
    {
        EditPlayer(player =>
        {
            foreach (var detail in GrimholdDungeonTable.Instance.mData.Values.SkipLast(4)) player.EliteDungeons.TryAdd(detail.mDungeonID, 0b101);
            while (player.Level < 70) player.AddExperience(PlayerGrowth.ExperienceOf(player.Level));
            player.Money[mMoneyType.MONEY_GRIMHOLD] = 999_999;
        });
        LogInAgain();
        OpenChallengeHub("grimholdBtn");
        Picture("all-open");
        for (var chapter = 6; chapter > 2; chapter--)
        {
            Tap($"dungeonInfo_{chapter}");
            Picture($"chapter-{chapter}");
            Tap("GrimholdDungeonUI/CloseUI");
        }
        Tap("dungeonInfo_1");
        Tap("dungeonPrefabs_105");
        var (coins, stamina) = (GrimCoins, Client.PlayerInfo.curPower);
        Tap("SaodangBtn10");
        WaitFor("SaoDangResultUI/AnimationOBj");
        Picture("swept");
        Tap("SaoDangResultUI/CloseBtn");
        CheckEqual((coins + 3 * 20, stamina - 3 * 15, "0/3"), (GrimCoins, Client.PlayerInfo.curPower, TextOf("GrimholdDungeonUI/numInfo")));
        Picture("no-attempts");
        Tap("StartDungeon");
        Tap("MessageBoxUI/OKBtn");
        WaitUntil(() => TextOf("GrimholdDungeonUI/numInfo") == "3/3");
        Tap("SaodangBtn");
        WaitFor("SaoDangResultUI/AnimationOBj");
        Tap("SaoDangResultUI/CloseBtn");
        CheckEqual("2/3", TextOf("GrimholdDungeonUI/numInfo"));
        MoveClock(TimeSpan.FromDays(1));
        WaitUntil(() => TextOf("GrimholdDungeonUI/numInfo") == "3/3", 90);
        PressKey(Engine.Key.Escape);
        LeaveEliteChapter();
    }

    void LeaveEliteChapter()
    {
        Tap("GrimholdDungeonUI/CloseUI");
        Tap("GrimholdUI/CloseUI");
        Tap("DailyChallengeUI/CloseUI");
    }
}
