using static Veloria.Rules.RowStatus;

namespace Veloria.Client;

/// <summary>A gift of the sale. Its id is the number of purchases that opens it.</summary>
public sealed class FuliItem : Component
{
    const int From = 6309, PurchasesOn = 6310;

    [FromLayout] UILabel labelCondition = null!;
    [FromLayout] ClaimLook buttonGet = null!;
    [FromLayout] RewardCell[] goods = [];

    int id;
    IReadOnlyList<ActiveTaskReward> items = [];

    public static bool Waits(PBIntIntEntry gift) => gift.value is not (Pending or Claimed);

    public void Init(int fuliId, int getStatus)
    {
        id = fuliId;
        items = FuliTable.Instance.getFuliById(fuliId)?.items ?? [];
        foreach (var (index, slot) in goods.Index())
        {
            slot.Owner.Active = index < items.Count;
            if (index < items.Count) slot.Show(items[index]);
        }
        labelCondition.text = $"{Dialogs.Text(From)}[FF8500]{id}[-]{Dialogs.Text(PurchasesOn)}";
        buttonGet.Show(getStatus == Claimed ? Texts.Claimed : Texts.Claim, getStatus == Claimable, getStatus == Claimed);
    }

    public void Claim() => FavourableUI.Instance.Ask(items, server => server.FavourableGetRewardRequest(id));
}
