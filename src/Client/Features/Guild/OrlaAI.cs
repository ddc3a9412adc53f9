namespace Veloria.Client;

/// <summary>Something that the mascot does.</summary>
[LayoutRecord]
public sealed class OrlaAIInfo
{
    /// <summary>Fixed steps; a walk takes as long as its way.</summary>
    public int playTime;
    public string AniName = "";

    /// <summary>The group of its lines in the table of the mascot's sayings.</summary>
    public int SayID;
    [Fresh] public IReadOnlyList<OrlaSay>? SayInfo;

    public bool bMove;

    /// <summary>The walk turns back to the left of this x.</summary>
    public int MoveMax = 500;
    public float MoveSpeed = 100;
}

/// <summary>The mascot of the guild hall: between pauses it does one of its actions, never the same twice in a row.</summary>
public sealed class OrlaAI : Component
{
    const string Idle = "stand00";

    [FromLayout] ShowModel model = null!;

    /// <summary>What moves when the mascot walks; the figure stands in it.</summary>
    public SceneObject walker = null!;
    public SceneObject SayObj = null!;
    [FromLayout] UILabel SayLab = null!;
    [FromLayout] int role;
    [FromLayout] string backClip = "run01";

    /// <summary>The bounds of a pause, in fixed steps.</summary>
    [FromLayout] int MinTime = 20, MaxTime = 100;
    [FromLayout] List<OrlaAIInfo> AIInfo = [];

    [Fresh] public OrlaAIInfo? playInfo;
    [Fresh] public bool bPlayAi, bMove;
    bool bBack;

    readonly List<OrlaAIInfo> AIList = [];
    OrlaSay? sayInfo;
    int startTime, playTime;

    Animation? OrlaAni => model.RoleAni;

    protected override void FirstFrame()
    {
        model.AddShowModel(role, "RoleUI/", 0);
        playTime = DrawPause();
        foreach (var action in AIInfo) action.SayInfo = OrlaSayTable.Instance.GetSayInfo(action.SayID);
        AIList.AddRange(AIInfo);
    }

    public void Reset()
    {
        EndAction();
        SayObj.Active = false;
        playTime = DrawPause();
    }

    protected override void FixedStep()
    {
        startTime++;
        if (!bPlayAi)
        {
            if (startTime >= playTime) BeginAction();
            return;
        }
        if (playInfo!.bMove) return;
        if (startTime == sayInfo?.mDelayTime) SayObj.Active = true;
        if (startTime == sayInfo?.mDelayTime + sayInfo?.mPlayTime) SayObj.Active = false;
        if (startTime < playInfo.playTime) return;
        EndAction();
        SayObj.Active = false;
    }

    protected override void Frame()
    {
        if (!bMove) return;
        var x = walker.Position.X + (bBack ? 1 : -1) * Time.Delta * playInfo!.MoveSpeed;
        walker.Position = walker.Position with { X = x };
        if (bBack && x > 0) EndAction();
        else if (!bBack && x < playInfo.MoveMax)
        {
            bBack = true;
            FaceLeft(false);
            OrlaAni?.Play(backClip);
        }
    }

    void BeginAction()
    {
        startTime = 0;
        playTime = DrawPause();
        if (AIList.Count == 0) return;
        var next = AIList[World.Looks.Range(0, AIList.Count)];
        AIList.Remove(next);
        if (playInfo != null) AIList.Add(playInfo);
        playInfo = next;
        bPlayAi = true;
        bMove = next.bMove;
        bBack = false;
        FaceLeft(bMove);
        OrlaAni?.Play(next.AniName);
        sayInfo = next.SayInfo is { Count: > 0 } lines ? lines[World.Looks.Range(0, lines.Count)] : null;
        if (sayInfo == null) return;
        SayLab.text = sayInfo.mSayInfo;
        if (sayInfo.mDelayTime == 0) SayObj.Active = true;
    }

    void EndAction()
    {
        startTime = 0;
        bPlayAi = false;
        bMove = false;
        bBack = false;
        walker.Position = default;
        FaceLeft(false);
        OrlaAni?.Play(Idle);
    }

    void FaceLeft(bool left) => walker.Scale = new(left ? -1 : 1, 1, 1);

    int DrawPause() => World.Looks.Range(MinTime, MaxTime);
}
