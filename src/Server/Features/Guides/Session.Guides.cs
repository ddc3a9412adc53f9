namespace Veloria.Server;

partial class Player
{
    /// <summary>Guide points that the server knows of; the guide table says what each teaches.</summary>
    internal const int TutorialFight = -4, DrawLesson = 6, TeamLesson = 7, AllGuidesDone = 41;

    /// <summary>Clover answers the first lantern; Barley comes with the fourth place in the team.</summary>
    internal const int FirstGuest = 103, FourthCompanion = 102;

    const int FirstStage = Campaign.FirstNormal;

    /// <summary>Where the guides end, and some way on: whoever has come as far without them needs none.</summary>
    const int LevelPastGuides = 30, StagePastGuides = 10301;

    /// <summary>How far the guides have led; where they begin is up to them.</summary>
    [Limits(TutorialFight, int.MaxValue)]
    public int GuidePoint { get; set; } = -1;

    /// <summary>Passes over lessons that were done while their report was lost, or before there were any.</summary>
    public void CatchUpGuides()
    {
        if (Name == "") return;
        // The name arrived, and the point that goes with it didn't.
        if (GuidePoint < 1) GuidePoint = 1;
        if (GuidePoint == 1 && HasWon(FirstStage)) GuidePoint = 2;
        if (GuidePoint == 2 && HasWon(FirstStage + 1)) GuidePoint = DrawLesson;
        if (GuidePoint == DrawLesson && Heroes.ContainsKey(FirstGuest)) GuidePoint = TeamLesson;
        if (GuidePoint == JewelChips.GrabLesson && LessonChips.All(chip => Owns(chip) > 0)) GuidePoint = JewelChips.CombineLesson;
        if (GuidePoint == JewelChips.CombineLesson && HadJewelLesson) GuidePoint++;
        if (GuidePoint < AllGuidesDone && Level >= LevelPastGuides && HasWon(StagePastGuides)) GuidePoint = AllGuidesDone;

        bool HasWon(int stage) => Stages.ContainsKey(stage);
    }

    /// <summary>For the first win of a stage.</summary>
    public void MeetCompanionAt(int stage)
    {
        if (stage == GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_FourOpenDID) && !Heroes.ContainsKey(FourthCompanion))
            AddHero(FourthCompanion);
    }

    static IReadOnlyList<int> LessonChips => JewelTable.Instance.GetJewelInfo(JewelChips.LessonJewel)?.mJewelComponentIds ?? [];

    /// <summary>The lesson on grabbing shows a jewel that lacks only its last chip. True if that is the chip asked for.</summary>
    public bool BeginGrabLesson(int chip)
    {
        if (GuidePoint != JewelChips.GrabLesson || HadJewelLesson || LessonChips is not [.., var last] || chip != last) return false;
        foreach (var held in LessonChips.SkipLast(1).Where(held => Owns(held) < 1)) Give(RewardItemType.Item, held, 1);
        return true;
    }
}

partial class Session
{
    PBNewPlayerGuideResponse Answer(PBNewPlayerGuideRequest request)
    {
        Player.GuidePoint = request.guide_point;
        return new();
    }
}
