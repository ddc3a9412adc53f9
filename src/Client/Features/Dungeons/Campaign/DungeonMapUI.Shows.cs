using System.Collections;
using System.Globalization;

namespace Veloria.Client;

// What the map plays after a win: the new stars, the end of a chapter and the first sight of the next.
partial class DungeonMapUI
{
    const float ShadeAlpha = 0.5f, QuietMusic = 0.3f, SoundsLinger = 2;
    const int SecondChapter = 102, SecondChapterGuide = 10001;

    /// <summary>Its touch box holds off presses during a show.</summary>
    [FromLayout] UISprite BlackShade = null!;

    [FromLayout] SceneObject PassCelebrateObj = null!, OpenCelebrateObj = null!, CelebrateAS = null!, CelebrateASParent = null!;
    [FromLayout] UILabel newChapterName = null!;
    [FromLayout] AudioSource OpenAS = null!, PassAS = null!;
    [FromLayout] float TPPlayTime = 0.3f, PassDungeonCelebrateTime = 3, OpenNewDungeonCelebrateTime = 2;

    /// <summary>The stage whose new stars the next opening reveals.</summary>
    [Fresh] public int ShowStarID;

    List<MapPoint> passPoints = [];
    Routine? show;

    /// <summary>A show plays, or will as soon as the new stars of a won chapter are shown.</summary>
    public bool IsCelebrating => show != null || IsPass;

    public void PlayOpenShow()
    {
        if (ShowStarID > 0) PlayShowStar();
        else ShowStarOver();
    }

    void PlayShowStar()
    {
        var id = ShowStarID;
        ShowStarID = 0;
        if (!Tier.Holds(id) || getMapObj(id) is not { Dungeon: { } dungeon, starRow: { } stars } point)
        {
            ShowStarOver();
            return;
        }
        point.Show(PointState.Passed);
        if (dungeon.mNextDungeon > 0) MoveMarkerPast(id);
        stars.PlayShowStar(Client.StarsOf(id));
        ReportOpened();
    }

    void MoveMarkerPast(int won)
    {
        var target = Client.NextDungeon(won)?.mID ?? 0;
        if (target > 0 && won < Tier.Progress) target = ChapterNum == NowChapterNum ? Tier.Progress : 0;
        var point = MapTier.ChapterIndex(target) == ChapterNum ? getMapObj(target) : null;
        PlaceMarker(point, point is { IsBig: true });
    }

    public void ShowStarOver()
    {
        if (NeedReset)
        {
            NeedReset = false;
            SetDungeon();
        }
        else
        {
            CheckBorderChapterRed();
            ReportOpeningOver();
        }
        if (Client.ItemDropDunID > 0) SetDropDungeon();
        else if (chapterLeft is { } left && left != ChapterNum && !IsCelebrating) GoToChapter(left);
        chapterLeft = null;
        CheckRewardBox();
    }

    void PassDungeon()
    {
        StopShows();
        passPoints = PointsOf(Tier)[ChapterNum].FindAll(static point => point.JoinsPassShow);
        BeginShow(PlayChapterTP());
    }

    IEnumerator PlayChapterTP()
    {
        foreach (var point in passPoints)
        {
            point.pointFinish.Active = true;
            var sound = CelebrateAS.Copy(CelebrateASParent);
            sound.Active = true;
            sound.Destroy(SoundsLinger);
            yield return Wait.Seconds(TPPlayTime);
        }
        foreach (var point in passPoints) point.pointFinish.Active = false;
        Lands.Light(CompletedChapters);
        Celebrate(PassCelebrateObj, PassAS);
        yield return Wait.Seconds(PassDungeonCelebrateTime);
        TPOver();
    }

    void PlayNewSection()
    {
        StopShows();
        newChapterName.text = ShownChapter?.mTitle ?? "";
        BeginShow(PlayNewChapter());
    }

    IEnumerator PlayNewChapter()
    {
        Celebrate(OpenCelebrateObj, OpenAS);
        yield return Wait.Seconds(OpenNewDungeonCelebrateTime);
        NewChapterOver();
    }

    void NewChapterOver()
    {
        TPOver();
        var told = Client.GameSetting.guidStroy;
        var guide = SecondChapterGuide.ToString(CultureInfo.InvariantCulture);
        if (GetDungeonChapterId() != SecondChapter || told.Contains(guide)) return;
        told.Add(guide);
        Client.SaveData();
        Client.brachGuidId = SecondChapterGuide;
        GuidManager.Instance.SetCheckGuid();
        GuidManager.Instance.CheckGuidStart();
    }

    void BeginShow(IEnumerator steps)
    {
        MusicManager.Instance.SetVolume(QuietMusic);
        BlackShade.Owner.Active = true;
        show = StartRoutine(steps);
    }

    void Celebrate(SceneObject celebration, AudioSource sound)
    {
        BlackShade.alpha = ShadeAlpha;
        celebration.Active = true;
        celebration.Get<Animation>()?.Play("map_celebrate");
        sound.Play();
    }

    /// <summary>The shortcut bar can close the map in the middle of a show.</summary>
    void StopShows()
    {
        if (show == null) return;
        show.Stop();
        TPOver();
    }

    void TPOver()
    {
        show = null;
        MusicManager.Instance.SetVolume(1);
        RestShows();
    }

    void RestShows()
    {
        BlackShade.alpha = 0;
        BlackShade.Owner.Active = PassCelebrateObj.Active = OpenCelebrateObj.Active = false;
        foreach (var point in passPoints) point.pointFinish.Active = false;
    }
}
