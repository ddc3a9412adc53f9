namespace Veloria.Client;

// Ten dice spin together, and then turn one by one into what they have found.
partial class sGame_MonopolyUI
{
    readonly record struct TenDie(UISprite Sprite, int Face, int Phase, SceneObject? Result, bool IsShop);

    [FromLayout] UIGrid MonoDice10Grid = null!;
    [FromLayout] SceneObject dieTemplate = null!, shopIcon = null!, luckyDieIcon = null!;

    /// <summary>The steps that pass between two results.</summary>
    [FromLayout] int A_DelayMax = 4;
    [FromLayout] float shopFlightTime = 0.6f;

    readonly List<TenDie> tenDice = [];
    bool IsDicesRun, IsRewardShow;
    int A_Delay, A_Num;
    SceneObject? flyingShop;

    void Dice10RewardShow(List<PBBigWealthStep> lines, List<int> counts)
    {
        MonoDice10Grid.ClearActivedChild(bActive: false);
        tenDice.Clear();
        foreach (var (step, face) in lines.Zip(counts))
        {
            var result = ResultOf(step);
            result?.Active = false;
            var die = Place(dieTemplate, MonoDice10Grid.Owner, default);
            die.Name = DiceSpriteName + Digits(tenDice.Count);
            tenDice.Add(new(die.Get<UISprite>()!, face, World.Looks.Range(0, SpinFrames), result, step.guanType == (int)BoardEvent.Shop));
        }
        MonoDice10Grid.Reposition();
        IsDicesRun = true;
        DirectMovePlayer(MiniGameRules.WrapCell(lines[^1].guan, RingLength), runEvent: false);
        Schedule(nameof(Dice10ShowPoint), SpinTime);
    }

    SceneObject? ResultOf(PBBigWealthStep step)
    {
        switch ((BoardEvent)step.guanType)
        {
            case BoardEvent.Shop:
                ShopNum = step.param;
                return Place(shopIcon, MonoDice10Grid.Owner, default);
            case BoardEvent.LuckyDie: return GainLuckyDie(MonoDice10Grid);
            default: return GridAddItem(MonoDice10Grid, new(step.iid, step.type, step.num));
        }
    }

    SceneObject GainLuckyDie(UIGrid grid)
    {
        LuckyDiceNum++;
        UpdateLuckyDice();
        return Place(luckyDieIcon, grid.Owner, default);
    }

    public void Dice10ShowPoint()
    {
        foreach (var die in tenDice) die.Sprite.spriteName = DiceSpriteName + Digits(die.Face);
        IsDicesRun = false;
        IsRewardShow = true;
        A_Delay = 0;
        A_Num = 0;
    }

    void StepReveal()
    {
        if (!IsRewardShow) return;
        if (A_Num >= tenDice.Count)
        {
            IsRewardShow = false;
            RevealDiamonds();
            DiceCanDown();
            return;
        }
        if (++A_Delay <= A_DelayMax && !isHurried) return;
        A_Delay = 0;
        var die = tenDice[A_Num++];
        if (die.Result == null) return;
        die.Result.Active = true;
        die.Sprite.Owner.Active = false;
        MonoDice10Grid.Reposition();
        gainSound.Play();
        if (die.IsShop) FlyShop(die.Result);
    }

    void FlyShop(SceneObject from)
    {
        if (flyingShop is { Alive: true }) return;
        var parent = shopEntrance.Parent!;
        flyingShop = Place(shopIcon, parent, parent.ToLocal(from.WorldPosition));
        TweenPosition.Begin(flyingShop, shopFlightTime, shopEntrance.Position with { Z = flyingShop.Position.Z });
        Schedule(nameof(LandShop), shopFlightTime);
    }

    public void LandShop()
    {
        flyingShop?.Destroy();
        shopEntrance.Active = true;
    }
}
