using System.Numerics;

namespace Veloria.Client;

// The card flip: whichever card is tapped shows the prize that the server has granted.
partial class FightResult
{
    const int Granted = 1;
    const float CardFlightSeconds = 0.3f;

    [FromLayout] SceneObject turnCardPanel = null!;
    public List<CardReward> cardRewardObjs = [];
    [FromLayout] UILabel cardTipsLabel = null!;
    [FromLayout] TweenAlpha cardTweenAlpha = null!;

    /// <summary>The prizes that were not granted.</summary>
    List<PBJewelBox> cardRewardList = [];
    PBJewelBox? cardReward;
    bool needTurnCard, isSelected, bTurnCardEnd;
    int selectCardIndex, turnCardCount;

    /// <summary>The prize's cell in the row of rewards, and its copy in flight.</summary>
    SceneObject? CardItemObj, cardItemMoveObj;

    /// <summary>Offers the flip where one prize is granted and every card has one to show.</summary>
    public void SetCardInfo(List<PBJewelBox> itemInfoList)
    {
        if (itemInfoList.Exists(box => box.bid == Client.jewelChipId)) Client.jewelGrabSucess = true;
        cardReward = itemInfoList.FindLast(box => box.status == Granted);
        cardRewardList = itemInfoList.FindAll(box => box != cardReward);
        needTurnCard = cardReward != null && itemInfoList.Count >= cardRewardObjs.Count;
        isSelected = false;
        turnCardCount = 0;
        cardItemMoveObj?.Destroy();
        if (needTurnCard) cardRewardObjs.ForEach(card => card.Reset());
        else if (cardReward != null) AddItemList.Add(new() { bid = cardReward.bid, num = cardReward.num });
    }

    void OpenCards()
    {
        // The last fade-out left all widgets transparent, and the fade-in changes only those that are visible.
        foreach (var widget in turnCardPanel.AllBelow<Widget>(inactive: true)) widget.alpha = 1;
        turnCardPanel.Active = true;
        cardTipsLabel.Owner.Active = bTurnCardEnd = false;
        FadeCards(0, 1, "");
        foreach (var card in cardRewardObjs) card.StartMove();
    }

    void FadeCards(float from, float to, string then)
    {
        (cardTweenAlpha.from, cardTweenAlpha.to) = (from, to);
        cardTweenAlpha.callWhenFinished = then;
        cardTweenAlpha.Replay();
    }

    void ChooseCard(int index)
    {
        if (isSelected || cardRewardObjs.ElementAtOrDefault(index) is not { IsPlayed: false } card) return;
        isSelected = true;
        selectCardIndex = index;
        card.SetCardInfo(cardReward!, isChoice: true);
        card.StartTurn();
    }

    /// <summary>A card has turned: the others follow the first, and the last ends the flip.</summary>
    public void OtherCardPlayAni()
    {
        if (++turnCardCount == 1)
            foreach (var (card, box) in cardRewardObjs.Where((_, index) => index != selectCardIndex).Zip(cardRewardList))
            {
                card.SetCardInfo(box, isChoice: false);
                card.StartTurn();
            }
        if (turnCardCount != cardRewardObjs.Count) return;
        CardItemObj = AddCell(ItemBasePre, "cardItem");
        CardReward.Fill(CardItemObj.Get<ItemBase>()!, cardReward!);
        ArrangeItems();
        ItemDrag.SetDragAmount(1, 0, updateScrollbars: false);
        cardTipsLabel.Owner.Active = bTurnCardEnd = true;
        setNextObj(true);
        CardItemObj.Active = false;
    }

    void CollectCard()
    {
        if (!bTurnCardEnd) return;
        bTurnCardEnd = false;
        cardItemMoveObj = CardItemObj!.Copy(WinResultPanel);
        cardItemMoveObj.Active = true;
        var flight = cardItemMoveObj.Add<TweenPosition>();
        var start = cardRewardObjs[selectCardIndex].itemParent.WorldPosition - Vector3.UnitZ;
        (flight.from, flight.to) = (start, CardItemObj.WorldPosition with { Z = start.Z });
        (flight.worldSpace, flight.duration, flight.onFinished) = (true, CardFlightSeconds, _ => cardMoveEnd());
        flight.Replay();
        CardPanelStartHide();
        Dialogs.CloseTips();
    }

    public void cardMoveEnd()
    {
        CardItemObj?.Active = true;
        cardItemMoveObj?.Destroy();
        ItemAudio.Play();
        Dialogs.CloseTips();
    }

    public void CardPanelStartHide() => FadeCards(1, 0, nameof(CardPanelEndHide));

    public void CardPanelEndHide()
    {
        turnCardPanel.Active = false;
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "GetCardOver");
        Dialogs.CloseTips();
    }
}
