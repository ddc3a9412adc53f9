using System.Numerics;

namespace Veloria.Client;

// The texts and lights that tell what an action has brought.
partial class EquipIntensifyUI
{
    const int ExpUpFxTime = 4;

    /// <summary>Seconds that a result text moves.</summary>
    public float limitTime = 1.2f;

    /// <summary>The same for a new set bonus or relic power, which holds off no button.</summary>
    [FromLayout] float SuitDurationOfPos = 1.2f;
    [FromLayout] Vector3 StrongStartPosChange = new(0, 50, 0), SuitStartPosChange = new(0, 150, 0), ArtifactsStartPos = new(0, -150, 0);

    /// <summary>Where the result texts fly.</summary>
    [FromLayout] SceneObject strengthResultLabel = null!, stepResultLabel = null!, refineResultLabel = null!;
    [FromLayout] SceneObject SuccessObj = null!, SuccessParent = null!, expUpFX = null!;

    readonly Queue<string> goupMessageList = [];
    readonly List<SceneObject> upfxObjList = [];
    int upTime;

    public void AddSuccess()
    {
        ClearSuccess();
        GainEffects.Play(SuccessObj, SuccessParent);
    }

    void ClearSuccess()
    {
        foreach (var effect in SuccessParent.Children.ToArray()) effect.Destroy();
    }

    void ClearResults()
    {
        FloatingTexts.ClearCurrentUIAnimationInfo();
        goupMessageList.Clear();
        foreach (var message in upfxObjList) message.Destroy();
        upfxObjList.Clear();
        ClearSuccess();
    }

    void ExpectResult(SuitMeasure measure, List<SceneObject>? buttons)
    {
        originalSuit = measure.ReachedBy(heroId);
        FloatingTexts.ClearCurrentUIAnimationInfo();
        FloatingTexts.RecordNeedControlObj(buttons, limitTime, null, null);
    }

    public void Aim(Vector3 from, Vector3 to, bool shrinks = true) => FloatingTexts.Aim(from, to, limitTime, shrinks);

    void AimResult(SceneObject label, int blows = 1) => FloatingTexts.Aim(StrongStartPosChange, label.WorldPosition, limitTime, told: blows);

    /// <summary>The set bonus that the request has reached, with the next text aimed at its button; none if it is the old one.</summary>
    Suit? NewSuit(SuitMeasure measure)
    {
        if (measure.ReachedBy(heroId) is not { } suit || originalSuit?.mLevel >= suit.mLevel) return null;
        FloatingTexts.Aim(SuitStartPosChange, suitBtn.WorldPosition, SuitDurationOfPos, told: suit.mSuitInfoList.Count);
        return suit;
    }

    void ArtifactsText(int aboveLevel)
    {
        List<ActiveTaskReward> reached = [.. Gear.RelicPowers.Where(power => power.mId > aboveLevel && power.mId <= Gear.Piece.refineLevel)];
        if (reached.Count == 0) return;
        FloatingTexts.Aim(ArtifactsStartPos, UpStarBtn.WorldPosition, SuitDurationOfPos, told: reached.Count);
        FloatingTexts.PlayArtifactsTextAnimation(reached, heroId);
    }

    void PlayUpfx()
    {
        if (goupMessageList.Count == 0 || ++upTime <= ExpUpFxTime) return;
        upTime = 0;
        var message = expUpFX.Copy(expUpFX.Parent);
        message.Active = true;
        message.Get<LeveupMove>()!.PlayFx(goupMessageList.Dequeue());
        upfxObjList.RemoveAll(static shown => !shown.Alive);
        upfxObjList.Add(message);
    }
}
