namespace Veloria.Client;

/// <summary>What a tip describes.</summary>
public enum TipsType { Tips_Hero, Tips_Item, Tips_Jewel, Tips_Fashion, Tips_RewardBoxHero, Tips_Pet, Tips_Custom }

/// <summary>Where a tip stands.</summary>
public enum TipsUIType
{
    /// <summary>Above the cell.</summary>
    T_TipsDef = 1,

    /// <summary>Above the cell, but not beyond a fixed line.</summary>
    T_TipsRewardBox,

    /// <summary>On the side of the cell that has more room.</summary>
    T_TipsSaoDang,
}

/// <summary>Opens tips: small boxes beside a pressed cell. It keeps the latest request, which their window reads.</summary>
public sealed class TipsMesManager
{
    public int mItemID, mHeroID, mDunID, mJewelID, mFashionID, mPetID;

    /// <summary>The pressed object. It or something below it carries a touch button with a sprite.</summary>
    public SceneObject? mClickObj;
    public TipsType mTipsType;

    public static TipsMesManager Instance => Registry.Current.Get<TipsMesManager>();

    public int ItemID { get => mItemID; set => mItemID = value; }
    public int HeroID { get => mHeroID; set => mHeroID = value; }
    public int DunID { get => mDunID; set => mDunID = value; }
    public int JewelID { get => mJewelID; set => mJewelID = value; }
    public int FashionID { get => mFashionID; set => mFashionID = value; }
    public int PetID { get => mPetID; set => mPetID = value; }
    public SceneObject? ClickObj { get => mClickObj; set => mClickObj = value; }
    public TipsType TipsTypeInfo { get => mTipsType; set => mTipsType = value; }

    public void OpenItemTips(int itemID, SceneObject targetObj, TipsUIType tipsUIType)
    {
        mItemID = itemID;
        Open(TipsType.Tips_Item, targetObj, tipsUIType);
    }

    public void OpenJewelTips(int jewelID, SceneObject targetObj, TipsUIType tipsUIType)
    {
        mJewelID = jewelID;
        Open(TipsType.Tips_Jewel, targetObj, tipsUIType);
    }

    public void OpenFashionTips(int fashionId, SceneObject targetObj, TipsUIType tipsUIType)
    {
        mFashionID = fashionId;
        Open(TipsType.Tips_Fashion, targetObj, tipsUIType);
    }

    /// <param name="dunID">The dungeon whose enemy it is, 0 for none.</param>
    public void OpenHeroTips(int heroID, int dunID, SceneObject targetObj, TipsUIType tipsUIType)
    {
        mHeroID = heroID;
        mDunID = dunID;
        Open(TipsType.Tips_Hero, targetObj, tipsUIType);
    }

    public void OpenRewardBoxHeroTips(int heroID, SceneObject targetObj, TipsUIType tipsUIType)
    {
        mHeroID = heroID;
        Open(TipsType.Tips_RewardBoxHero, targetObj, tipsUIType);
    }

    public void OpenPetTips(int petID, SceneObject targetObj, TipsUIType tipsUIType)
    {
        mPetID = petID;
        Open(TipsType.Tips_Pet, targetObj, tipsUIType);
    }

    /// <param name="Icon">A widget; the tip shows a copy of it.</param>
    /// <param name="Num">How many the player has; below 1 it isn't said.</param>
    public void OpenCustomTips(SceneObject targetObj, SceneObject Icon, string Name, string Introduce, int Num, TipsUIType tipsUIType)
    {
        TipsUI.Instance.SetCustom(Icon, Name, Introduce, Num);
        Open(TipsType.Tips_Custom, targetObj, tipsUIType);
    }

    void Open(TipsType what, SceneObject pressed, TipsUIType where)
    {
        mTipsType = what;
        mClickObj = pressed;
        TipsUI.Instance.mTipsUIType = where;
        UIManager.Instance.OpenUI(UIName.TIPS_UI);
    }
}
