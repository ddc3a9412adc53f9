using System.Numerics;

namespace Veloria.Client;

// The piece walks the server's step line leg by leg, and the board scrolls with it.
partial class sGame_MonopolyUI
{
    const float A_Time = 0.5f, RestTime = 1, FloatTime = 1, Arrived = 0.2f, Astray = 2000;

    /// <summary>The board scrolls while the piece is between the first two, and its layer stays between the other two.</summary>
    const float MapShowMin = -220, MapShowMax = 950, MapMoveMin = 0, PlayerPositionMin = -950;

    public SceneObject Player = null!, celebration = null!;
    [FromLayout] SceneObject Map = null!, train = null!, rider = null!;
    [FromLayout] List<SceneObject> whileStanding = [], whileMoving = [];
    [FromLayout] UIDraggablePanel DragPanel = null!;
    [FromLayout] TweenAlpha PlayerDirectMove = null!;
    [FromLayout] TweenPosition LotteryRewardTP = null!;
    public UIGrid MonoDiceRewardGrid = null!;
    [FromLayout] AudioSource TrainAS = null!;
    [FromLayout] UILabel SurplusDiceLabel = null!;

    /// <summary>By direction: the train's turn and place, and the rider's place.</summary>
    [FromLayout] Vector3[] TrainRV3 = [], TrainPV3 = [], TrainPKoren = [];

    /// <summary>Where a cell's reward floats, from the piece.</summary>
    [FromLayout] Vector3 floatFrom = new(0, 20, -10), floatTo = new(0, 70, -10);

    /// <summary>Above this height the window's counters would hide the reward, so its way is shifted to below the piece.</summary>
    [FromLayout] float floatCeiling = float.MaxValue;
    [FromLayout] Vector3 floatShift;

    /// <summary>Fixed steps from cell to cell.</summary>
    [FromLayout] float speed = 20;
    [FromLayout] float RunRoundCelebrateTime = 2;

    [Fresh] public int StepNumber;

    List<PBBigWealthStep> RunLine = [];
    int RunNow, TargetStepNumber, IsAdvance, SurplusDiceNum, DirectMoveNum;
    bool IsRunMove, A_Boolean;

    /// <summary>The piece has left the first cell since the last round was celebrated.</summary>
    bool IsNotZero = true;
    Vector3 Target, stride;

    void ScrollBoardBack()
    {
        DragPanel.StopSpring();
        DragPanel.MoveBy(new(DragPanel.panel.clipRange.X, 0, 0));
    }

    void RunOrStand(bool IsRun)
    {
        SetActive(whileStanding, !IsRun);
        SetActive(whileMoving, IsRun);
    }

    void ReadyGo()
    {
        var distance = RunLine[RunNow].guan - StepNumber;
        TargetStepNumber = MiniGameRules.WrapCell(Math.Max(RunLine[RunNow].guan, 1), RingLength);
        IsAdvance = Math.Sign(distance);
        if (TargetStepNumber == StepNumber) IsAdvance = 0;
        SurplusDiceNum = Math.Abs(distance);
        PlayerMove();
    }

    int NextCell => MiniGameRules.WrapCell(StepNumber + IsAdvance, RingLength);

    void PlayerMove()
    {
        var completesRound = StepNumber == 1 && IsNotZero;
        if (completesRound)
        {
            IsNotZero = false;
            celebration.Active = true;
        }
        if (IsAdvance == 0)
        {
            SurplusDiceLabel.text = "";
            RunOrStand(false);
            if (!TriggerEvent()) EndLine(completesRound ? RunRoundCelebrateTime : RestTime);
            return;
        }
        SurplusDiceLabel.text = Digits(SurplusDiceNum--);
        Target = MapItems[NextCell].Position;
        stride = (Target - MapItems[StepNumber].Position) / speed;
        if (!completesRound) CanRunMove();
        else
        {
            RunOrStand(false);
            UpdateTitleInfo();
            Schedule(nameof(CanRunMove), RunRoundCelebrateTime);
        }
    }

    public void CanRunMove()
    {
        IsRunMove = true;
        TrainAS.Play();
        RunOrStand(true);
    }

    void EndLine(float rest)
    {
        UpdateTitleInfo();
        RevealDiamonds();
        Schedule(nameof(DiceCanDown), rest);
    }

    void StepWalk()
    {
        if (!IsRunMove) return;
        if (Vector3.Distance(Player.Position, Target) is > Arrived and <= Astray)
        {
            if (Player.Position.X is > MapShowMin and < MapShowMax) PlaceMap(Map.Position.X - stride.X);
            Player.Position += stride;
            return;
        }
        IsRunMove = false;
        Player.Position = Target;
        StepNumber = NextCell;
        RePlace();
        if (StepNumber == TargetStepNumber) IsAdvance = 0;
        PlayerMove();
    }

    void PlaceMap(float x) => Map.Position = Map.Position with { X = Math.Clamp(x, PlayerPositionMin, MapMoveMin) };

    void RePlace()
    {
        var direction = MonoMapTable.Instance.GetMonoMapInfo(StepNumber)?.TrainRotate ?? 0;
        train.Rotation = TrainRV3[direction];
        train.Position = TrainPV3[direction];
        rider.Position = TrainPKoren[direction];
    }

    /// <summary>Fades the piece out and brings it back on a cell.</summary>
    void DirectMovePlayer(int cell, bool runEvent)
    {
        DirectMoveNum = Math.Clamp(cell, 0, RingLength);
        A_Boolean = runEvent;
        AllowRolls(false);
        PlayerDirectMove.PlayForward();
        Schedule(nameof(C_DirectMove), A_Time);
    }

    public void C_DirectMove()
    {
        if (DirectMoveNum <= 1) IsNotZero = false;
        ScrollBoardBack();
        StepNumber = DirectMoveNum;
        Player.Position = MapItems[DirectMoveNum].Position;
        PlaceMap(-Player.Position.X);
        PlayerDirectMove.PlayReverse();
        RePlace();
        // A roll of ten dice ends with its last result, not here.
        if (!(A_Boolean && TriggerEvent()) && !IsDicesRun && !IsRewardShow) EndLine(RestTime);
    }

    /// <summary>Runs the event of the cell just reached; answers whether it sends the piece on.</summary>
    bool TriggerEvent()
    {
        var step = RunLine[RunNow];
        var hasNext = RunNow < RunLine.Count - 1;
        switch ((BoardEvent)step.guanType)
        {
            case BoardEvent.Shop:
                ShopNum = step.param;
                shopEntrance.Active = true;
                gainSound.Play();
                break;
            case BoardEvent.MoveAgain when hasNext:
                RunNow++;
                ReadyGo();
                return true;
            case BoardEvent.Jump when hasNext:
                DirectMovePlayer(RunLine[++RunNow].guan, runEvent: true);
                return true;
            case BoardEvent.LuckyDie: Float(GainLuckyDie(MonoDiceRewardGrid)); break;
            case BoardEvent.Reward or BoardEvent.PlainReward: Float(GridAddItem(MonoDiceRewardGrid, new(step.iid, step.type, step.num))); break;
        }
        return false;
    }

    void Float(SceneObject? gain)
    {
        if (gain == null) return;
        var origin = Player.Position.Y > floatCeiling ? Player.Position + floatShift : Player.Position;
        (LotteryRewardTP.from, LotteryRewardTP.to) = (origin + floatFrom, origin + floatTo);
        LotteryRewardTP.Replay();
        gainSound.Play();
        Schedule(nameof(AddRewardItemAfter), FloatTime);
    }

    public void AddRewardItemAfter() => MonoDiceRewardGrid.ClearActivedChild();
}
