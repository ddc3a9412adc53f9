using Veloria.Rules;
namespace Veloria.Client;

// How far the player has come in the campaign.
partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveDungeonList(PBFuBensResponse reply)
    {
        if (reply.result == "") TakeCampaign(reply);
        // It also comes with each new day, when the player may be in the middle of a fight.
        if (Client.mGameState == GameState.GameState_Login) Client.EnterGame();
    }

    static void TakeCampaign(PBFuBensResponse reply)
    {
        Refill(Client.DungeonRewardList, reply.starRewards);
        Refill(Client.DungeonBoxList, reply.boxs);
        Client.DungeonData.Clear();
        foreach (var record in reply.infos) Client.DungeonData[record.bid] = record;
        Client.DungeonNowID = Frontier(Global.PtStep, Global.JyStep, Campaign.FirstNormal);
        Client.DungeonJYNowID = Frontier(Global.JyStep, Global.SyStep, Campaign.FirstElite);
        Client.DungeonSYNowID = Frontier(Global.SyStep, Global.GuildStep, Campaign.FirstMaster);
        Client.DungeonGrimholdNowID = reply.infos.FindLast(static record => OnTheWay(record.bid) is { mDungeonType: EliteChapters.DungeonType })?.bid
            ?? EliteChapters.FirstDungeon;
        DungeonMapUI.Existing?.NeedReset = true;
        DungeonMapUI.Existing?.SetDungeonBoxStatus();
        DungeonInfoUI.Opened?.ShowAttempts();
        GrimholdDungeonUI.Opened?.SetReadyFightBtnState();
        ChallengeDots.CheckGrimholdRedPoint();
    }

    /// <summary>The dungeon that is next in a series of ids. If it is new, it gets its record.</summary>
    static int Frontier(int above, int below, int first)
    {
        var known = Client.DungeonData.Keys.Where(id => Campaign.Holds(id) && id > above && id < below).ToList();
        if (known.Count == 0) return Open(first);
        var last = known.Where(id => id >= first && OnTheWay(id) != null).DefaultIfEmpty(first).Max();
        return Client.NextDungeon(last) is { } next ? Open(next.mID) : last;
    }

    static int Open(int id)
    {
        Client.DungeonData.TryAdd(id, new() { bid = id, num = DungeonInfoTable.Instance.getDungeonInfo(id)?.mEnterCount ?? 0 });
        return id;
    }

    /// <summary>A dungeon that others follow; side dungeons lead nowhere.</summary>
    static DungeonInfo? OnTheWay(int id) =>
        DungeonInfoTable.Instance.getDungeonInfo(id) is { } row && row.mDungeonShowType != DungeonShowType.Dungeon_Branch ? row : null;
}
