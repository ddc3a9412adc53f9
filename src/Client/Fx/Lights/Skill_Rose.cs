namespace Veloria.Client;

/// <summary>Grows leaves and flowers into slots one by one, shows a rose, then lets all of it fly apart and fade.</summary>
public sealed class Skill_Rose : FxScript
{
    /// <summary>Templates; a slot whose kind has none stays empty.</summary>
    public SceneObject[] Flower = [], Leaf = [];

    /// <summary>Its children are the slots.</summary>
    public SceneObject? Root;
    public SceneObject? Rose;
    [FromLayout] int LeafPer = 70;

    /// <summary>Fixed steps before the first piece, between pieces, until the break and until the rose.</summary>
    public int StartDelayTime;
    [FromLayout] int DelayTime = 2, BreakTimeTime = 40, RoseDelayTime = 20;
    [FromLayout] float AlphaSpeed = 2;

    /// <summary>One copy of it serves all pieces, so that they fade together; unless set, the rose's.</summary>
    [FromLayout] Material? mate;

    /// <summary>For each slot that is still empty, whether a leaf is due.</summary>
    readonly List<bool> RoseList = [];
    int AddChildCount, steps;
    StepCounter AddTime;
    bool finished;

    protected override void FirstFrame()
    {
        mate = (mate ?? Rose?.GetBelow<Visual>()?.CommonMaterial)?.Copy();
        if (Root == null || Rose == null || mate == null)
        {
            Enabled = false;
            return;
        }
        var slots = Root.Children.Count;
        for (var i = 0; i < slots; i++) RoseList.Add(i < slots * LeafPer / 100);
        Prepare(Rose, BreakTimeTime - RoseDelayTime);
        Rose.Active = false;
        if (StartDelayTime == 0 && slots > 0) AddPiece();
    }

    void Prepare(SceneObject piece, int breakTime)
    {
        foreach (var mesh in piece.AllBelow<Visual>())
        {
            mesh.CommonMaterial = mate;
            mesh.Owner.Add<Skill_RoseBreak>().BreakTime = breakTime;
        }
    }

    void AddPiece()
    {
        if ((Take(RoseList) ? Leaf : Flower) is { Length: > 0 } templates)
        {
            var piece = Spawn(Pick(templates), Root!.Children[AddChildCount]);
            piece.Rotation = default;
            Prepare(piece, BreakTimeTime + Chance.Range(-2, 1) - DelayTime * AddChildCount - StartDelayTime);
        }
        AddChildCount++;
    }

    protected override void FixedStep()
    {
        if (++steps > StartDelayTime && RoseList.Count > 0 && AddTime.Reaches(DelayTime)) AddPiece();
        if (steps >= RoseDelayTime && !finished) Rose!.Active = true;
    }

    protected override void Frame()
    {
        if (finished || steps < Math.Max(BreakTimeTime, 1)) return;
        var tint = mate!.GetColor(Material.Tint);
        var alpha = tint.A - Time.Delta * AlphaSpeed;
        finished = alpha <= 0.01f;
        mate.SetColor(Material.Tint, tint.With(finished ? 0 : alpha));
        if (finished) Show([Root, Rose], false);
    }
}

/// <summary>A piece of a <see cref="Skill_Rose"/>, which flies off when its time has come.</summary>
public sealed class Skill_RoseBreak : FxScript
{
    const float SlowestFlight = 450, FastestFlight = 700;

    public int BreakTime = 40;

    int AddTime;
    bool bBreak;
    float ZSpeed, XSpeed;

    protected override void FirstFrame() =>
        (ZSpeed, XSpeed) = (Chance.Range(SlowestFlight, FastestFlight), Chance.Range(SlowestFlight, FastestFlight));

    protected override void FixedStep() => bBreak = ++AddTime >= BreakTime;

    protected override void Frame()
    {
        if (bBreak) Owner.MoveOwn(new(XSpeed * Time.Delta, 0, ZSpeed * Time.Delta));
    }
}
