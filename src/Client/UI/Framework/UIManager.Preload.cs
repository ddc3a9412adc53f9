namespace Veloria.Client;

partial class UIManager
{
    /// <summary>Windows that are made while the game starts, in this order.</summary>
    public readonly string[] mDownloadList =
    [
        "ControlUI", "FightResultUI", "LoginUI", "LoadingUI", "MainUI", "MainBtnUI", "SlideBtnUI", "WaitingUI", "DetailsUI",
        "DungeonReadyUI", "PackUI", "PVPUI", "DataRatioUI", "GetPetUI", "GetRoleUI", "DungeonInfoUI", "ShopUI", "MailDetailUI",
        "RoleSettingUI", "ChatUI", "SignUI", "DungeonMapUI", "LevelRoleUI", "LevelPetUI", "PVPRewardUI", "TipsUI", "UpgradeUI",
        "SaoDangResultUI", "GetStarSPUI", "RoleInfoUI", "RoleListUI", "PVELoadingUI", "PlayerInfoUI",
        "MessageHorseLampUI", "StoryUI", "RecordVedioControlUI", "Guild/GuildUI", "Guild/GuildHireUI", "Guild/GuildPraiseUI",
        "Guild/GuildControlUI", "Guild/CreateGuildUI", "LoginAdUI", "TaskTagUI", "EquipIntensifyUI", "EquipIntensifyInfoUI",
        "TaskUI", "ActivityTaskUI", "MarketUI", "RewardUI", "RechargeUI",
        "Guild/GuildTaskUI2", "SetRoleReadyUI", "WorldBOSSInfoUI", "AttackBOSSWinUI", "BossUI",
        "ShopBuyItemUI", "QuickBuyUI", "ActiveUI3", "DiamondDungeonUI", "JewelUI", "JewelSelectUI", "ShowPlayerDetailInfo",
        "RankUI", "FriendsUI", "JewelComponentUI", "JewelSuitUI", "MysticalUI", "StartGameActiveUI", "GrabEffectUI",
        "ShowRewardUI", "GrimholdUI", "GrimholdDungeonUI", "DungeonStarRewardUI", "DailyChallengeUI", "ReliveTagUI",
        "MessageWorldHorseLampUI", "SystemHelpUI", "TowerUI", "MailNewUI", "SellItemUI", "FashionMapUI", "sGame_KnockWallUI",
        "sGame_MonopolyUI", "sGame_DialLotteryUI", "sGame_EntranceUI", "MonthFundUI", "COSRankUI", "BuyNumUI",
        "COSPointTaskUI", "UseItemUI", "ActiveBuyItemUI",
    ];

    public void addDownloadInfo(LoadList list)
    {
        foreach (var name in mDownloadList)
            list.Add(name, new() { DownLoadPath = "UI/" + name, callback = layout => AddInitUI((SceneObject)layout) });
    }

    /// <summary>
    /// Makes the windows anew, one a frame, so that nothing that a player has chosen in them is left for the next one. What is on the
    /// screen stays.
    /// </summary>
    public void Remake()
    {
        foreach (var (name, window) in mUIDic.ToArray())
            if (window is not { Alive: true, isOpen: true, mPlayClosdeAnim: false })
            {
                mUIDic.Remove(name);
                window.Owner.DestroyNow();
            }
        GameObjPool.Instance?.ClearDead();
        var list = new LoadList();
        addDownloadInfo(list);
        DownloadManager.Instance.StartDownload(list);
    }
}
