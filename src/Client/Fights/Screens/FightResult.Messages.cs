using static Veloria.Rules.eFightType;

namespace Veloria.Client;

// What some kinds of fights have to say beside their rewards, and the guide after a first defeat.
partial class FightResult
{
    const int GuildFightBonus = 1565, GuildTaskBonus = 2367, JewelWon = 2417, JewelMissed = 2418, LuckyBlow = 1375, LastBlow = 1376;
    const int ArenaPoints = 2;
    const float BossWindowDelay = 0.8f;

    // The guide points at which a lesson leads through a fight.
    const int FirstFightLesson = 1, LaterFightLesson = 2;

    // The defeat guide is for players up to this level, in stages before this one.
    const int DefeatGuide = 10000, NewPlayerLevel = 14, EarlyStages = 300, StagesOfSeries = 10000;

    [FromLayout] UILabel plunderResultLabel = null!;
    bool awaitsBossWindow;

    static int GuidePoint => Client.m_PlayerInfo?.guide_point ?? 0;

    void Announce(bool won)
    {
        plunderResultLabel.text = "";
        if (ShownInstant is { } instant) AnnounceInstant(instant);
        else if (won) AnnounceVictory();
    }

    void AnnounceVictory()
    {
        if (Fight.FightType == FightType_PVP) TcpMessageManage.Instance.mPVPHome?.point += ArenaPoints;
        else if (Fight.FightType == FightType_Guild) TellBonus(GuildFightBonus, Fight.FightEndResponse?.moneyex ?? 0);
        else if (Fight.FightType == FightType_WORLDBOSS)
        {
            awaitsBossWindow = true;
            Schedule(ShowBossWindow, BossWindowDelay);
        }
        else if (Fight.FightType == FightType_DIAMONDDUNGEON && Fight.BookEndFightResponse is { diamond: > 0 and var diamonds })
            DiamondDungeonUI.Instance.AnnounceFirstReward(diamonds);
    }

    void AnnounceInstant(InstantOutcome outcome)
    {
        if (outcome.FightType == FightType_Jewel) Client.jewelGrabSucess = false;
        if (!outcome.Won) return;
        switch (outcome.Reply)
        {
            case PBJewelEndFightResponse reply:
                Client.jewelGrabSucess = reply.rewardItem.Exists(item => item.bid == Client.jewelChipId);
                plunderResultLabel.text = Dialogs.Text(Client.jewelGrabSucess ? JewelWon : JewelMissed);
                break;
            case PBGuildTaskFightEndResponse reply:
                TellBonus(GuildTaskBonus, reply.moneyex);
                break;
            case PBDragonFightEndResponse reply:
                OpenBossWindow();
                TellDragon(reply, outcome.Dragon);
                break;
        }
    }

    void ShowBossWindow()
    {
        if (awaitsBossWindow) OpenBossWindow();
        awaitsBossWindow = false;
    }

    static void OpenBossWindow() => UIManager.Instance.OpenUI(UIName.ATTACK_BOSS_WIN_UI);

    static void ShowBox(string text, MessageBoxCallBack? then = null) =>
        MessageBoxManager.Instance.OpenMessageBox(text, MessageBoxType.MessageBox_Ok, then);

    static void TellBonus(int text, int bonus)
    {
        if (bonus > 0) ShowBox(Dialogs.Text(text, ("$", bonus)));
    }

    static DragonBoss? BossOf(PBDragonHomeResponse? dragon) => dragon == null ? null : DragonBossTable.Instance.GetDragonBossById(dragon.bossId);

    static void TellDragon(PBDragonFightEndResponse reply, PBDragonHomeResponse? dragon)
    {
        var name = BossOf(dragon)?.mBossName ?? "";
        if (reply.lifeReward < 1) TellLastBlow();
        else
        {
            var life = BossRules.PercentLeft(reply.bossCurLife, dragon?.bossLife ?? 0);
            ShowBox(Dialogs.Text(LuckyBlow, ("_name", name), ("_life", life), ("_luckyNum", reply.luckyNum), ("_money", reply.lifeReward)),
                _ => TellLastBlow());
        }

        void TellLastBlow()
        {
            // A dragon that somebody else has felled in the meantime has no life left either, but its last blow paid them.
            if (reply is { bossCurLife: <= 0, killReward: > 0 }) ShowBox(Dialogs.Text(LastBlow, ("_name", name), ("_money", reply.killReward)));
        }
    }

    /// <summary>Whether this defeat concerns the guides. A new player gets the defeat guide once, and that is saved here.</summary>
    static bool ClaimDefeatGuide()
    {
        if (Fight.FightType != FightType_PVE || Client.m_PlayerInfo is not { } player) return false;
        if (player.guide_point is FirstFightLesson or LaterFightLesson) return true;
        if (player.level > NewPlayerLevel || Client.mDungeonNowID % StagesOfSeries >= EarlyStages || Client.GameSetting.bFail) return false;
        Client.GameSetting.bFail = true;
        Client.SaveData();
        return true;
    }

    static void StartDefeatGuide()
    {
        if (GuidePoint is FirstFightLesson or LaterFightLesson)
        {
            GuidManager.Instance.ClearAll();
            return;
        }
        Client.brachGuidId = DefeatGuide;
        GuidManager.Instance.CheckGuidStart();
    }
}
