namespace Veloria.Client;

/// <summary>The small stars of a slot; new ones can light up one after another.</summary>
public sealed class StrongStar : Component
{
    const int StepsOfStar = 11;

    int DelayTime, TargetStarNum, OldStarNum, maxStars;

    SetStar Row => Get<SetStar>()!;

    /// <param name="isStarChuang">New stars come one by one.</param>
    public void SetEquipStrongStar(int star, int maxStar, bool isStarChuang)
    {
        TargetStarNum = Math.Min(star, Row.StarGroup.Length);
        maxStars = maxStar;
        DelayTime = 0;
        if (!isStarChuang || OldStarNum > TargetStarNum) OldStarNum = TargetStarNum;
        Row.SetEquipStrongStar(OldStarNum, maxStar);
    }

    protected override void FixedStep()
    {
        if (OldStarNum >= TargetStarNum || ++DelayTime < StepsOfStar) return;
        DelayTime = 0;
        Row.StarGroup[OldStarNum].Get<Animation>()?.Play();
        Row.SetEquipStrongStar(++OldStarNum, maxStars);
    }
}
