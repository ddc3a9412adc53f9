using System.Numerics;

namespace Veloria.Client;

partial class RoleInfoUI
{
    const int PressDelayTime = 30, OutOfScrolls = 1500, GainLetters = 30;

    static readonly Vector3 gainFrom = new(240, 0, 0), gainTo = new(240, 150, 0);

    [FromLayout] LeftPracticeInfo leftPracticeInfo = null!;
    [FromLayout] UILabel practiceItemNameLabel = null!;

    readonly HoldRepeat practiceHold = new(PressDelayTime + 1);
    int oldPracticeLevel;

    /// <summary>No try is waiting for its answer.</summary>
    bool isParcitceResult = true;

    static readonly PressTable<RoleInfoUI> practiceReleases = new PressTable<RoleInfoUI>()
        .On("practiceRoleBtn", static ui => ui.practiceHold.Release())
        .On("getPracticeItem", static ui => ui.ShowSources(Global.rolePracticeItemId));

    protected override void FixedStep() => practiceHold.Step();

    public void SetLeftPracticeData()
    {
        oldPracticeLevel = Hero.TrainingLevel();
        leftPracticeInfo.SetPracticeInfo(heroId);
    }

    void StartPractice() => practiceHold.Press(_ => PracticeUpRequest());

    public void PracticeUpRequest()
    {
        if (!isParcitceResult) return;
        if (!leftPracticeInfo.praciticeFlag)
        {
            Dialogs.Tip(OutOfScrolls);
            practiceHold.Release();
            return;
        }
        isParcitceResult = false;
        Dialogs.Ask(server => server.ReqPracticeUp(heroId));
    }

    public void PracticeUpResponse(PBPracticeUpResponse reply)
    {
        isParcitceResult = true;
        if (Dialogs.IsRefused(reply.result) || !isOpen || reply.hid != heroId)
        {
            practiceHold.Release();
            return;
        }
        FloatingTexts.SetAnimationAttr(StartPosType.SetSelfPos, AnimationType.Pos_Alpha, gainFrom, 0, 1, 1, 0);
        FloatingTexts.SetTweenPosAttr(gainFrom, gainTo);
        FloatingTexts.SetTweenAlphaAttr(1, 0);
        FloatingTexts.PlayCommonTextAnimation($"{Cost.Enough} + {Digits(reply.added)}[-]", GainLetters, false);
        if (reply.level > oldPracticeLevel)
        {
            practiceHold.Release();
            Celebrate().SetPracticeUpInfo(reply.level);
        }
        leftPracticeInfo.PracticeSuccedAni();
        SetLeftPracticeData();
        // The button has gone from under the finger, so that its release will not be told.
        if (!leftPracticeInfo.praciticeFlag) practiceHold.Release();
    }
}
