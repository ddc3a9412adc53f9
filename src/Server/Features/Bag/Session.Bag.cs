namespace Veloria.Server;

partial class Session
{
    const string JewelsTopic = "jewels";

    /// <summary>Jewel chips have a list of their own.</summary>
    IEnumerable<KeyValuePair<int, int>> BagItems() => Player.Items.Where(item => !JewelChips.IsChip(item.Key));

    PBItemListResponse Answer(PBItemListRequest _) => new()
    {
        infos = [.. BagItems().Select(item => new PBItemInfo { bid = item.Key, num = item.Value })],
        jewels = [.. Player.JewelRecords()],
    };

    // Before the heroes, whose records name the jewels that they wear.
    [Pushes(Order = -1)]
    void PushBag()
    {
        var items = snapshot.ChangedNumbers("items", BagItems().Select(item => (item.Key, item.Value)));
        var push = new PBRefreshItem
        {
            infos = [.. items.Select(item => new PBItemInfo { bid = item.key, num = item.value })],
            jewels = snapshot.ChangedRecords(JewelsTopic, Player.JewelRecords(), jewel => jewel.uid),
        };
        if (push.infos.Count > 0 || push.jewels.Count > 0) Send(push);
        if (snapshot.RemovedRecords(JewelsTopic, Player.Jewels.ContainsKey) is { Count: > 0 } lost) Send(new PBReMoveItem { jewels = lost });
    }
}
