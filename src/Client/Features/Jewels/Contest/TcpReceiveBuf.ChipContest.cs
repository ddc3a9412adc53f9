namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveJewelRivalResponse(PBJewelRivalResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) JewelComponentUI.Opened?.JewelRivalResponse(reply);
    }

    [Receives]
    void ReceiveJewelFight(PBJewelFightResponse reply)
    {
        Cache.JewelFightResponse = reply;
        JewelComponentUI.Existing?.ClickFight = false;
        if (IsRefused(reply.result)) CloseWaiting();
        else if (Client.mRunFightType == RunFightType.RunFightType_Normal)
        {
            var enemies = FightRender.Instance.FightEnemyData;
            enemies.Clear();
            foreach (var hero in reply.target_heroes) enemies[hero.hid] = hero;
            StartFight(reply.self_heroes);
        }
        else if (JewelComponentUI.Opened is { } contest)
        {
            Client.FightTarget.OpponentName = contest.TargetName;
            Client.FightTarget.OpponentPower = contest.Targetpower;
            QuickFightManager.Instance.TakeTeams(reply.self_heroes, reply.target_heroes, reply.targetPet, reply.myPower);
            QuickFightManager.Instance.startPK(eFightType.FightType_Jewel, true, false);
        }
        else CloseWaiting();
    }

    [Receives]
    void ReceiveJewelFightEnd(PBJewelEndFightResponse reply)
    {
        if (FightRender.Instance.AwaitsResult)
        {
            if (!EndsFight(reply.result)) FightRender.Instance.ReceiveJewelFightEndResult(reply);
        }
        else if (IsRefused(reply.result)) JewelComponentUI.Existing?.AbandonGrab();
        else if (QuickFightManager.Instance.ReplayIsDue) QuickFightManager.Instance.ReceiveJewelResult(reply);
        else JewelComponentUI.Opened?.ReceiveJewelFightEndResult(reply);
        CloseWaiting();
    }
}
