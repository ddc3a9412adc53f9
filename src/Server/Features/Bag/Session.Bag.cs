namespace Veloria.Server;

partial class Session
{
    const int StaminaSoup = 8040, EnergyLamp = 8041, BossTicket = 8042;
    const string JewelsTopic = "jewels";

    PBItemListResponse Answer(PBItemListRequest _) => new()
    {
        infos = [.. Player.Items.Select(item => new PBItemInfo { bid = item.Key, num = item.Value })],
        jewels = [.. Player.JewelRecords()],
    };

    PBItemUseResponse Answer(PBItemUseRequest request)
    {
        if (!int.TryParse(request.iid, out var item) || ItemInfoTable.Instance.getItemData(item) is not { } row)
            throw new Refusal("Nobody knows what this is.");
        var reserve = item switch
        {
            StaminaSoup => Player.Stamina,
            EnergyLamp => Player.Energy,
            BossTicket => Player.BossTickets,
            _ => throw new Refusal("This can't be used here."),
        };
        if (item == StaminaSoup) Player.RequireRoomForStamina();
        Player.RemoveItem(item, request.num);
        reserve.Add((long)row.mItemTypeData * request.num);
        if (item == StaminaSoup) Player.Did(Deed.StaminaItemUsed, request.num);
        else if (item == EnergyLamp) Player.Did(Deed.EnergyItemUsed, request.num);
        return new();
    }

    // Before the heroes, whose records name the jewels that they wear.
    [Pushes(Order = -1)]
    void PushBag()
    {
        var items = snapshot.ChangedNumbers("items", Player.Items.Select(item => (item.Key, item.Value)));
        var push = new PBRefreshItem
        {
            infos = [.. items.Select(item => new PBItemInfo { bid = item.key, num = item.value })],
            jewels = snapshot.ChangedRecords(JewelsTopic, Player.JewelRecords(), jewel => jewel.uid),
        };
        if (push.infos.Count > 0 || push.jewels.Count > 0) Send(push);
        if (snapshot.RemovedRecords(JewelsTopic, Player.Jewels.ContainsKey) is { Count: > 0 } lost) Send(new PBReMoveItem { jewels = lost });
    }
}
