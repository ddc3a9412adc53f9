using System.Numerics;

namespace Veloria.Client;

// From chapter to chapter: how far the player may page, the slide, and what is refreshed at its end.
partial class DungeonMapUI
{
    const float SlideSpeed = 10, ArrivalDistance = 5, MaskDepth = -185;
    const int FinishChapterFirst = 157, ChapterOpensAtLevel = 158, StageOpensAtLevel = 25004;

    [FromLayout] SceneObject LeftBtn = null!, RightBtn = null!;

    /// <summary>Says that there is a chapter ahead that the player hasn't seen yet.</summary>
    [FromLayout] SceneObject newChapter = null!;

    /// <summary>The clouds over the chapters that aren't shown.</summary>
    [FromLayout] SceneObject MaskObj = null!;

    [FromLayout] SceneObject[] MaskGroup = [];
    [FromLayout] SetExLab ChapterTitleLab = null!;
    [FromLayout] UILabel TitleLab = null!;

    bool bMoveChapter;

    public void ChapterChange(bool bAdd) => GoToChapter(ChapterNum + (bAdd ? 1 : -1));

    public void ShowChapter(MapType type, int chapterNum)
    {
        SwitchTier(type);
        if (chapterNum != ChapterNum) GoToChapter(chapterNum);
    }

    public void GoToChapter(int chapterNum)
    {
        ChapterNum = Math.Clamp(chapterNum, 0, Tier.MaxChapter);
        if (chapterNum > Tier.MaxChapter) ExplainLimit();
        else if (chapterNum >= 0) StartSlide();
    }

    void ExplainLimit()
    {
        if (Tier.MaxChapter >= ChapterPos.Length - 1) return;
        var isWon = Client.StarsOf(Tier.Progress) > 0;
        if (!isWon || NextOf(Tier.Progress) is not { } next || Client.PlayerInfo.level >= next.mMinLevel) Dialogs.Tip(FinishChapterFirst);
        else if (Campaign.ChapterOf(next.mID) == Campaign.ChapterOf(Tier.Progress)) Dialogs.Tip(StageOpensAtLevel, ("_Level", next.mMinLevel));
        else Dialogs.Tip(ChapterOpensAtLevel, ("_Level", next.mMinLevel), ("_Num", Tier.MaxChapter + 2));
    }

    static DungeonInfo? NextOf(int dungeon) => DungeonInfoTable.Instance.getDungeonInfo(dungeon) is { mNextDungeon: > 0 } row
        ? DungeonInfoTable.Instance.getDungeonInfo(row.mNextDungeon) : null;

    /// <summary>While a new chapter waits for its show, the map stays with the one before.</summary>
    void SetChapterChange()
    {
        if (Tier.NewSection > 0) ChapterNum = Math.Min(Tier.NewSection - 1, Tier.MaxChapter);
        StartSlide();
    }

    void StartSlide()
    {
        SelObj.Active = false;
        bMoveChapter = true;
        HideChapterModel();
        HideMask();
    }

    protected override void Frame()
    {
        if (!bMoveChapter) return;
        var layer = Tier.Layer;
        var target = ChapterPos[ChapterNum];
        layer.Position = Vector3.Lerp(layer.Position, target, Math.Min(1, Time.Delta * SlideSpeed));
        bMoveChapter = Vector3.Distance(layer.Position, target) >= ArrivalDistance;
        if (!bMoveChapter) layer.Position = target;
        Lands.Follow(layer.Position);
        if (!bMoveChapter) Arrive();
    }

    void Arrive()
    {
        if (Tier.NewSection == ChapterNum)
        {
            Tier.NewSection = MapTier.NoNewSection;
            Client.SaveData();
            PlayNewSection();
        }
        ShowTitle();
        ShowChapterModel();
        ShowMask();
        SetBtn();
        SetPopo();
        if (ChapterNum == NowChapterNum) PlaceMarker(NowObj, isBigPoint);
        if (bOpen) ReportOpeningOver();
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, $"Chapter{ChapterNum}");
        SweepGuid.Instance.Guid5(Client.ItemDropDunID);
        if (mMaptype != MapType.PT)
            GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, mMaptype == MapType.SY ? "RefreshSY" : "RefreshJY");
    }

    void ReportOpeningOver()
    {
        bOpen = false;
        ReportOpened();
    }

    DungeonChapter? ShownChapter => DungeonChapterTable.Instance.GetDungeonChapter(GetDungeonChapterId());

    void ShowTitle()
    {
        var title = ShownChapter?.mTitle ?? "";
        if (Client.Platform.HasLongWords) TitleLab.text = title;
        else ChapterTitleLab.setLab(title);
    }

    void SetBtn()
    {
        LeftBtn.Active = ChapterNum > 0;
        RightBtn.Active = ChapterNum < ChapterPos.Length - 1;
        newChapter.Active = Tier.NewSection > ChapterNum && Tier.NewSection <= Tier.MaxChapter;
        CheckRewardBox();
        CheckBorderChapterRed();
    }

    void ShowMask()
    {
        MaskObj.Position = ChapterPos[ChapterNum] with { Z = MaskDepth };
        for (var index = 0; index < MaskGroup.Length; index++)
        {
            MaskGroup[index].Active = index != ChapterNum && Lands.lands[index].Owner.Active;
            MaskGroup[index].Get<TweenAlpha>()?.Replay();
        }
    }

    void HideMask()
    {
        foreach (var mask in MaskGroup) mask.Active = false;
    }
}
