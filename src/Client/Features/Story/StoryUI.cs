using System.Numerics;
using static Veloria.Tables.StoryType;

namespace Veloria.Client;

/// <summary>Plays a scene of the story table: talk, captions, pictures and fades to black. Lines go on by themselves or on a press.</summary>
public sealed class StoryUI : UIBase<StoryUI>
{
    /// <summary>A tap that was meant for what came before must not take the first line away.</summary>
    const int GuardedSteps = 19;

    /// <summary>A press so soon after a line has gone by itself was meant for that line.</summary>
    const int LatePressSteps = 12;

    static readonly Vector3 LeftFrom = new(-700, 0, 0), RightFrom = new(700, 0, 0);

    public StorySpeaker left = null!, right = null!;
    public UILabel TalkLab = null!, ScreenLab = null!;
    public SceneObject BlackObj = null!, PicObj = null!;
    [FromLayout] SceneObject talkPlate = null!;
    [FromLayout] TweenPosition MidMove = null!;
    [FromLayout] TweenAlpha HeadMidAlpha = null!;

    [Fresh] public int StoryID;

    IReadOnlyList<StoryInfo> StoryList = [];
    SceneObject? AddPic;
    double shownAt;
    bool lastWentByItself;

    static readonly PressTable<StoryUI> releases = new PressTable<StoryUI>()
        .On("Next", static ui => ui.PressNext())
        .On("Skip", static ui => ui.CloseSelf());

    public int StoryStep { get; private set; }

    /// <summary>Fixed steps' worth of real time for which the line has been shown: a fight may run fast or stand still beneath it.</summary>
    int StepTime => (int)((Time.Real - shownAt) / Time.Step + 0.001);

    public static void Provide(AssetStore store) =>
        store.Provide("StoryPic/", path => store.Load<SceneObject>("Prefabs/" + path.Replace("/", "")));

    public static void Play(int story)
    {
        Instance.StoryID = story;
        UIManager.Instance.OpenUI(UIName.STORY_UI);
    }

    public override void OnGetPressMessageOver(SceneObject pressed)
    {
        if (StoryStep > 0 || StepTime > GuardedSteps) releases.Run(pressed);
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        StoryList = StoryInfoTable.Instance.getStoryList(StoryID) ?? [];
        HideSpeakers();
        Say("");
        BlackObj.Active = false;
        if (StoryList is [var first, ..]) CheckFirst(first);
        RunStory(0);
    }

    public override void CloseWindow()
    {
        if (!isOpen) return;
        base.CloseWindow();
        RemovePicture();
        StoryList = [];
        StoryStep = 0;
        BlackObj.Active = false;
        if (Client.mGameState == GameState.GameState_Fight) FightRender.Instance.PlayStoryOver();
        else if (Client.mGameState == GameState.GameState_Room) Client.PlayStoryOver();
        SweepGuid.Instance.StartIfDue();
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "StroyOver");
    }

    protected override void Frame()
    {
        if (StoryStep >= StoryList.Count || StepTime < Math.Max(1, StoryList[StoryStep].mPlayTime)) return;
        RunNext();
        lastWentByItself = true;
    }

    void PressNext()
    {
        if (!lastWentByItself || StepTime > LatePressSteps) RunNext();
    }

    void CheckFirst(StoryInfo first)
    {
        left.Rest();
        right.Rest();
        MidMove.Owner.Position = default;
        if (first.mType is not (Story_Talk or Story_ScreenTalk)) return;
        var talks = first.mType == Story_Talk;
        if (talks && first.mHeadID > 0) (first.mbLeft ? left : right).Enter();
        MidMove.from = talks && !first.mbLeft ? RightFrom : LeftFrom;
        MidMove.Replay();
        HeadMidAlpha.Replay();
    }

    void RunNext() => RunStory(StoryStep + 1);

    void RunStory(int from)
    {
        RemovePicture();
        ScreenLab.text = "";
        shownAt = Time.Real;
        lastWentByItself = false;
        for (StoryStep = from; StoryStep < StoryList.Count; StoryStep++)
            if (Show(StoryList[StoryStep])) return;
        CloseSelf();
    }

    /// <summary>False for rows that take no time.</summary>
    bool Show(StoryInfo story)
    {
        switch (story.mType)
        {
            case Story_Talk:
                Say(story.mTalkInfo);
                ShowSpeakers(story);
                return true;
            case Story_ScreenTalk:
                ScreenLab.text = story.mTalkInfo;
                return true;
            case Story_AddPic:
                HideSpeakers();
                AddPic = AssetStore.Find<SceneObject>("StoryPic/" + Digits(story.mHeadID))?.Copy(PicObj);
                AddPic?.Position = default;
                Say(story.mTalkInfo);
                return true;
            case Story_Black or Story_UnBlack:
                BlackObj.Active = story.mType == Story_Black;
                return false;
            default: return false;
        }
    }

    void Say(string text) => (TalkLab.text, talkPlate.Active) = (text, text != "");

    void ShowSpeakers(StoryInfo story)
    {
        if (story.mHeadID < 1)
        {
            HideSpeakers();
            return;
        }
        (story.mbLeft ? left : right).Speak(story.mName, story.mHeadID);
        (story.mbLeft ? right : left).Listen();
    }

    void HideSpeakers()
    {
        left.Leave();
        right.Leave();
    }

    void RemovePicture()
    {
        AddPic?.Destroy();
        AddPic = null;
    }
}
