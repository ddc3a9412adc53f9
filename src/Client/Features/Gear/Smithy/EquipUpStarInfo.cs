using System.Numerics;

namespace Veloria.Client;

/// <summary>The star page: what the stars give now and next, the chance of a try, and the ways to pay for one.</summary>
public sealed class EquipUpStarInfo : Component
{
    const int AtStars = 6408, ExtraAtStars = 6409, CannotPay = 6414, Verdicts = 6415, LuckGain = 6419, ExperienceGain = 6420;
    const int NewStarTitle = 6421, NewStarGain = 6422, AllStars = 21001, HighRate = 21002, MiddleRate = 21003, LowRate = 21004;
    const int HighFrom = 7500, MiddleFrom = 4500;

    [FromLayout] UILabel currentProperty = null!, upgradeLv = null!, upgradeProperty = null!, upgradeExtraLv = null!, UpgradeExtraProperty = null!;
    [FromLayout] UILabel upStarExp = null!, succeedRateLabel = null!, luckLabel = null!, buttomLabel = null!;
    [FromLayout] UIFilledSprite upStarProgress = null!;
    [FromLayout] UIGrid costGrid = null!;
    [FromLayout] RadioButtonGroup radioGroup = null!;
    [FromLayout] SceneObject templateObj = null!, starEffectObj = null!, tryTools = null!, allStars = null!;
    [FromLayout] MobUIClickButton upstarRequestButton = null!;
    [FromLayout] Vector3 UpStarStartPosChange = new(0, 120, 0), UpStarLevelUpPosChange = new(0, -70, 0), starFlyStartPosChange = new(-100, -70, 0);

    /// <summary>No try is waiting for its reply.</summary>
    [Fresh] public bool hasServerReturn = true;

    /// <summary>The last try gave a star that has yet to shine.</summary>
    bool isLevelUping;
    int radioIndex;

    /// <summary>What the try that is under way began with.</summary>
    (int Stars, int Experience, UpstarCost Cost)? attempt;

    static EquipIntensifyUI Window => EquipIntensifyUI.Instance;

    static ShownGear Gear => Window.Gear;

    static TextAnimationManager FloatingTexts => TextAnimationManager.Instance;

    static IReadOnlyList<UpstarCost> Options => GearStars.Target(Gear.Piece.star)?.mCostList ?? [];

    UpstarCost? Chosen => Options.ElementAtOrDefault(radioIndex);

    /// <summary>For another piece.</summary>
    public void Reset()
    {
        radioIndex = 0;
        isLevelUping = false;
        starEffectObj.Active = false;
    }

    public void SetUpStar()
    {
        if (!Gear.Exists || GearStars.Target(Gear.Piece.star) is not { } star) return;
        var piece = Gear.Piece;
        var full = piece.star >= GearMath.MaxStars;
        upstarRequestButton.Refuse(full ? Dialogs.Text(AllStars) : "");
        tryTools.Active = !full;
        allStars.Active = full;
        upStarProgress.fillAmount = full ? 1 : (float)piece.starExp / Math.Max(star.mTotalExp, 1);
        upStarExp.text = full ? Dialogs.Text(AllStars) : $"{piece.starExp}/{star.mTotalExp}";
        upgradeLv.text = Dialogs.Text(AtStars, ("N", star.mID));
        upgradeExtraLv.text = Dialogs.Text(ExtraAtStars, ("N", star.mID));
        luckLabel.text = Digits(star.Luck(piece.starNum));
        succeedRateLabel.text = Dialogs.Text(star.Chance(piece.starNum) switch { >= HighFrom => HighRate, >= MiddleFrom => MiddleRate, _ => LowRate });
        ShowCosts();
        SetLabel();
    }

    public void ShowCosts()
    {
        radioGroup.ClearRadioButtonList();
        costGrid.Fill(templateObj, Options.Index(), (cell, option) =>
        {
            var item = cell.Get<EquipUpstarCostItem>()!;
            item.InitCostItem(option.Item);
            item.radioBtn.index = option.Index;
            radioGroup.Add(item.radioBtn);
        }, static option => "radioButton" + Digits(option.Index));
        radioIndex = Math.Min(radioIndex, Math.Max(Options.Count - 1, 0));
        radioGroup.SelectRadioByList(radioIndex);
    }

    public void Choose(int option)
    {
        if (option == radioIndex) return;
        radioGroup.SelectRadioByList(radioIndex = option);
        SetLabel();
    }

    void SetLabel()
    {
        var gear = Gear;
        var piece = Gear.Piece;
        currentProperty.text = gear.Lines(attribute => GearMath.OfStars(gear.Hero, gear.Slot, attribute, piece.star, piece.starExp));
        if (GearStars.Next(gear.Slot, piece.star) is not { } next)
        {
            upgradeProperty.text = UpgradeExtraProperty.text = buttomLabel.text = Dialogs.Text(AllStars);
            return;
        }
        upgradeProperty.text = gear.Lines(attribute => GearMath.OfStarFactor(gear.Hero, attribute, next.mFull));
        UpgradeExtraProperty.text = gear.Lines(attribute => GearMath.OfStarFactor(gear.Hero, attribute, next.mExtra));
        buttomLabel.text = gear.Lines(attribute => GearStars.Gain(gear.Hero, gear.Slot, attribute, piece.star, piece.starExp, Chosen?.exp ?? 0), "  ");
    }

