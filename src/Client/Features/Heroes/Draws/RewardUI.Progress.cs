namespace Veloria.Client;

// The chest that every draw fills, and the hero of the highest grade in it.
partial class RewardUI
{
    const int ChestNotFull = 18901;

    [FromLayout] UIFilledSprite sqExpProgress = null!;
    [FromLayout] UILabel sqExpLabel = null!, sqProgressLabel = null!;
    [FromLayout] Shake shake = null!;
    [FromLayout] SceneObject sqBoxLight = null!;
    [FromLayout] TweenAlpha filledChest = null!;
    [FromLayout] MobUIClickButton getSheroBtn = null!;
    [FromLayout] float sqExpTime = 1, fontSize = 30;

    /// <summary>Progress that the bar hasn't begun to show.</summary>
    int addRate;

    /// <summary>Where the bar stands, and how fast it moves; below 0 it empties.</summary>
    float oldExpProgress, sqExpAddSpeed;
    bool bsqExpAddAni, bAddRate;

    bool IsChestFull => boxHome.allRate > 0 && boxHome.nowRate >= boxHome.allRate;

    void ShowLegends()
    {
        if (!isPalyGainItemOver) return;
        sqPreviewPanel.Active = isSqPreeveiteShow = true;
        CheckClaim();
    }

    void CheckClaim()
    {
        getSheroBtn.Refuse(IsChestFull ? "" : Dialogs.Text(ChestNotFull));
        getSheroBtn.Get<ButtonEffect>()!.SetHideShow(IsChestFull);
    }

    public void GetSqHero()
    {
        if (IsChestFull) Dialogs.Ask(static server => server.BoxSRANKRequest());
    }

    public void BoxSRANKResponse(PBBoxSRANKResponse response)
    {
        boxHome.allRate = response.allRate;
        boxHome.nowRate = response.nowRate;
        addRate = 0;
        oldExpProgress = response.allRate;
        PrepareBar(response.nowRate - response.allRate);
        CheckClaim();
        sqPreviewPanel.Active = isSqPreeveiteShow = false;
        Reveal(response.boxes, again: false);
    }

    void PrepareBar(int change) => (sqExpAddSpeed, bsqExpAddAni) = (change / sqExpTime, true);

    void PlaySQExpAni()
    {
        if (!bsqExpAddAni) return;
        if (addRate > 0)
        {
            var texts = TextAnimationManager.Instance;
            UIManager.Instance.OpenUI(UIName.TEXT_ANIMATION_UI);
            texts.SetAnimationAttr(StartPosType.SetSelfPos, AnimationType.Pos_Alpha, new(30, 150, 0), 0, 2.5f, 2.5f, 0);
            texts.SetTweenPosAttr(new(30, 150, 0), new(30, 250, 0));
            texts.SetTweenAlphaAttr(1, 0);
            texts.PlayCommonTextAnimation($"+ {addRate}", fontSize, false);
            filledChest.Replay();
        }
        addRate = 0;
        bsqExpAddAni = false;
        bAddRate = true;
    }

    protected override void Frame()
    {
        if (!bAddRate) return;
        oldExpProgress += sqExpAddSpeed * Time.Delta;
        if ((boxHome.nowRate - oldExpProgress) * sqExpAddSpeed > 0) FillBar();
        else ShowProgress();
    }

    void ShowProgress()
    {
        bAddRate = false;
        oldExpProgress = boxHome.nowRate;
        FillBar();
        SetSQHeroInfo();
    }

    void FillBar() => sqExpProgress.fillAmount = Math.Min(oldExpProgress / Math.Max(boxHome.allRate, 1), 1);

    public void SetSQHeroInfo()
    {
        sqProgressLabel.text = sqExpLabel.text = $"{boxHome.nowRate}/{boxHome.allRate}";
        sqBoxLight.Active = IsChestFull;
        if (IsChestFull) shake.Play();
        else shake.Stop();
    }
}
