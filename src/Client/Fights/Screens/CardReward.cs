namespace Veloria.Client;

/// <summary>One card of the result window's flip: slides in face down, turns over, shows a prize.</summary>
public sealed class CardReward : Component
{
    public SceneObject itemParent = null!, cardFront = null!;
    [FromLayout] SceneObject cardBack = null!, lightEffect = null!;
    public ItemBase itemBase = null!;
    [FromLayout] UILabel itemNameLab = null!;
    [FromLayout] TweenPosition tweenPosition = null!;
    [FromLayout] TweenRotation tweenRotation = null!;
    [FromLayout] AudioSource turnAudio = null!;

    bool isChoice;

    /// <summary>It is sliding in, or has been turned.</summary>
    public bool IsPlayed { get; private set; }

    internal static void Fill(ItemBase cell, PBJewelBox box) =>
        cell.ItemBaseInit(ItemInfoTable.Instance.getItemData(box.bid), box.num, needTips: true, needDrag: false);

    public void Reset()
    {
        IsPlayed = tweenRotation.Enabled = tweenPosition.Enabled = false;
        tweenRotation.Owner.Rotation = default;
        Owner.Position = tweenPosition.from;
        cardBack.Active = true;
        cardFront.Active = false;
        lightEffect.Active = false;
        ShowPrize(false);
        CardClickEnabled(true);
    }

    public void CardClickEnabled(bool enabled) => Get<BoxCollider>()!.Enabled = enabled;

    public void StartMove()
    {
        IsPlayed = true;
        tweenPosition.Replay();
    }

    public void MoveEnd() => IsPlayed = false;

    public void SetCardInfo(PBJewelBox cardReward, bool isChoice)
    {
        this.isChoice = isChoice;
        Fill(itemBase, cardReward);
        itemNameLab.text = itemBase.itemInfo is { } item ? WithAmount(item.mItemName, cardReward.num) : "";
    }

    public void StartTurn()
    {
        if (IsPlayed) return;
        IsPlayed = true;
        CardClickEnabled(false);
        turnAudio.Play();
        Turn(0, nameof(ShowCardFront));
    }

    public void ShowCardFront()
    {
        cardFront.Active = true;
        cardBack.Active = false;
        Turn(90, nameof(TurnComplete));
    }

    public void TurnComplete()
    {
        ShowPrize(true);
        lightEffect.Active = isChoice;
        FightResult.Instance.OtherCardPlayAni();
    }

    void Turn(float from, string then)
    {
        (tweenRotation.from, tweenRotation.to) = (new(0, from, 0), new(0, from + 90, 0));
        tweenRotation.eventReceiver = Owner;
        tweenRotation.callWhenFinished = then;
        tweenRotation.Replay();
    }

    void ShowPrize(bool shown) => itemParent.Active = itemNameLab.Owner.Active = shown;
}
