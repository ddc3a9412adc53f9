using static Veloria.Rules.PetDungeonRules;

namespace Veloria.Client;

// Boxes and their cards. The server has chosen the prize: whichever card is picked shows it.
partial class PetDungeonMapUI
{
    const int TakeAllText = 2830, TakeAllQuestion = 2831;
    const float TakeAllDelay = 1;

    [FromLayout] SceneObject turnCardPanel = null!, allCardBtn = null!, pickHint = null!;
    [FromLayout] UILabel allCardLabel = null!;
    [FromLayout] PetMapCard[] boxCards = [];

    int boxIdx, boxCardIdx, getAllPrice;

    /// <summary>The cards of the box last opened, the prize with the value 1.</summary>
    List<PBIntIntEntry> boxInfo = [];

    static readonly PressTable<PetDungeonMapUI> cardReleases = new PressTable<PetDungeonMapUI>()
        .On("closeCard", static ui => ui.turnCardPanel.Active = false)
        .On("allCardBtn", static ui =>
            Dialogs.ConfirmDiamonds(Dialogs.Text(TakeAllQuestion, ("$", ui.getAllPrice)), ui.getAllPrice, () => ui.SpiritBoxRequest(TakeAll)))
        .OnPrefix("box", static (ui, index) => ui.SpiritBoxOpenRequest(index))
        .OnPrefix("cardObj", static (ui, index) =>
        {
            ui.boxCardIdx = index;
            ui.SpiritBoxRequest(DrawOne);
        });

    PBIntIntEntry? Box => Home.boxInfo.ElementAtOrDefault(boxIdx);

    public void SpiritBoxOpenResponse(PBSpiritBoxOpenResponse response)
    {
        (turnCardPanel.Active, boxInfo, getAllPrice) = (true, [.. response.info.Take(boxCards.Length)], response.price);
        foreach (var (i, card) in boxCards.Index())
            if (card.Owner.Active = i < boxInfo.Count) card.Init(boxInfo[i].key, boxInfo[i].value, response.state);
        CancelScheduled(nameof(OfferAllCards));
        allCardLabel.text = Dialogs.Text(TakeAllText, ("$", getAllPrice));
        (allCardBtn.Active, pickHint.Active) = (response.state == Drawn, response.state == NotDrawn);
    }

    public void SpiritBoxResponse(PBSpiritBoxResponse response)
    {
        Box?.value = BoxOpened;
        SetHomeInfo();
        gainSound.Play();
        var prize = boxInfo.Find(static card => card.value == 1);
        var others = boxInfo.FindAll(static card => card.value != 1);
        if (response.type == DrawOne)
        {
            if (prize != null) others.Insert(Math.Min(boxCardIdx, others.Count), prize);
            foreach (var (card, entry) in boxCards.Zip(others)) card.ShowRealItem(entry.key, entry.value);
            pickHint.Active = false;
            Schedule(nameof(OfferAllCards), TakeAllDelay);
            return;
        }
        foreach (var card in boxCards) card.Selected();
        allCardBtn.Active = false;
        ShowRewardUI.Instance.ShowRewardPanel(Prizes(others.Select(static card => card.key)), "", null, "", true, false);
    }

    public void OfferAllCards() => allCardBtn.Active = true;

    void SetBoxStatus(int idx, int status)
    {
        if (boxPoints.ElementAtOrDefault(idx) is not { } point || status is < BoxClosed or > BoxOpened) return;
        point.SetSprite("boxStatus", status == BoxClosed ? "mapBox0" : "mapBox1");
        point.Show("light", status == BoxReady);
    }

    void SpiritBoxOpenRequest(int index)
    {
        boxIdx = index;
        if (Box is { } box) Dialogs.Ask(server => server.SpiritBoxOpenRequest(box.key));
    }

    void SpiritBoxRequest(int type)
    {
        if (Box is { } box) Dialogs.Ask(server => server.SpiritBoxRequest(box.key, type, boxCardIdx + 1));
    }
}
