using System.Numerics;
using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Play;

// What the screens of fights show, with rewards and states made up for it.
partial class FightRoad
{
    [Leg]
    void Cards()
    {
        var result = FightResult.Instance;
        Client.mRunFightType = RunFightType.RunFightType_Quick;
        UIManager.Instance.CloseUI("MainBtnUI");
        Open("FightResultUI");
        result.Instant = new(eFightType.FightType_PVP, Won: true, new PBEndPVPFightResponse
        {
            exp = 12,
            rewardMoney = [new() { key = 1, value = 1_234_567 }, new() { key = 3, value = 30 }],
            rewardItem = [.. ((int[])[4001, 4002, 3010, 4003, 9002]).Select(static id => new PBItemInfo { bid = id, num = 3 })],
            boxReward = [new() { bid = 4001, num = 5 }, new() { bid = 9002, num = 20, status = 1 }, new() { bid = 9001, num = 8000 }],
        });
        result.FightOver();
        WaitFor("cardObj2");
        Picture("face-down");
        Tap("cardObj2");
        Strip("turn", every: 0.08f);
        Picture("turned");
        CheckEqual(9002, result.cardRewardObjs[2].itemBase.itemInfo!.mID);
        PressKey(Key.Enter);
        WaitUntil(() => !Sees("turnCardPanel"));
        Picture("collected");
        Check(Sees("cardItem"));
        LeaveResult();
        GoHome();
    }

    [Leg]
    void HeroesRise()
    {
        StartStage(PlainStage);
        WaitForFight();
        // The bars start from what the client knew before the answer.
        foreach (var id in Client.FormationList.Take(2)) Client.HeroData[id].levels[0].level -= 2;
        Check(FightToResult());
        WaitFor("FightResultUI/LevelupLab");
        Strip("levels", every: 0.15f);
        LeaveResult();
        GoHome();
    }

    [Leg]
    void Displays()
    {
        Client.formationPetId = PetTable.Instance.mData.Keys.First();
        Client.HeroData[Client.FormationList[^1]].pets.Add(new() { key = 0, value = Client.formationPetId });
        StartStage(PlainStage);
        WaitForFight();
        var bar = RoleControl.Instance;
        bar.SetShowDam(true);
        bar.ChangeDps(123_456_789_012);
        foreach (var enemy in Fight.EnemyList.Take(4)) bar.AddEnemyPlayer(enemy);
        var states = SkillStateInfoTable.Instance.mData.Values.Where(static row => row.mAddStateInfo is { mIconID: > 0, mBuffType: 1 })
            .DistinctBy(static row => row.mAddStateInfo.mIconID).Take(4);
        foreach (var hero in Fight.RoleList)
            foreach (var state in states) hero.State.addState(state, 1, hero);
        Picture("damage-opponents-states", after: 0.3f);
        bar.PlayFace();
        Picture("cut-in", after: 0.4f);
        Fight.PlayerCtrl!.changeHP(Fight.PlayerCtrl.NowHP, 0, Fight.EnemyList[0], true);
        Picture("choose-another");
        bar.ClearAllEnemy();
        bar.ShowBossDialog(Dialogs.Text(901), 114, time: -1);
        Picture("speech");
        bar.CloseBossDialog();
        WaitFor("ControlUI/m_PlayerCtrl");
        WaitForFight();
        PressKey(Key.Escape);
        Tap("ControlUI/ExitBtn");
        WaitForRoom();
        GoHome();
    }
}
