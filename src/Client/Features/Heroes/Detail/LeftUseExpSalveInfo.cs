namespace Veloria.Client;

/// <summary>The potion panel: four counters, and the level and attributes that the chosen potions would bring.</summary>
public sealed class LeftUseExpSalveInfo : Component
{
    [FromLayout] UILabel levelLabel = null!, upLevelLabel = null!;
    [FromLayout] UIFilledSprite expSprite = null!;
    [FromLayout] UIGrid itemGrid = null!;
    [FromLayout] SceneObject useExpSalveItem = null!, uplevelObj = null!;
    [FromLayout] RoleHeadBase headIcon = null!;
    public AttributeRows attributes = null!;
    public MobUIClickButton useSalveBtn = null!;

    int heroId, level;

    public void SetLeftUseExpSalve(PBBaseHeroInfo hero)
    {
        heroId = hero.hid;
        headIcon.SetHead(hero);
        headIcon.LevelActive(false);
        itemGrid.Fill(useExpSalveItem, Global.expSalveIds.Index(),
            static (cell, potion) => cell.Get<RoleInfoUseExpSalveItem>()!.Init(potion.Index, potion.Item), static potion => $"ExpItem{potion.Index}");
        UpdateLevel(hero.levels[0]);
    }

    /// <summary>The hero's real level, with nothing chosen.</summary>
    public void UpdateLevel(PBLevelInfo levelInfo)
    {
        level = levelInfo.level;
        levelLabel.text = Digits(level);
        UpdateLevel(level, levelInfo.curExp, levelInfo.maxExp);
        foreach (var counter in itemGrid.Owner.AllBelow<RoleInfoUseExpSalveItem>()) counter.Refrensh();
    }

    /// <summary>The preview.</summary>
    public void UpdateLevel(int reached, int currentExp, int maxExp)
    {
        upLevelLabel.text = Digits(reached);
        expSprite.fillAmount = (float)currentExp / Math.Max(maxExp, 1);
        uplevelObj.Active = reached > level;
        attributes.SetExtras(attribute => reached > level ? " + " + Digits(GetAttrsAppend(attribute, reached)) : "");
    }

    public long GetAttrsAppend(RoleATTR roleAttr, int reached) =>
        HeroMath.OfLevel(heroId, roleAttr, reached) - HeroMath.OfLevel(heroId, roleAttr, level);

    public void HeroFullResponse(PBFullHeroInfo heroFull)
    {
        attributes.SetValues(heroFull.attrs, counted: RoleInfoUI.Instance.IsStepUpResponse);
        RoleInfoUI.Instance.IsStepUpResponse = false;
    }
}

/// <summary>Counts the chosen potions of one kind. Its buttons repeat while held, and ever faster.</summary>
public sealed class RoleInfoUseExpSalveItem : Component
{
    const int DelayTime = 30;

    [FromLayout] ItemBase itemBase = null!;
    [FromLayout] UILabel useCountLabel = null!, expLabel = null!;

    readonly HoldRepeat hold = new(DelayTime + 1);
    int idx, itemId, count, amount;

    static readonly PressTable<RoleInfoUseExpSalveItem> presses = new PressTable<RoleInfoUseExpSalveItem>()
        .On("addButton", static cell => cell.hold.Press(held => cell.AddCount(gradualChangeNum(held))))
        .On("subButton", static cell => cell.hold.Press(held => cell.SubCount(gradualChangeNum(held))));

    public void OnGetChildrenMessage(SceneObject pressed) => presses.Run(this, pressed);

    public void OnGetPressMessageOver(SceneObject _) => hold.Release();

    protected override void FixedStep() => hold.Step();

    protected override void SwitchedOff() => hold.Release();

    public void Init(int index, int item)
    {
        idx = index;
        itemId = item;
        itemBase.ItemBaseInit(ItemInfoTable.Instance.getItemData(item), 0, false, false);
        expLabel.text = Digits(HeroGrowth.PotionExperience(item));
        Refrensh();
    }

    public void Refrensh()
    {
        count = 0;
        amount = GameClient.Instance.GetItemNum(itemId);
        ShowCount();
    }

    static int gradualChangeNum(int held) => held switch { <= 100 => 1, <= 200 => 2, <= 300 => 5, _ => 10 };

    void AddCount(int more)
    {
        if (count == amount)
        {
            hold.Release();
            Dialogs.Tip(Texts.TooFew);
        }
        for (var last = Math.Min(count + more, amount); count < last;)
        {
            if (!RoleInfoUI.Instance.CanUseExpSalve())
            {
                hold.Release();
                Dialogs.Tip(RoleInfoUI.SalveLimit);
                return;
            }
            Choose(count + 1);
        }
    }

    void SubCount(int fewer)
    {
        if (count == 0) Dialogs.Tip(Texts.Least);
        if (fewer > count) hold.Release();
        Choose(Math.Max(count - fewer, 0));
    }

    void Choose(int chosen)
    {
        RoleInfoUI.Instance.ChooseSalves(idx, count = chosen);
        ShowCount();
    }

    void ShowCount() => useCountLabel.text = $"{Digits(count)}/{Digits(amount)}";
}
