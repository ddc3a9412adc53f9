namespace Veloria.Client;

// What the server last said of the player and all that is theirs.
partial class GameClient
{
    public readonly Dictionary<mMoneyType, int> m_MoneyData = [];
    public readonly Dictionary<int, PBBaseHeroInfo> m_HeroData = [];
    public readonly Dictionary<int, PBPetInfo> m_PetData = [];

    /// <summary>Campaign records by dungeon.</summary>
    public readonly Dictionary<int, PBFuBenInfo> m_DungeonData = [];

    /// <summary>Chapter boxes that are open and star rewards that are taken.</summary>
    public readonly List<int> m_DungeonBoxList = [], m_DungeonRewardList = [];

    public readonly Dictionary<int, PBItemInfo> mItemList = [];

    /// <summary>Jewels by their own id, not by their kind.</summary>
    public readonly Dictionary<int, PBJewelInfo> mJewelList = [];

    /// <summary>Who wears a jewel.</summary>
    public readonly Dictionary<int, int> mJewelRoleList = [];

    /// <summary>Heroes that the player lacks, with the fragments collected so far.</summary>
    public readonly List<PBHeroSP> mSPlist = [];

    /// <summary>Items that the bag marks as new.</summary>
    public readonly List<int> mItemRedList = [];

    public List<PBPlayerProfile> friendsList = [], blackList = [];
    List<PBPlayerProfile> giftList = [], applyList = [], recommendFriendList = [];

    /// <summary>Energy gifts collected today.</summary>
    int lastNumOfGetVim;

    public string playerSign = "";
    public int teamPower;

    /// <summary>1 when the account was made with this login.</summary>
    public int mIsNew;

    /// <summary>Bits that switch features on; see <see cref="Global.GetIntValue"/>.</summary>
    public int mOpenCliendFunc;

    public long EditNameCD;
    public string AdUrl = "";
    public int guildLevel = 1;

    public GameSettingInfo mGameSetting = new();

    /// <summary>A login doesn't name every currency, and the lists come some frames after it.</summary>
    [On(SessionEvent.LoggedOut)]
    void ForgetOwned()
    {
        m_MoneyData.Clear();
        m_PetData.Clear();
        mSPlist.Clear();
        playerSign = "";
    }

    public Dictionary<mMoneyType, int> MoneyData => m_MoneyData;
    public Dictionary<int, PBBaseHeroInfo> HeroData => m_HeroData;
    public Dictionary<int, PBPetInfo> PetData => m_PetData;
    public Dictionary<int, PBFuBenInfo> DungeonData => m_DungeonData;
    public List<int> DungeonBoxList => m_DungeonBoxList;
    public List<int> DungeonRewardList => m_DungeonRewardList;
    public GameSettingInfo GameSetting { get => mGameSetting; set => mGameSetting = value; }
    public List<PBPlayerProfile> FriendList { get => friendsList; set => friendsList = value; }
    public List<PBPlayerProfile> GiftList { get => giftList; set => giftList = value; }
    public List<PBPlayerProfile> BlackList { get => blackList; set => blackList = value; }
    public List<PBPlayerProfile> ApplyList { get => applyList; set => applyList = value; }
    public List<PBPlayerProfile> RecommendFriendList { get => recommendFriendList; set => recommendFriendList = value; }
    public int LastNumOfGetVim { get => lastNumOfGetVim; set => lastNumOfGetVim = value; }
}