    public void UpStar()
    {
        if (Chosen is not { } cost || Gear.Piece.star >= GearMath.MaxStars) return;
        if (!GameClient.Instance.CanPay([EquipUpstarCostItem.PriceOf(cost)], CannotPay) || !hasServerReturn) return;
        (hasServerReturn, attempt) = (false, (Gear.Piece.star, Gear.Piece.starExp, cost));
        TcpSendBuf.Instance.RequestUpStar(Gear.Hero, Gear.Slot, radioIndex);
    }

    public void receiveUpStar(PBEquipStarResponse response)
    {
        if (attempt is not var (stars, experience, cost) || !Owner.ActiveInScene || Gear != new ShownGear(response.hid, response.pos)) return;
        var verdict = (UpStarType)response.flag;
        FloatingTexts.ClearCurrentUIAnimationInfo();
        FloatingTexts.RecordNeedControlObj(null, Window.limitTime, SetUpStarCallBack, SetUpStarCallBack);
        Window.Aim(UpStarStartPosChange, (verdict == UpStarType.Fail ? luckLabel : currentProperty).Owner.WorldPosition);
        FloatingTexts.PlayUpStarTextAnimation(new(Dialogs.Text(Verdicts + (int)verdict), Green(verdict == UpStarType.Fail
            ? Dialogs.Text(LuckGain) + Digits(GearStars.Target(stars)?.mFailExp ?? 0)
            : Dialogs.Text(ExperienceGain) + Digits(cost.Experience(verdict)) + "\n"
                + RecordedLines(attribute => GearStars.Gain(Gear.Hero, Gear.Slot, attribute, stars, experience, cost.Experience(verdict))))));
        if (response.rise == 1) AnnounceStar(stars);
        if (verdict != UpStarType.Fail) Window.AddSuccess();
        // The rest of the page waits for the texts, but the next try can be paid for before they have arrived.
        ShowCosts();
    }

    void AnnounceStar(int starsBefore)
    {
        isLevelUping = true;
        var extra = GearStars.Next(Gear.Slot, starsBefore)?.mExtra ?? 0;
        Window.Aim(UpStarLevelUpPosChange, currentProperty.Owner.WorldPosition);
        FloatingTexts.PlayUpStarTextAnimation(new(Dialogs.Text(NewStarTitle),
            Green(Dialogs.Text(NewStarGain) + "\n" + RecordedLines(attribute => GearMath.OfStarFactor(Gear.Hero, attribute, extra)))));
        Window.Aim(starFlyStartPosChange, PlaceOfStar(starsBefore), shrinks: false);
        FloatingTexts.PlayNewStarAnimation();
    }

    static string Green(string text) => $"[00FF00]{text}[-]";

    /// <summary>Gains as text; the hero's summary hears of them too.</summary>
    static string RecordedLines(Func<RoleATTR, long> gain)
    {
        foreach (var attribute in Gear.Attributes) FloatingTexts.CalculateRoleAttrList(attribute, gain(attribute), 0);
        return Gear.Lines(gain);
    }

    static Vector3 PlaceOfStar(int index) => Window.equipLeftInfoLabels.pieceStars.StarGroup[Math.Clamp(index, 0, GearMath.MaxStars - 1)].WorldPosition;

    void SetUpStarCallBack()
    {
        if (!Gear.Exists) return;
        if (isLevelUping)
        {
            Reset();
            starEffectObj.Active = true;
            starEffectObj.WorldPosition = PlaceOfStar(Gear.Piece.star - 1) with { Z = starEffectObj.WorldPosition.Z };
            starEffectObj.Get<Animation>()!.Play("starFX");
            Window.Schedule(() => starEffectObj.Active = false, 1);
        }
        SetUpStar();
        Window.equipLeftInfoLabels.EquipInfo(Gear);
    }
}

/// <summary>One way to pay for a try at a star.</summary>
public sealed class EquipUpstarCostItem : Component
{
    [FromLayout] UILabel cosDescribeLabel = null!, costNumLabel = null!;
    [FromLayout] UISprite costSprite = null!;

    public RadioButton radioBtn => Get<RadioButton>()!;

    public static Cost PriceOf(UpstarCost option)
    {
        var (item, count) = option.Price();
        return Cost.Of(item, count);
    }

    public void InitCostItem(UpstarCost upstarCost)
    {
        var price = PriceOf(upstarCost);
        cosDescribeLabel.text = upstarCost.costDescribe;
        costNumLabel.text = price.Money == null ? $"{price.Price()}/{price.Own}" : price.Price();
        costSprite.SetCost(price);
    }
}
