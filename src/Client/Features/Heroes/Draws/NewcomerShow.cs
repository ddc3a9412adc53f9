namespace Veloria.Client;

/// <summary>What the windows for a new hero and a new pet have in common.</summary>
sealed class NewcomerShow
{
    const int CheerStep = 21, FirstLesson = 1;

    bool bPlay;
    int playtime;

    public void Begin() => (bPlay, playtime) = (true, 0);

    /// <summary>One fixed step. The figure cheers once, a second after the opening or as soon as it is there.</summary>
    public void Step(WindowModel model)
    {
        if (!bPlay || ++playtime < CheerStep || model.ModelObj == null) return;
        bPlay = false;
        model.PlayAniByName("cheer00", bStand: true);
    }

    /// <summary>The first lesson waits until the player has seen the newcomer.</summary>
    public static void ResumeGuide()
    {
        if (GameClient.Instance.PlayerInfo.guide_point != FirstLesson) return;
        GuidManager.Instance.SetCheckGuid();
        GuidManager.Instance.CheckGuidStart();
    }
}
