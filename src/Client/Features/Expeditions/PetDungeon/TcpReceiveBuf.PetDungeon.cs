namespace Veloria.Client;

partial class TcpReceiveBuf
{
    static PBSpanPlayerInfo? PetOpponent => Cache.spiritHomeResponse?.info.Find(static enemy => enemy.pid == Client.FightTarget.OpponentID);

    [Receives]
    void SpiritHomeResponse(PBSpiritHomeResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Cache.spiritHomeResponse = reply;
        ChallengeDots.CheckPetRedPoint();
        PetDungeonMapUI.Opened?.SpiritHomeResponse(reply.type);
    }

    [Receives]
    void SpiritStartFightResponse(PBSpiritStartFightResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        PetOpponent?.infos = reply.target_heroes;
        if (Client.mRunFightType == RunFightType.RunFightType_Normal)
        {
            TakeFighters(FightRender.Instance.FightEnemyData, reply.target_heroes.Where(static hero => hero.attrs.FirstOrDefault() > 0));
            StartFight(reply.self_heroes);
        }
        else if (PetDungeonMapUI.Opened != null)
        {
            QuickFightManager.Instance.TakeTeams(reply.self_heroes, reply.target_heroes, reply.targetPet);
            QuickFightManager.Instance.startPK(eFightType.FightType_Pet, false, false);
        }
    }

    [Receives]
    void SpiritEndFightResponse(PBSpiritEndFightResponse reply)
    {
        CloseWaiting();
        var director = FightRender.Instance;
        var isQuick = Client.mRunFightType == RunFightType.RunFightType_Quick;
        if (!isQuick && director.AwaitsResult ? EndsFight(reply.result) : IsRefused(reply.result)) return;
        if (reply.type == PetDungeonRules.Abandoned) RoleControl.Instance.ExitFight();
        else if (isQuick)
        {
            if (!QuickFightManager.Instance.TakeAnswer()) return;
            BookPetFight(reply, Client.enemyTeamQuickActor, won: QuickFightManager.Instance.Result == 0);
            PetDungeonMapUI.Opened?.SpiritEndFightResponse(reply);
        }
        else if (director.AwaitsResult)
        {
            BookPetFight(reply, Client.enemyTeamActor, director.Win);
            // The fight waits for this call, even if the cached record could not be updated.
            director.ReceivePetEndFightResult(reply);
        }
        Client.enemyTeamQuickActor.Clear();
        Client.myTeamQuickActor.Clear();
        Client.enemyTeamActor.Clear();
    }

    /// <summary>Enters a fight in the cached record as the server has in its own.</summary>
    static void BookPetFight(PBSpiritEndFightResponse reply, IEnumerable<IFightUnit> enemies, bool won)
    {
        if (Cache.spiritHomeResponse is not { } home) return;
        home.curLife = reply.curLife;
        if (reply.flag != 0 || PetOpponent is not { } opponent) return;
        foreach (var hero in opponent.infos)
            if (enemies.FirstOrDefault(unit => unit.RoleData?.mID == hero.hid) is { } unit && hero.attrs.Count > 0)
                hero.attrs[0] = PetDungeonRules.LifeLeft(hero.attrs[0], unit.NowHP);
        if (won)
        {
            foreach (var box in home.boxInfo.Take(++home.open / PetDungeonRules.WinsPerBox))
                if (box.value == PetDungeonRules.BoxClosed) box.value = PetDungeonRules.BoxReady;
        }
        // When both teams fell at once, only the server knows which rival hero is left with some life.
        else if (PetDungeonMapUI.IsBeaten(opponent)) TcpSendBuf.Instance.SpiritHomeRequest(PetDungeonRules.Fetch);
    }

    [Receives]
    void SpiritBuyLifeResponse(PBSpiritBuyLifeResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result) || Cache.spiritHomeResponse is not { } home) return;
        home.curLife = reply.curLife;
        home.resetLife = reply.resetLife;
        PetDungeonMapUI.Opened?.SpiritBuyLifeResponse();
    }

    [Receives]
    void SpiritBoxOpenResponse(PBSpiritBoxOpenResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) PetDungeonMapUI.Opened?.SpiritBoxOpenResponse(reply);
    }

    [Receives]
    void SpiritBoxResponse(PBSpiritBoxResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) PetDungeonMapUI.Opened?.SpiritBoxResponse(reply);
    }
}
