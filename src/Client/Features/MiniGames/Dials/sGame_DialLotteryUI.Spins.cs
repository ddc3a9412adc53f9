using System.Numerics;

namespace Veloria.Client;

// One spin shows its prize when it stops; the prizes of ten fly out while the dial turns.
partial class sGame_DialLotteryUI
{
    const float OverlayAlpha = 0.5f;

    /// <summary>The two draw buttons, and the tabs that rest with them.</summary>
    [FromLayout] List<MobUIClickButton> drawButtons = [];
    [FromLayout] List<BoxCollider> dialBoxes = [];
    [FromLayout] TweenPosition DialTP = null!;
    [FromLayout] TweenScale DialTS = null!;
    [FromLayout] UISprite DialBlack = null!;
    [FromLayout] SceneObject tenBackdrop = null!, targetSign = null!;
    [FromLayout] UIGrid targetGrid = null!, tenGrid = null!;
    [FromLayout] AudioSource DialRotateAS = null!, gainSound = null!;
    [FromLayout] float TweenMoveTime = 0.3f, GreyToLightTime = 5, ReawrdMoveSpeed = 0.4f;
    [FromLayout] Vector3 RewardItem = new(0.7f, 0.7f, 1), RewardAdjustZ = new(0, 0, -35);

    [Fresh] public bool CanDownBtn;

    readonly List<SceneObject> TargetPositon = [];
    List<PBAwards> DialRewards = [];
    bool IsTenRotate, DialBlackCanDown;
    readonly DiamondSwitch paidSpins = new();
    int RewardsIndex, RewardAddNum, PopupTime;

    void CreateTargetSign() => targetGrid.Fill(targetSign, Enumerable.Range(0, MiniGameRules.Batch), (sign, _) => TargetPositon.Add(sign),
        static index => "TargetSign_" + Digits(index));

    void Draw(int spins)
    {
        // While the other dial is on its way, the prices on the buttons aren't its own.
        if (!CanDownBtn || !CanChooseBtn) return;
        var price = spins == 1 ? prices.One : prices.Ten;
        paidSpins.Pay(spins, price, () => Ask(spins, price));
    }

    void Ask(int spins, int price)
    {
        AskedPrice = price;
        BtnToGrey();
        HoldDiamonds();
        Server.RequestDialLottery(DialSelectNum + 1, spins);
    }

    void BtnToGrey()
    {
        SetButtons(false);
        Schedule(nameof(BtnToLight), GreyToLightTime);
    }

    public void BtnToLight() => SetButtons(true);

    void SetButtons(bool usable)
    {
        CancelScheduled(nameof(BtnToLight));
        if (usable) RevealDiamonds();
        CanDownBtn = usable;
        foreach (var button in drawButtons) button.clickEnabled = usable;
        foreach (var box in dialBoxes) box.Enabled = usable;
    }

    public void ResponseDialLottery(PBDialAwardResponse reply)
    {
        DialRotateAS.Play();
        DialRewards = reply.awards;
        RewardsIndex = 0;
        IsTenRotate = reply.awards.Count == MiniGameRules.Batch;
        // The buttons are disabled again, since they are enabled after some seconds without a reply.
        BtnToGrey();
        HoldDiamonds();
        var won = reply.awards.Where(static award => award.type == (int)RewardItemType.Diamond).Sum(static award => award.num);
        RevealDiamonds(unseen: int.CreateSaturating(won));
        if (IsTenRotate) BeginTen();
        else if (reply.awards.Count == 1) StartSpin();
        DailGameInfoUpdate(reply.mark, reply.rank, reply.num);
        BtnNeedDiamondUpdate(reply.buyNum, reply.free);
        Server.RequestSGUpdateInfo();
    }

    void BeginTen()
    {
        DialBlack.Owner.Active = true;
        DialBlack.alpha = 0;
        tenBackdrop.Active = true;
        DialBlackCanDown = false;
        RewardAddNum = 0;
        PopupTime = 0;
        tenGrid.ClearActivedChild();
        DialTP.PlayForward();
        DialTS.PlayForward();
        Schedule(nameof(StartSpin), TweenMoveTime);
    }

    public void StartSpin()
    {
        if (IsTenRotate) DialBlack.alpha = OverlayAlpha;
        dials[DialSelectNum].Spin(DialRewards[^1].id);
        mascot.PlayAniByName("cheer00", bStand: true);
    }

    void StepSpin()
    {
        foreach (var dial in dials)
        {
            if (dial.IsRotate && IsTenRotate) RewardMove_10(dial.SpeedUpSteps / MiniGameRules.Batch);
            if (!dial.Step()) continue;
            if (!IsTenRotate && DialRewards is [{ type: not 0 } prize]) PopupReward(RewardOf(prize));
            IsTenRotate = false;
            DialBlackCanDown = true;
            BtnToLight();
        }
    }

    static ActiveTaskReward RewardOf(PBAwards award) => new(award.iid, award.type, int.CreateSaturating(award.num));

    void RewardMove_10(int pause)
    {
        if (++PopupTime <= pause || RewardsIndex >= DialRewards.Count) return;
        PopupTime = 0;
        if (sGame_MonopolyUI.GridAddItem(tenGrid, RewardOf(DialRewards[RewardsIndex++])) is not { } icon) return;
        var target = TargetPositon[RewardAddNum++].Position + targetGrid.Owner.Position - tenGrid.Owner.Position;
        icon.Position = RewardAdjustZ;
        icon.Scale = Flat(0);
        TweenPosition.Begin(icon, ReawrdMoveSpeed, target + RewardAdjustZ);
        TweenScale.Begin(icon, ReawrdMoveSpeed, RewardItem);
        gainSound.Play();
    }

    void DismissTen()
    {
        if (DialBlackCanDown) HideTen();
    }

    void HideTen()
    {
        DialBlackCanDown = DialBlack.Owner.Active = tenBackdrop.Active = false;
        DialTP.PlayReverse();
        DialTS.PlayReverse();
        tenGrid.ClearActivedChild();
    }

    /// <summary>Leaves nothing of a spin that was cut short.</summary>
    void ResetSpin()
    {
        CancelScheduled(nameof(StartSpin));
        foreach (var dial in dials) dial.Stop();
        IsTenRotate = false;
        HideTen();
        BtnToLight();
    }
}
