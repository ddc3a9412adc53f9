namespace Veloria.Client;

/// <summary>The stars of a stage; new ones can be revealed one after the other.</summary>
public sealed class SetMapStar : Component
{
    const int StepsPerStar = 4;

    [FromLayout] SceneObject[] StarSpr = [];
    [FromLayout] UIGrid? grid;

    int StarNum, ShowStarNum, startTime;
    bool bPlay;

    public void SetStar(int num)
    {
        bPlay = false;
        for (var i = 0; i < StarSpr.Length; i++) StarSpr[i].Active = i < num;
        grid?.maxPerLine = Math.Max(1, num);
        grid?.Reposition();
    }

    /// <summary>Tells the map when the last star is there.</summary>
    public void PlayShowStar(int num)
    {
        // Laid out for all that will come, so that none moves later.
        SetStar(num);
        foreach (var star in StarSpr) star.Active = false;
        StarNum = num;
        ShowStarNum = 0;
        startTime = 0;
        bPlay = true;
    }

    protected override void FixedStep()
    {
        if (!bPlay || ++startTime < StepsPerStar) return;
        startTime = 0;
        if (ShowStarNum < StarSpr.Length)
        {
            var star = StarSpr[ShowStarNum];
            star.Active = true;
            star.Get<Animation>()?.Play("result_star");
            star.Get<AudioSource>()?.Play();
        }
        if (++ShowStarNum < StarNum) return;
        bPlay = false;
        DungeonMapUI.Opened?.ShowStarOver();
    }
}
