using System.Numerics;

namespace Veloria.Client;

/// <summary>A card of a pet dungeon's box. A fresh one shows its reward, turns over and moves; then it can be picked.</summary>
public sealed class PetMapCard : Component
{
    const float PreviewSeconds = 1;

    [FromLayout] RewardCell itemParent = null!;
    [FromLayout] UILabel itemNameLab = null!;
    [FromLayout] SceneObject lightEffect = null!, cardFront = null!, cardBack = null!;
    [FromLayout] TweenRotation tweenRotation = null!;
    [FromLayout] TweenPosition tweenPosition = null!;

    bool showReward, bSelected;

    /// <param name="state">1 for the card with the prize.</param>
    /// <param name="boxStatus">How far the box has been drawn.</param>
    public void Init(int cardId, int state, int boxStatus)
    {
        var isFresh = boxStatus == PetDungeonRules.NotDrawn;
        CancelScheduled();
        tweenRotation.Enabled = tweenPosition.Enabled = false;
        tweenPosition.Owner.Position = tweenPosition.from;
        tweenRotation.Owner.Rotation = Vector3.Zero;
        cardFront.Active = true;
        cardBack.Active = false;
        lightEffect.Active = !isFresh && (state == 1 || boxStatus == PetDungeonRules.AllTaken);
        ShowItem(true);
        SetItemInfo(cardId, tips: !isFresh);
        ClickEnable(false);
        if (isFresh) Schedule(() => StartTurn(toFront: false), PreviewSeconds);
    }

    public void ShowRealItem(int cardId, int state)
    {
        bSelected = state == 1;
        ClickEnable(false);
        SetItemInfo(cardId, tips: true);
        StartTurn(toFront: true);
    }

    public void Selected() => lightEffect.Active = true;

    /// <summary>The card stands on its edge.</summary>
    public void ShowCardFront()
    {
        (cardFront.Active, cardBack.Active) = (showReward, !showReward);
        Turn(90, 180, nameof(TurnComplete));
    }

    public void TurnComplete()
    {
        ShowItem(showReward);
        if (showReward) lightEffect.Active = bSelected;
        else
        {
            tweenPosition.eventReceiver = Owner;
            tweenPosition.callWhenFinished = nameof(MoveComplete);
            tweenPosition.Replay();
        }
    }

    public void MoveComplete() => ClickEnable(true);

    void StartTurn(bool toFront)
    {
        showReward = toFront;
        ShowItem(false);
        Turn(0, 90, nameof(ShowCardFront));
    }

    void Turn(float from, float to, string then)
    {
        (tweenRotation.from, tweenRotation.to) = (new(0, from, 0), new(0, to, 0));
        tweenRotation.eventReceiver = Owner;
        tweenRotation.callWhenFinished = then;
        tweenRotation.Replay();
    }

    void ClickEnable(bool enabled) => Get<BoxCollider>()!.Enabled = enabled;

    void ShowItem(bool shown) => itemParent.Owner.Active = itemNameLab.Owner.Active = shown;

    void SetItemInfo(int cardId, bool tips)
    {
        if (PetDungeonRules.Prizes([cardId]) is not [var reward]) return;
        itemParent.Show(reward, tips, drag: false);
        itemNameLab.text = RewardCell.NameOf(reward);
    }
}
