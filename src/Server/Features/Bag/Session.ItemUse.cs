namespace Veloria.Server;

partial class Player
{
    /// <summary>Until when nobody contests the player's jewel chips, in milliseconds since 1970.</summary>
    [KeptAhead]
    public long TruceUntil { get; set; }
}

// Using items, and composing them from pieces.
partial class Session
{
    static ItemInfo KnownItem(string id) =>
        (int.TryParse(id, out var number) ? ItemInfoTable.Instance.getItemData(number) : null) ?? throw new Refusal("Nobody knows what this is.");

    PBItemUseResponse Answer(PBItemUseRequest request)
    {
        var item = KnownItem(request.iid);
        if (item.mItemType == ItemType.Item_Chose) return new() { getItem = [OpenChoiceBox(item, request.num, request.sel)] };
        if (item.mItemType == ItemType.Item_BoxProp) return new() { getItem = OpenSurpriseBoxes(item, request.num) };
        if (item.mID is Supplies.SmallFlag or Supplies.LargeFlag) RaiseFlag(item, request.num);
        else Refill(item, request.num);
        return new();
    }

    void Refill(ItemInfo item, int count)
    {
        var reserve = item.mID switch
        {
            Supplies.Soup => Player.Stamina,
            Supplies.Lamp => Player.Energy,
            Supplies.BossTicket => Player.BossTickets,
            _ => throw new Refusal("This can't be used here."),
        };
        // Where stamina is bought, a soup is used while there is any room.
        if (item.mID == Supplies.Soup && count == 1) Player.RequireRoomForStamina();
        else if (count > Supplies.MostUsed(item, reserve.Count))
            throw new Refusal(item.mID == Supplies.Soup ? Player.StaminaFull : "You can't hold any more tickets.");
        Player.RemoveItem(item.mID, count);
        reserve.Add((long)item.mItemTypeData * count);
        if (item.mID == Supplies.Soup) Player.Did(Deed.StaminaItemUsed, count);
        else if (item.mID == Supplies.Lamp) Player.Did(Deed.EnergyItemUsed, count);
    }

    /// <summary>A flag's hours add to a truce that is still running.</summary>
    void RaiseFlag(ItemInfo flag, int count)
    {
        Player.RemoveItem(flag.mID, count);
        Player.TruceUntil = Math.Max(Player.TruceUntil, server.Now) + TimeSpan.MillisecondsPerHour * flag.mItemTypeData * count;
    }

    PBIntIntEntry OpenChoiceBox(ItemInfo box, int count, int choice)
    {
        if (ItemChoseRewardTable.Instance.GetChoseRewardListById(box.mItemTypeData)?.ElementAtOrDefault(choice) is not { } reward)
            throw new Refusal("That isn't in the box.");
        var amount = int.CreateSaturating((long)reward.mNum * count);
        if ((RewardItemType)reward.mType == RewardItemType.Jewel) Player.RequireRoomForJewels(amount);
        Player.RemoveItem(box.mID, count);
        Player.Give((RewardItemType)reward.mType, reward.mId, amount);
        return new() { key = reward.mId, value = amount };
    }

    /// <summary>Of boxes with a hero only one is opened at a time: the client shows no more than one newcomer.</summary>
    List<PBIntIntEntry> OpenSurpriseBoxes(ItemInfo box, int count)
    {
        if (count < 1 || count > Player.Owns(box.mID)) throw new Refusal("You don't have that many.");
        var table = SurpriseBoxTable.Instance;
        if (table.HoldsHero(box.mItemTypeData)) count = 1;
        var gains = Enumerable.Range(0, count).SelectMany(_ => table.Open(box.mItemTypeData, server.Random.Next)).ToList();
        var jewels = gains.Where(static gain => (RewardItemType)gain.mType == RewardItemType.Jewel).Sum(static gain => (long)gain.mNum);
        if (jewels > 0) Player.RequireRoomForJewels(jewels);
        Player.RemoveItem(box.mID, count);
        // A hero who is here already is told by the number of souls that come in the place.
        var told = gains.ConvertAll(gain => new PBIntIntEntry
        {
            key = gain.mId,
            value = Player.ReplacementOf((RewardItemType)gain.mType, gain.mId) is { Count: > 0 and var souls } ? souls : gain.mNum,
        });
        Player.Give(gains);
        return told;
    }

    PBPetKeyComResponse Answer(PBPetKeyComRequest request)
    {
        if (PetTable.Instance.GetPetInfoById(request.id) is not { } pet) throw new Refusal("This pet hasn't come to Veloria yet.");
        Player.RemoveItem(Composing.PieceOf(pet), int.CreateSaturating((long)pet.mComNum * request.num));
        Player.Give(RewardItemType.Item, pet.mKeyId, request.num);
        return new();
    }

    // Gear grows on its hero; no item is a piece of gear.
    PBEquipStepResponse Answer(PBEquipStepRequest _) => throw new Refusal("This can't be combined.");
}
