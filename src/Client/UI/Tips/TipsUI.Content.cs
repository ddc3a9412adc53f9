namespace Veloria.Client;

// What a tip says, by what it describes.
partial class TipsUI
{
    const int Held = 213, HeldMoney = 476, HeldEnergy = 5091;
    const int EnergyItem = 9009, SewnFor = 23004;
    const float CustomSide = 60;

    void SetContent()
    {
        ClearCustom();
        ShowIcon(null);
        SetTexts("", "");
        ItemNumLab.text = "";
        ResLevelLab.Owner.Active = false;
        switch (Asked.mTipsType)
        {
            case TipsType.Tips_Hero: SetHero(Asked.mDunID); break;
            case TipsType.Tips_RewardBoxHero: SetHero(dungeon: 0); break;
            case TipsType.Tips_Item: SetItem(); break;
            case TipsType.Tips_Jewel: SetJewel(); break;
            case TipsType.Tips_Fashion: SetFashion(); break;
            case TipsType.Tips_Pet: SetPet(); break;
            case TipsType.Tips_Custom: SetCustom(); break;
        }
        AutoScaleBG();
    }

    /// <summary>Shows one cell, or the place of a hero's head, and hides the others.</summary>
    void ShowIcon(Component? icon)
    {
        foreach (var other in (ReadOnlySpan<Component>)[ItemBasePre, JewelBasePre, FashionGo, PetBasePre, ResSpr]) other.Owner.Active = other == icon;
        HeroKuangObj.Active = icon == ResSpr;
    }

    void SetTexts(string name, string info) => (ResNameLab.text, ResInfoLab.text) = (name, info);

    /// <param name="dungeon">Name and frame tell the step that it gives its enemies; 0 for none.</param>
    void SetHero(int dungeon)
    {
        if (RoleTable.Instance.getRoleData(Asked.mHeroID) is not { } hero) return;
        ShowIcon(ResSpr);
        ResSpr.SetHead(hero.mHeadID);
        var step = DungeonInfoTable.Instance.getDungeonInfo(dungeon)?.mEnemyStep ?? 0;
        SetTexts(step > 0 ? $"{hero.mName}[00B2EE]+{step}" : hero.mName, hero.mInfo);
        foreach (var frame in HeroKuangObj.AllBelow<UISprite>())
            if (frame.Owner.Name == "heroK") UIManager.Instance.SetHeroBG(step, frame);
    }

    void SetItem()
    {
        if (ItemInfoTable.Instance.getItemData(Asked.mItemID) is not { } item) return;
        ShowIcon(ItemBasePre);
        ItemBasePre.ItemBaseInit(ItemBaseType.M_ItemDef, item, null);
        SetTexts(item.mItemName, string.Join('\n', [item.mItemFunctionDescribe, .. ChoicesOf(item)]));
        ItemNumLab.text = HeldOf(item.mID);
    }

    /// <summary>What a choice box holds, so that it is known before the box is paid for.</summary>
    static IEnumerable<string> ChoicesOf(ItemInfo item) => item.mItemType != ItemType.Item_Chose ? []
        : (ItemChoseRewardTable.Instance.GetChoseRewardListById(item.mItemTypeData) ?? [])
            .Select(static choice => WithAmount(RewardCell.NameOf(choice), choice.mNum));

    /// <summary>How many the player has, in brackets; empty for what can't be held.</summary>
    static string HeldOf(int item)
    {
        if (JewelChips.IsChip(item)) return Brackets(Held, "_", HeldChips.GetJewelChipNum(item));
        if (!Digits(item).StartsWith('9')) return Brackets(Held, "_", Client.GetItemNum(item));
        if (Global.moneyTypeDic.TryGetValue(item, out var money)) return Brackets(HeldMoney, "_", Client.MoneyData.GetValueOrDefault(money));
        return item == EnergyItem ? Brackets(HeldEnergy, "#", Client.PlayerInfo.vim) : "";
    }

    static string Brackets(int text, string sign, int number) => $"({Dialogs.Text(text, (sign, number))})";

    void SetJewel()
    {
        if (JewelTable.Instance.GetJewelInfo(Asked.mJewelID) is not { } jewel) return;
        ShowIcon(JewelBasePre);
        JewelBasePre.InitBase(jewel, 0, needTips: false, needDrag: false);
        SetTexts(jewel.mName, jewel.mDes);
    }

    void SetFashion()
    {
        if (FashionTable.Instance.GetFashionById(Asked.mFashionID) is not { } costume) return;
        ShowIcon(FashionGo);
        FashionGo.InitBase(costume, 0, needTips: false, needDrag: false);
        var hero = RoleTable.Instance.getRoleData(costume.heroId)?.mName;
        SetTexts(costume.mName, $"{costume.mDes}\n{Dialogs.Text(SewnFor, ("_Hero", hero ?? ""))}");
    }

    void SetPet()
    {
        if (PetTable.Instance.GetPetInfoById(Asked.mPetID) is not { } pet) return;
        ShowIcon(PetBasePre);
        PetBasePre.InitBase(pet, needTips: false, needDrag: false);
        ResLevelLab.Owner.Active = true;
        SetTexts(PetTexts.NameWithStep(pet), PetTexts.FateNames(pet.mId));
    }

    void SetCustom()
    {
        SetTexts(CustomItemName, CustomItemIntroduce);
        if (CustomItemNum >= 1) ItemNumLab.text = Brackets(Held, "_", CustomItemNum);
        if (CustomItemIcon is not { Alive: true } icon) return;
        var copy = icon.Copy(ResSpr.Owner.Parent);
        copy.Active = true;
        copy.Position = default;
        copy.Scale = new(CustomSide, CustomSide, 1);
        copy.Get<BoxCollider>()?.Enabled = false;
        CustomObj.Add(copy);
    }

    /// <summary>Removes the icons that custom tips have brought.</summary>
    public void ClearCustom()
    {
        foreach (var icon in CustomObj) icon.Destroy();
        CustomObj.Clear();
    }

    /// <summary>The description stands below the name, however long that is, and its ground is as high as it needs.</summary>
    void AutoScaleBG()
    {
        const float Room = 15;
        ItemNumLab.Owner.Active = ItemNumLab.text != "";
        head.Reposition();
        var text = ResInfoLab.Owner;
        var ground = ResInfoBgSpr.Owner;
        var top = MathF.Min(infoTop, Bounds.OfWidgets(head.Owner, text.Parent).Min.Y - Room);
        var height = ResInfoLab.relativeSize.Y * text.Scale.Y + Room;
        text.Position = text.Position with { Y = top };
        ground.Scale = ground.Scale with { Y = height };
        ground.Position = ground.Position with { Y = top + (Room - height) / 2 };
    }
}
