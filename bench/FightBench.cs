using protobuf;
using Veloria.Client;
using Veloria.Engine.Raylib;
using Veloria.Play;
using Veloria.Tables;

namespace Veloria.Bench;

/// <summary>
/// Four heroes and a pet against a boss and five enemies, all skills running. It is played in a process of its own, since the first
/// fight of a session and the first use of each skill are what a player would feel.
/// </summary>
static partial class FightBench
{
    /// <summary>On the command line: this process plays, and prints a figure a line.</summary>
    public const string Fighting = "--fight";

    public static IEnumerable<(string name, double value, double limit)> Run() => FightMeter.InOwnProcess("fight", Fighting);

    public static int Play() => FightMeter.Play("fight", static window => new Fighter(window));

    sealed partial class Fighter(GameWindow shown) : FightMeter(shown)
    {
        const int Stage = 10508, Pet = 6001;

        static IDictionary<int, DungeonInfo> Stages => (IDictionary<int, DungeonInfo>)DungeonInfoTable.Instance.mData;

        public override IEnumerable<(string, double, double)> Measure()
        {
            Enter(Start.Veteran);
            Client.mGameSetting.bAuto = true;
            var usual = Stages[Stage];
            Stages[Stage] = Crowded(usual);
            yield return ("from the start button to the first step (s)", Launch(), 1.2);

            foreach (var figure in FrameFigures()) yield return figure;
            WaitUntil(static () => Fight.isFight() && Fight.EffectList.Count > 1);
            var againstPlain = AgainstPlainLoop();
            Check(Fight.EnemyList.Count(static enemy => !enemy.isDie()) >= 6 && Fight.DieNum == 0 && Fight.PetPlayerCtrl != null);
            yield return againstPlain;

            RoleControl.Instance.ExitFight();
            WaitForRoom();
            Stages[Stage] = usual;
            var early = MemoryAfter(5);
            var late = MemoryAfter(45);
            yield return ("managed memory after 50 fights / after 5", late.Managed / early.Managed, 1.1);
            yield return ("all memory after 50 fights / after 5", late.All / early.All, 1.1);
            foreach (var figure in MeasureMaps()) yield return figure;
        }

        /// <summary>One wave in which nobody falls.</summary>
        static DungeonInfo Crowded(DungeonInfo stage) => stage with
        {
            mEnemyList = [[new(stage.mBossModel, 1400), new(2051, 900), new(2052, 1050), new(2053, 1200), new(2054, 1350), new(2055, 1500)], [], []],
            mMaxEnemy = 6,
            mHPRatio = stage.mHPRatio.ToDictionary(static kind => kind.Key, static _ => 1_000_000),
            mDamageRatio = stage.mDamageRatio.ToDictionary(static kind => kind.Key, static _ => 1),
        };

        void OpenTeam()
        {
            (Client.mReadyType, Client.SelDungeonID) = (ReadyType.Ready_PVE, Stage);
            UIManager.Instance.CloseUI("DungeonMapUI"); // the last fight has returned to it
            Open("SetRoleReadyUI");
            Wait(0.5f);
            Window.Frame(0);
            Client.formationPetId = Pet;
            Client.m_HeroData[Client.mFormationList[0]].pets = [new PBIntIntEntry { key = 0, value = Pet }];
        }

        double Launch()
        {
            OpenTeam();
            return Launch(() => Tap("SetRoleReadyUI/StartFight"), static () => Fight.FightState != FightState.FightState_Wait);
        }

        (double Managed, double All) MemoryAfter(int fights)
        {
            for (var i = 0; i < fights; i++)
            {
                EditPlayer(static player =>
                {
                    player.Day.Wins.Clear();
                    player.Stamina.Count = 100;
                });
                OpenTeam();
                Tap("SetRoleReadyUI/StartFight");
                // A picture now and then, so that what the fight leaves with the graphics driver counts too.
                for (WaitForFight(); !Fight.ShowsResult; Wait(3)) Window.Frame(0);
                LeaveResult();
            }
            Sounds.Clear();
            return (GC.GetTotalMemory(forceFullCollection: true), Environment.WorkingSet);
        }
    }
}
