namespace Veloria.Client;

// Strengthening, steps and refining: the checks before a request, and what its reply shows.
partial class EquipIntensifyUI
{
    const int LevelLimit = 1502, RefineGain = 1504, Hammering = 1527, TopRefinement = 1529, TopStep = 1540;
    const int WaitingDelay = 20, PressDelayTime = 40;

    /// <summary>Grey at the limit. Those for levels and steps are also disabled from a request until its reply.</summary>
    [FromLayout] List<SceneObject> btnList = [], stepBtn = [];

    readonly HoldRepeat refineHold = new(PressDelayTime + 1);

    /// <summary>No request to refine is waiting for its reply.</summary>
    bool isRefineResult = true;
    int oldRefineLevel;

    /// <summary>The set bonus that the hero had before the request.</summary>
    Suit? originalSuit;

    void PropsStrengthRequest(int num)
    {
        if (Gear.Piece.strLevel >= GearGrowth.MaxLevel(Client.PlayerInfo.level)) Dialogs.Tip(LevelLimit);
        else if (Gear.PriceOfLevel.IsShort) Dialogs.Tip(Texts.NotEnoughGold);
        else
        {
            ExpectResult(SuitMeasure.Strong, btnList);
            Dialogs.Ask(server => server.ReqPropStrong(heroId, equipIndex, num), Hammering, WaitingDelay);
        }
    }

    public void PropsStrengthResponse(PBPropsStrengthResponse reply)
    {
        if (!TurnTo(reply.hid, reply.pos)) return;
        AimResult(strengthResultLabel, reply.levels.Count);
        FloatingTexts.PlayStrongTextAnimation(reply);
        if (NewSuit(SuitMeasure.Strong) is IntensifySuit suit) FloatingTexts.PlayIntensifySuitPrefabsAnimation(suit, heroId);
        FillPage();
        SetEquipInfo();
        AddSuccess();
        SweepGuid.Instance.Guid2();
    }

    void PropsStepUpRequest()
    {
        if (Gear.Piece.step >= GearGrowth.MaxStep) Dialogs.Tip(TopStep);
        else
        {
            ExpectResult(SuitMeasure.Step, stepBtn);
            Dialogs.Ask(server => server.ReqPropStep(heroId, equipIndex), Hammering, WaitingDelay);
        }
    }

    public void PropsStepResponse(PBPropsStepUpResponse reply)
    {
        if (!TurnTo(reply.hid, reply.pos)) return;
        Gear.Piece.step = reply.step;
        AddSuccess();
        AimResult(stepResultLabel);
        FloatingTexts.PlayStepTextAnimation(reply);
        if (NewSuit(SuitMeasure.Step) is StepSuit suit) FloatingTexts.PlayStepSuitPrefabsAnimation(suit, heroId);
        if (reply.step == GearMath.RedStep + 1) ArtifactsText(aboveLevel: 0);
        FillPage();
        SetEquipInfo();
    }

    /// <summary>Refines with as many whetstones as the next level takes.</summary>
    void RefineUp()
    {
        if (Gear.Piece.refineMax < 1) Dialogs.Tip(TopRefinement);
        else if (Global.refineItemIds.All(static item => Client.GetItemNum(item) < 1)) Dialogs.Tip(Texts.TooFew);
        else PropsRefineRequest(Gear.WhetstonesForLevel);
    }

    void PropsRefineRequest(int mate)
    {
        if (!isRefineResult) return;
        var item = Global.refineItemIds[mate];
        if (Client.GetItemNum(item) > 0 && Gear.Piece.refineMax > 0)
        {
            PropsRefineRequest([new() { key = mate, value = 1 }]);
            return;
        }
        refineHold.Release();
        if (Client.GetItemNum(item) < 1) Client.GetItemWay(item, this);
        else Dialogs.Tip(TopRefinement);
    }

    void PropsRefineRequest(List<PBIntIntEntry> maties)
    {
        if (!isRefineResult) return;
        isRefineResult = false;
        oldRefineLevel = Gear.Piece.refineLevel;
        ExpectResult(SuitMeasure.Refine, null);
        TcpSendBuf.Instance.ReqPropRefine(heroId, equipIndex, maties);
    }

    public void PropsRefineResponse(PBPropsRefineResponse reply)
    {
        isRefineResult = true;
        if (Dialogs.IsRefused(reply.result) || !TurnTo(reply.hid, reply.pos))
        {
            refineHold.Release();
            return;
        }
        Gear.Piece.refineMax = GearGrowth.RefineExperienceOf(Gear.Piece.refineLevel);
        if (oldRefineLevel < reply.level) ShowRefineLevel(reply);
        FillPage();
        oldRefineLevel = reply.level;
        equipRefineInfoLabels.CountStones(Gear);
        foreach (var mate in reply.mate) equipRefineInfoLabels.RefineSuccedAni(mate);
        SetEquipInfo();
        goupMessageList.Enqueue($"{Dialogs.Text(RefineGain)}+{reply.added}");
    }

    void ShowRefineLevel(PBPropsRefineResponse reply)
    {
        refineHold.Pause(PressDelayTime + 1);
        AddSuccess();
        AimResult(refineResultLabel);
        FloatingTexts.PlayRefineTextAnimation(reply, oldRefineLevel);
        if (NewSuit(SuitMeasure.Refine) is RefineSuit suit) FloatingTexts.PlayRefineSuitPrefabsAnimation(suit, heroId);
        if (Gear.IsRed) ArtifactsText(oldRefineLevel);
    }

    /// <summary>Shows the piece that a reply names. False if the player has left the window meanwhile.</summary>
    bool TurnTo(int hid, int pos)
    {
        if (!isOpen || !new ShownGear(hid, pos).Exists) return false;
        if ((heroId, equipIndex) == (hid, pos)) return true;
        heroId = hid;
        equipIndex = pos;
        ShowSlot();
        return true;
    }
}
