namespace Veloria.Client;

// The whole bag comes once a login, then only what changes in it.
partial class TcpReceiveBuf
{
    [Receives]
    void ReceivePackResult(PBItemListResponse reply)
    {
        CloseWaiting();
        Cache.mPackHome = reply;
        Client.mItemList.Clear();
        Client.mJewelList.Clear();
        foreach (var jewel in reply.jewels) Client.mJewelList[jewel.uid] = jewel;
        Client.FindJewelWearers();
        foreach (var item in reply.infos) SetItem(item);
        ShowNewItems();
        CheckPetRedPointAll();
    }

    /// <summary>Takes an item's new count. Windows may hold the record, so one that is there already stays.</summary>
    static void SetItem(PBItemInfo item)
    {
        if (Client.mItemList.TryGetValue(item.bid, out var held)) held.num = item.num;
        else Client.mItemList[item.bid] = item;
        if (item.num < 1) Client.mItemList.Remove(item.bid);
    }

    [Receives]
    void ReceiveRefreshItem(PBRefreshItem push)
    {
        foreach (var jewel in push.jewels) Client.mJewelList[jewel.uid] = jewel;
        foreach (var item in push.infos)
        {
            if (item.num > Client.GetItemNum(item.bid) && IsAnnounced(item.bid) && !Client.mItemRedList.Contains(item.bid)) Client.mItemRedList.Add(item.bid);
            if (Client.mItemList.TryGetValue(item.bid, out var held)) PlayerInfoUI.Existing?.UpdateReward(item.bid, item.num, held.num);
            SetItem(item);
        }
        ShowNewItems();
        MainBtnUI.Existing?.CheckHeroInfoTipSpr();
        if (Gates.IsOpen(OpenUILevel.PET)) CheckPetRedPointAll();
        else CheckPetRedPoint(push.infos);
    }

    [Receives]
    void ReceiveMoveItem(PBReMoveItem push)
    {
        foreach (var item in push.infos) Client.mItemList.Remove(item.bid);
        foreach (var jewel in push.jewels) Client.mJewelList.Remove(jewel);
        ShowNewItems();
        MainBtnUI.Existing?.CheckHeroInfoTipSpr();
        if (Gates.IsOpen(OpenUILevel.PET)) CheckPetRedPointAll();
    }

    static bool IsAnnounced(int item) =>
        ItemInfoTable.Instance.getItemData(item)?.mItemType is ItemType.Item_BoxProp or ItemType.Item_MonthCard or ItemType.Item_Chose;

    /// <summary>The bag's dot shows while it holds a box that the player hasn't looked at.</summary>
    internal static void ShowNewItems()
    {
        // Nobody could look at what has left the bag, and its dot would stay for good.
        Client.mItemRedList.RemoveAll(static item => !Client.mItemList.ContainsKey(item));
        RedPointManager.Instance.ClientRedPointList[(int)ClientRedPointType.PACK] = Client.mItemRedList.Count > 0;
        RedPointManager.Instance.SetPackSpr();
    }

    /// <summary>Whether the bag holds what brings a pet that the player lacks.</summary>
    public void CheckPetRedPointAll() => ShowPetDot(Client.mItemList.Keys.Any(BringsPet));

    /// <summary>The same for some items only.</summary>
    public void CheckPetRedPoint(List<PBItemInfo> PBitemInfo) => ShowPetDot(PBitemInfo.Exists(static item => BringsPet(item.bid)));

    static void ShowPetDot(bool on)
    {
        RedPointManager.Instance.ClientRedPointList[(int)ClientRedPointType.PET_Key] = on;
        RedPointManager.Instance.SetPetSpr();
    }

    static bool BringsPet(int item)
    {
        var own = Client.GetItemNum(item);
        return ItemInfoTable.Instance.getItemData(item)?.mItemType switch
        {
            ItemType.Item_PetPatch => Lacks(pet => Composing.PieceOf(pet) == item && own >= pet.mComNum),
            ItemType.Item_Pet => Lacks(pet => pet.mKeyId == item && own > 0),
            _ => false,
        };

        static bool Lacks(Func<PetInfo, bool> brought) =>
            PetTable.Instance.OpenList.Any(pet => brought(pet) && !Client.PetData.ContainsKey(pet.mId));
    }
}
