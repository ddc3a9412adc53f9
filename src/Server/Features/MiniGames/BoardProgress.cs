using System.Globalization;

namespace Veloria.Server;

/// <summary>A player's piece on the board, and what it has picked up there.</summary>
public sealed class BoardProgress
{
    internal const int PointsPerPip = 10;

    const int GoodsPerVisit = 4;

    /// <summary>0 is the start, which lies outside the ring.</summary>
    [Limits(0, 1000)]
    public int Cell { get; set; }

    public int Rounds { get; set; }

    public int WheelSpins { get; set; }

    public int LuckyDice { get; set; }

    /// <summary>The purchases left of each ware, while the shop is open: from a shop cell to the next roll.</summary>
    public Dictionary<int, int> Shop { get; set; } = [];

    /// <summary>
    /// Plays one die: the cell that it reaches, then one step for each move or jump that follows. The last step's reward is
    /// the caller's to give.
    /// </summary>
    internal List<PBBigWealthStep> Move(int face, Random random)
    {
        List<PBBigWealthStep> line = [];
        var reached = Walk(face);
        while (true)
        {
            var row = MonoMapTable.Instance.GetMonoMapInfo(Cell)!;
            var step = new PBBigWealthStep { guan = reached, guanType = row.MapType };
            line.Add(step);
            switch ((BoardEvent)row.MapType)
            {
                case BoardEvent.MoveAgain or BoardEvent.Jump when line.Count > RingLength():
                    throw new InvalidOperationException($"The board's cell {Cell} leads in a circle.");
                case BoardEvent.MoveAgain: reached = Walk(ArgumentOf(row)); continue;
                case BoardEvent.Jump: reached = Cell = ArgumentOf(row); continue;
                case BoardEvent.Shop:
                    OpenShop(random);
                    step.param = Cell;
                    break;
                case BoardEvent.LuckyDie: LuckyDice++; break;
                default:
                    step.type = row.RewardType;
                    step.iid = row.RewardID;
                    step.num = random.Next(row.RewardNumMin, row.RewardNumMax + 1);
                    break;
            }
            return line;
        }
    }

    internal MonoLotteryInfo SpinWheel(Random random)
    {
        WheelSpins--;
        return random.Weighted(MonoLotteryTable.Instance.mData.Values, row => row.Weight);
    }

    static int RingLength() => MonoMapTable.Instance.GetMonoMapInfoCount();

    static int ArgumentOf(MonoMapInfo row) => int.Parse(row.Argument, CultureInfo.InvariantCulture);

    /// <summary>Answers the cell as it is counted on from the present one, beyond the ring's end.</summary>
    int Walk(int steps)
    {
        var reached = Math.Max(Cell + steps, 1);
        if (reached > RingLength())
        {
            Rounds++;
            WheelSpins++;
        }
        Cell = MiniGameRules.WrapCell(reached, RingLength());
        return reached;
    }

    void OpenShop(Random random)
    {
        var goods = MonoShopTable.Instance.mData.Values.ToArray();
        random.Shuffle(goods);
        Shop = goods.Take(GoodsPerVisit).ToDictionary(ware => ware.ShopID, ware => ware.BuyNum);
    }
}
