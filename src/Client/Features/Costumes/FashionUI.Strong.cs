using System.Numerics;

namespace Veloria.Client;

// The page on which the chosen costume is strengthened.
partial class FashionUI
{
    const int OpensAtLevel = 2506, AttributeNames = 3300, TopLevel = 23001;
    const float GainLetters = 36;

    [FromLayout] SceneObject fashionStrongPanel = null!, strongPrice = null!, strongTop = null!, topSign = null!, strongPropObj = null!;
    [FromLayout] SceneObject SuccessObj = null!, SuccessParent = null!;
    [FromLayout] UILabel strongLvLabel = null!, nextStrongLvLabel = null!, strongActiveLabel = null!;
    [FromLayout] UILabel strongPropNameLabel = null!, strongPropNumLabel = null!, strongGoldLabel = null!;
    public AttributeRows strongAttributes = null!;
    [FromLayout] ItemBase strongPropItem = null!;

    /// <summary>How the texts of a gain fly to their places on the page.</summary>
    [FromLayout] float strongDurationOfPos = 1.5f, strongDurationOfScale = 1.5f;
    [FromLayout] Vector3 strongStartPos = new(0, 0, -100), strongActivatePos = new(0, 80, -100);

    /// <summary>The reply doesn't name the costume.</summary>
    int strengthened;

    void SetFashionStrongInfo(FashionInfo costume)
    {
        var grows = CostumeMath.PriceOfLevel(costume, Level + 1) != null;
        var next = CostumeMath.Attributes(costume, Level + 1);
        strongLvLabel.text = Digits(Level);
        nextStrongLvLabel.text = grows ? Digits(Level + 1) : "";
        topSign.Active = !grows;
        strongAttributes.SetValues(CostumeMath.Attributes(costume, Level));
        strongAttributes.SetExtras(attribute => grows ? Digits(next[(int)attribute]) : "");
        foreach (var row in strongAttributes.Owner.Children) row.Show("between", grows);
        var activation = FashionActivateTable.Instance.GetNextActivateByLevel(costume.mId, Level);
        strongActiveLabel.Owner.Parent!.Active = activation != null;
        if (activation != null)
            strongActiveLabel.text = Cost.Short + Client.AttributeList(activation.mAttrs, heroId) + Dialogs.Text(OpensAtLevel, ("_Level", activation.level));
        ShowPrice(costume);
    }

    void ShowPrice(FashionInfo costume)
    {
        var price = CostumeMath.PriceOfLevel(costume, Level + 1);
        strongPrice.Active = price != null;
        strongTop.Active = price == null;
        if (price == null) return;
        var item = ItemInfoTable.Instance.getItemData(price.mPropId);
        strongPropObj.Name = $"strongProp{price.mPropId}";
        strongPropItem.ItemBaseInit(item, 0, needTips: false, needDrag: false);
        strongPropNameLabel.text = item?.mItemName ?? "";
        Client.SetItemNumColor(strongPropNumLabel, price.mPropNum, price.mPropId);
        strongGoldLabel.text = Client.GetLabelEnoughColor(price.mGold, Client.Holds(Currencies.Gold)) + price.mGold;
    }

    public override void SetPlayerInfo()
    {
        if (Chosen is { } costume) ShowPrice(costume);
    }

    void SuitsStrongReq()
    {
        if (Chosen is not { } costume) return;
        if (CostumeMath.PriceOfLevel(costume, Level + 1) is not { } price) Dialogs.Tip(TopLevel);
        else if (Client.GetItemNum(price.mPropId) < price.mPropNum) Client.GetItemWay(price.mPropId, this);
        else if (Client.Holds(Currencies.Gold) < price.mGold) Client.OpenQuickBuymoney(false);
        else Dialogs.Ask(server => server.RequestSuitsStr(strengthened = fashionId));
    }

    public void SuitStrResponse()
    {
        if (!Owned.TryGetValue(strengthened, out var own)) return;
        // Texts that are still flying are removed before the level rises: at their end they would write the old level.
        FloatingTexts.ClearCurrentUIAnimationInfo();
        own.level++;
        if (!isOpen || strengthened != fashionId || Chosen is not { } costume) return;
        SetFashionList();
        ShowPrice(costume);
        PlayStrongAni(costume);
    }

    /// <summary>The values on the page change when the gain has flown to them.</summary>
    void PlayStrongAni(FashionInfo costume)
    {
        FloatingTexts.RecordNeedControlObj(null, 0, StrongAniEnd, StrongAniEnd);
        var gains = CostumeMath.Attributes(costume, Level).Zip(CostumeMath.Attributes(costume, Level - 1), static (now, before) => now - before).ToList();
        Fly(string.Join('\n', gains.Select(static (gain, type) => $"{Dialogs.Text(AttributeNames + type)} + {gain}")), strongStartPos, strongAttributes.Owner);
        // The hero window tells only of what the hero gains.
        if (costume.mId == Worn)
            foreach (var (type, gain) in gains.Index()) FloatingTexts.CalculateRoleAttrList((RoleATTR)type, gain, 0);
        if (FashionActivateTable.Instance.GetFashionActivate(costume.mId, Level) is { } activation)
            Fly(Client.AttributeList(activation.mAttrs, heroId), strongActivatePos, strongActiveLabel.Owner);
        GainEffects.Play(SuccessObj, SuccessParent);
    }

    void Fly(string text, Vector3 from, SceneObject to)
    {
        FloatingTexts.SetAnimationAttr(StartPosType.CenterOfUI, AnimationType.Pos_Scale, default, delay: 0, strongDurationOfPos, 0, strongDurationOfScale);
        FloatingTexts.SetTweenPosAttr(from, to.WorldPosition with { Z = from.Z });
        FloatingTexts.SetTweenScaleAttr(new(GainLetters, GainLetters, 1), Vector3.Zero);
        FloatingTexts.PlayCommonTextAnimation(Cost.Enough + text, GainLetters, needClearFrontAni: false);
    }

    void StrongAniEnd()
    {
        if (isOpen) SetFashionInfo();
    }
}
