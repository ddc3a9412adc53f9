namespace Veloria.Client;

// Small chores that windows share.
partial class UIManager
{
    static readonly string[] heroFrames = ["01", "04", "05", "07", "08", "10", "11", "12", "13", "14", "15", "16", "17", "18"];

    /// <summary>The hero's id if the player owns the hero, else 0.</summary>
    public int GetHid(int iid) => GameClient.Instance.HeroData.ContainsKey(iid) ? iid : 0;

    public int GetIid(int bid) => GetHid(bid);

    /// <summary>What an item does: its words, or what a piece of equipment adds.</summary>
    public void SetItemFunctionLab(UILabel lab, ItemInfo itemif) => lab.text =
        itemif.mItemType == ItemType.Item_Equip ? string.Join('\n', GameClient.Instance.GetEqProperty(itemif.mID)) : itemif.mItemFunctionDescribe;

    /// <summary>The frame around a hero's head tells the hero's step.</summary>
    public void SetHeroBG(int heroStep, UISprite heroBG) =>
        heroBG.spriteName = "role_Qframe_" + heroFrames[Math.Clamp(heroStep, 0, heroFrames.Length - 1)];

    /// <summary>Makes a plain head of a hero's cell: without the marks that it has in teams and fights.</summary>
    /// <param name="rootObj">Hears of presses on the cell, if a button is asked for.</param>
    /// <param name="canDrag">Has no effect.</param>
    public void SetHeadBase(SceneObject baseObj, SceneObject rootObj, bool AddBtn = false, bool canDrag = false)
    {
        if (AddBtn) baseObj.GetOrAdd<MobUIClickButton>().mSendMessageObj = rootObj;
        foreach (var child in baseObj.Children)
            if (child.Name is "SelGroup" or "DeathLayer" or "State" or "HpBarLayer") child.Active = false;
    }
}
