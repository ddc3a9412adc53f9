namespace Veloria.Client;

/// <summary>The day's attempts at a dungeon of the campaign or the Grim Castles, and their purchase.</summary>
static class StageAttempts
{
    const int SweepTimes = 66, BoughtToday = 80, BuyAttempts = 82, NoMorePurchases = 25000;

    static GameClient Client => GameClient.Instance;

    /// <summary>Writes on a button as many sweeps as attempts and stamina allow; where they allow none, a full day's.</summary>
    public static int ShowSweeps(UILabel caption, DungeonInfo dungeon, int attempts)
    {
        var times = Math.Min(attempts, Campaign.MostSweeps);
        if (dungeon.mUseVitality > 0) times = Math.Min(times, Client.PlayerInfo.curPower / dungeon.mUseVitality);
        if (times < 1) times = Math.Min(dungeon.mEnterCount, Campaign.MostSweeps);
        caption.text = Dialogs.Text(SweepTimes, ("_Times", times));
        return times;
    }

    /// <summary>Whether an attempt is left today. If not, more are offered for diamonds.</summary>
    public static bool HasAttempt(PBFuBenInfo? record)
    {
        if (record is not { num: < 1 }) return true;
        ResetSdNum(record);
        return false;
    }

    public static void ResetSdNum(PBFuBenInfo? record)
    {
        if (record is not { bid: var id, buy: var bought }) return;
        if (Campaign.AttemptPrice(bought, Client.Platform == PlatformType.Dravik) is not { } price)
        {
            Dialogs.Tip(NoMorePurchases);
            return;
        }
        Dialogs.Confirm($"{Dialogs.Text(BuyAttempts, ("_Money", price))}({Dialogs.Text(BoughtToday, ("_Num", bought))})", () =>
        {
            if (Client.CostDiamondValidate(price)) TcpSendBuf.Instance.ReqBuyFubenRequest(id);
        });
    }

    public static void Receive(PBBuyFubenResponse reply)
    {
        if (!Dialogs.IsRefused(reply.result) && Client.DungeonData.TryGetValue(reply.fid, out var record))
        {
            record.num = reply.num;
            record.buy++;
        }
    }
}
