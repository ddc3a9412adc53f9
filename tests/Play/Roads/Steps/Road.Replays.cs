using Veloria.Client;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Play;

// For every road that leads through a replay.
partial class Road
{
    /// <summary>Ninety seconds, the run-in and the slow end.</summary>
    const float LongestReplay = 100;

    protected static RecordViewRender Replay => RecordViewRender.Instance;

    public void WaitForReplay() =>
        WaitUntil(() => Replay.m_VFightState == FightState.FightState_Fight && !Sees("PVELoadingUI"), what: "the replay to begin");

    /// <summary>Until the result window or the end panel is up.</summary>
    public void WatchToEnd() => WaitUntil(static () => Replay.VIsVedioEnd, LongestReplay, what: "the replay to end");

    /// <summary>From the press that starts an instant fight to its result window. True if it was won.</summary>
    public bool SkipToResult()
    {
        WaitForReplay();
        Tap("RecordVedioControlUI/QuickExit");
        WaitFor("FightResultUI");
        return Replay.Win;
    }

    protected void OpenArena()
    {
        TapAtHome("2Daily");
        Tap("pvpBtn");
        WaitFor("EnemyObj_0");
        Wait(0.5f);
    }

    protected void PickCard()
    {
        if (!Sees("cardObj1")) return;
        Wait(1);
        Tap("cardObj1");
        WaitFor("cardTipsLabel");
        Wait(1);
        Tap(new System.Numerics.Vector2(0, -260));
    }

    /// <summary>Gives the veteran a team of two summoners, an archer and a healer, and a pet that follows it.</summary>
    protected void TakeShowTeam()
    {
        EditPlayer(static player =>
        {
            player.Team = [404, 510, 108, 103];
            foreach (var id in player.Team)
            {
                if (!player.Heroes.ContainsKey(id)) player.AddHero(id);
                while (player.Heroes[id].Level < Tests.Veteran.HeroLevel) player.AddHeroExperience(id, player.HeroRecord(id)!.levels[0].maxExp);
            }
            var pet = player.Pets.Keys.First();
            player.SetGuard(pet, player.Team[0], slot: 0);
            player.SetTeamPet(pet);
        });
        LogInAgain();
    }

    /// <summary>Computes a fight of the player's team that the server knows nothing of.</summary>
    /// <param name="setUp">Gets the player's side, with its life multiplied.</param>
    protected FightRecordData ComputeFight(int lifeFactor, Action<QuickFightManager, QuickTeam, List<protobuf.PBFightHeroInfo>> setUp)
    {
        var own = ReadPlayer(static player => player.Fighters(player.Team));
        foreach (var hero in own) hero.attrs[(int)RoleATTR.ATTR_LIFE] *= lifeFactor;
        var quick = QuickFightManager.Instance;
        setUp(quick, new(Client.FormationList, Client.HeroData) { Name = Client.PlayerInfo.nick_name, PetId = Client.formationPetId }, own);
        quick.startFight();
        Client.mRunFightType = RunFightType.RunFightType_Quick;
        return quick.fightRecordData;
    }

    /// <summary>The player's team against its like, with a pet on each side.</summary>
    protected FightRecordData ComputeMirrorFight(int lifeFactor, string rival) => ComputeFight(lifeFactor, (quick, team, own) =>
    {
        quick.TakeTeams(own, own, new() { key = PetTable.Instance.mData.Keys.Last(), value = own[^1].hid });
        quick.SetUpTeams(eFightType.FightType_PVP, team, new(Name: rival), record: true);
    });
}
