using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

/// <summary>A real new player: tutorial fight, name, stories and guides, by pressing what the game points at.</summary>
sealed partial class FirstStepsRoad : Road
{
    const int SecondChapter = 10201, FourthPlaceStage = 10208, AllGuidesDone = 41, Clover = 103;

    /// <summary>The steps that have been pointed at, by guide and row.</summary>
    readonly HashSet<GuidInfo> followed = [];
    readonly HashSet<string> pictured = [];

    /// <summary>What had to be pressed without a pointer.</summary>
    readonly List<string> unpointed = [];

    /// <summary>Runs at a step's first showing; true if it has led elsewhere.</summary>
    Func<bool>? atNewStep;
    bool takesPictures = true;

    static GuidManager Guides => GuidManager.Instance;
    static int TutorialStep => GuidFight.Instance.GuidStep;
    static int Point => Client.PlayerInfo.guide_point;

    [Leg(Start.Title, Introduction = true)]
    void Whole()
    {
        LogIn();
        PlayTutorial(until: 29);
        CheckEqual(-2, ReadPlayer(static player => player.GuidePoint));
        ChooseName("WWWWWWW");
        PlayFirstChapter();
        CheckEqual("", string.Join(", ", unpointed.Where(static button => button.Contains("Dungeon") || button.Contains("Start")).Distinct()));
        Follow(() => Client.bSweep);
        Follow(() => !Client.bSweep);
        CheckEqual(6, SweepGuid.Instance.mGuidStep);
        WaitUntil(static () => Client.DungeonData.Values.Any(static stage => stage.num == 0), what: "all sweeps");
        Tap("SaoDangResultUI/CloseBtn");
        WaitFor("UpgradeUI");
        Wait(2);
        Tap("UpgradeUI/WhiteBGClose");
        Tap("DungeonInfoUI/CloseUI");
        WaitUntil(static () => Pointed?.Target.Name == "CloseUI", what: "the way back to the gear");
        Picture("swept");
        Check(!Sees("SelObj"), "no arrow points at a stage without attempts");
        Tap(Pointed!.Spot);
        Tap("GetStarSPUI/BackBtn");
        Tap("EquipIntensifyUI/CloseBtn");
        // The lessons on heroes' steps and on the arena, with what a newcomer has by then.
        Follow(() => Point == 28 && Guides.MainGuid == null);
        CheckAllFollowed(1, 2, 6, 7, 18, 21, 22, 23, 29, 30, 31, 32, 33, 34, 35, 36, 37, 38, 40);
        Check(ReadPlayer(static player => player.StageBoxes.SetEquals([10101, 10103, 10106, 10108, 10201, 10203])), "no lesson leads away from a box");
        LogInAgain();
    }

    [Leg(Start.Title, Introduction = true)]
    void Skipped()
    {
        takesPictures = false;
        LogIn();
        foreach (var step in (int[])[0, 1, 5, 6, 8, 11, 12, 18, 19, 27, 28])
        {
            if (step > 0) Client.StartGuidFight();
            PlayTutorial(until: step);
            Wait(step == 0 ? 0 : 0.6f);
            Tap("ControlUI/Skip");
            WaitFor("CreateNameUI");
            Check(World.Current.Time.Scale == 1 && !Sees("ControlUI") && Pointed == null, $"nothing is left of step {step}");
        }
        ChooseName();
        WaitFor("StoryUI");
        PressKey(Key.Escape);
        WaitUntil(() => Pointed?.Target.Name == "6PVE");
        Tap(Screen.PlaceOf(Find("MailBtnObj")));
        Check(!Sees("MailNewUI"), "the blocker holds other presses off");

        // A question from the connection must not lie behind the blocker.
        LogWatch.Allow("dropped");
        Simulation.Network.IsDown = true;
        CutConnection();
        WaitFor("MessageBoxUI");
        Simulation.Network.IsDown = false;
        Tap("MessageBoxUI/OKBtn");
        PlayFirstChapter();
        LogInAgain();
    }

    /// <summary>Another lantern before the first is put away, tea, a sharper sword and a task before their lessons.</summary>
    [Leg(Start.Newcomer, Introduction = true)]
    void Ahead()
    {
        takesPictures = false;
        Follow(() => Pointed?.Target.Name == "OKBtn");
        var lanterns = ReadPlayer(static player => player.Money[mMoneyType.MONEY_DIAMOND]);
        Wait(1);
        Tap("ContinueOneBtn");
        Tap("MessageBoxUI/OKBtn");
        WaitUntil(() => ReadPlayer(static player => player.Money[mMoneyType.MONEY_DIAMOND]) < lanterns);
        Follow(() => Point == 36);
        Tap("MainUI/Hero0");
        Tap("RoleInfoUI/upgradeBtn");
        Tap("ExpItem1/addButton");
        Tap("useSalveBtn");
        Tap("UseExpCloseBtn");
        Tap("RoleInfoUI/equipBase_0");
        Tap("Intensify5Btn");
        Wait(3);
        Tap("EquipIntensifyUI/CloseBtn");
        Tap("RoleInfoUI/CloseUI");
        TapAtHome("2ActivityBtn");
        Tap("TaskTagUI/taskBtn");
        Tap("TaskUI/mTaskGrid/TaskItem_401");
        Wait(3);
        Tap("TaskUI/CloseRewardPanel");
        Tap("TaskTagUI/CloseUI");
        Restart();
        PlayFirstChapter(lanternsBought: 1);
        CheckEqual("", string.Join(", ", followed.Select(static step => step.mID).Where(static guide => guide is 21 or 37 or 38).Distinct()));
        LogInAgain();
    }

    /// <summary>The game is closed at the first showing of every step, and the server with it.</summary>
    [Leg(Start.Title, Introduction = true)]
    void Restarts()
    {
        takesPictures = false;
        LogIn();
        ChooseName();
        atNewStep = Restart;
        PlayFirstChapter();
        Check(ReadPlayer(static player => player.StageBoxes.IsSupersetOf([10101, 10103])), "no restart drops the lesson on a box");
        LogInAgain();
    }

    /// <summary>The tutorial begins anew until the boss has been seen; from then on the name is next.</summary>
    [Leg(Start.Title, Introduction = true)]
    void TutorialRestarts()
    {
        const int BossComes = 18;
        takesPictures = false;
        for (var step = 0; step < 29; step++)
        {
            if (step > 0) Client.LogOut();
            LogIn($"robin{step}");
            PlayTutorial(until: step);
            Wait(0.1f);
            var seenBoss = TutorialStep >= BossComes;
            Restart();
            WaitUntil(() => seenBoss ? Sees("CreateNameUI") : TutorialStep == 0 && Sees("ControlUI"));
            Check(World.Current.Time.Scale > 0 && Pointed == null, $"nothing is left of step {step}");
        }
        ChooseName();
        WaitFor("StoryUI");
        EditPlayer(static player => player.GuidePoint = AllGuidesDone);
        LogInAgain();
    }

    [Leg(Start.Newcomer, Introduction = true)]
    void Later() => PlayLaterGuides();

    [Leg(Start.Newcomer, Introduction = true)]
    void LaterRestarts()
    {
        (takesPictures, atNewStep) = (false, Restart);
        PlayLaterGuides();
    }

    /// <summary>Lost first fights, and lessons that the player can't pay for or has too few stars for.</summary>
    [Leg(Start.Newcomer, Introduction = true)]
    void Trouble()
    {
        const int AwaitsVictory = 9;
        takesPictures = false;
        Follow(Fight.isFight);
        PressKey(Key.Escape);
        WaitUntil(() => Sees("ShowTipsUI"), 1, "the reason why there is no pause");
        Picture("no-pause", after: 0.3f);
        Lose();
        Check(Guides.MainGuid == null && Point == 1);
        Follow(() => Point == 2 && Pointed?.Target.Name == "StartDungeon");
        EditPlayer(static player => player.Stamina.Count = 0);
        Tap(Pointed!.Spot);
        WaitFor("QuickBuyUI");
        Wait(3);
        Check(Guides.MainGuid == null && Pointed == null, "a refused press ends the guide");
        EditPlayer(static player => (player.Stamina.Count, player.Money[mMoneyType.MONEY_GOLD]) = (100, 0));
        Restart();
        Follow(() => Guides.MainGuid is { mRunGuidID: 2, mNowGuid: AwaitsVictory } && Fight.isFight());
        Lose();
        Check(Guides.MainGuid == null && Point == 2, "the lesson begins again after a defeat");
        Picture("second-defeat");
        Tap("FightResultUI/Restart");
        Follow(() => Point == 36 && Guides.MainGuid == null);
        Follow(Fight.isFight);
        Lose();
        WaitUntil(() => Pointed?.Target.Parent?.Name == "LoseInfo2");
        Picture("advice");
        Tap(Pointed!.Spot);
        Tap("RoleInfoUI/CloseUI");
        // Too few stars for the chapter's first reward.
        Follow(static () => Point == 18);
        EditPlayer(static player =>
        {
            foreach (var stage in player.Stages.Keys.ToList()) player.Stages[stage] = 1;
        });
        Restart();
        Follow(() => Point == 38 && Client.CanClaimBox(10106) && Screen.Reachable("DungeonMapUI/CloseUI") != null);
        Check(Guides.MainGuid == null, "the lesson at home waits for the box");
        Tap("Dungeon_10107");
        Tap("DungeonInfoUI/CloseUI");
        Tap("DungeonMapUI/CloseUI");
        WaitUntil(() => Pointed?.Target.Name == "Hero0", what: "the lesson of one who leaves the box closed");
        EditPlayer(static player => player.GuidePoint = AllGuidesDone);
        LogInAgain();
    }

    void Lose()
    {
        foreach (var hero in Fight.RoleList.ToList()) hero.changeHP(hero.NowHP, 0, hero, false);
        WaitForResult();
    }

    /// <summary>The jewel lessons begin at the end of a daily fight, and each is given once.</summary>
    [Leg(Start.Newcomer, Introduction = true)]
    void JewelsAfterDailyFight()
    {
        const int GrabLesson = JewelChips.GrabLesson, CombineLesson = JewelChips.CombineLesson;
        takesPictures = false;
        SkipAhead(level: 12, GrabLesson);
        OpenChallengeHub("dailyBtn");
        Tap("chanllenge1");
        Tap("DetailsItem101/ChallengeBtn");
        Tap("SetRoleReadyUI/StartFight");
        WaitForFight();
        EditPlayer(static player => player.AddExperience(PlayerGrowth.ExperienceOf(player.Level)));
        PlayFight();
        Follow(() => Sees("GrabEffectUI"));
        WaitUntil(() => Point > CombineLesson);
        Follow(() => Point == AllGuidesDone && Guides.MainGuid == null);
        LogInAgain();
    }

    [Leg(Start.Newcomer, Introduction = true)]
    void LostGrabLesson()
    {
        takesPictures = false;
        SkipAhead(level: 13, JewelChips.GrabLesson);
        EditPlayer(static player => SetHeroLevels(player, 1));
        Follow(() => Sees("FightResultUI"));
        Check(!QuickFightManager.Instance.Outcome!.Won);
        EditPlayer(static player => SetHeroLevels(player, player.Level));
        LeaveResult();
        WaitUntil(() => Pointed?.Target.Name == "2Daily");
        Follow(() => Point == AllGuidesDone && Guides.MainGuid == null);
        LogInAgain();

        static void SetHeroLevels(Player player, int level)
        {
            foreach (var hero in player.Heroes.Values) hero.Level = level;
        }
    }

    void PlayFirstChapter(int lanternsBought = 0)
    {
        Follow(() => Client.DungeonNowID >= SecondChapter && Point == 22 && Guides.MainGuid == null);
        Check(ReadPlayer(player => player.GuidePoint == 22 && player.Team.Contains(Clover) && player.Draws.LuxuryDraws == lanternsBought));
    }

    /// <param name="next">The stage that is the next; all before it are won.</param>
    void SkipAhead(int level, int guidePoint, int next = 10302)
    {
        EditPlayer(player =>
        {
            player.AddHero(Clover);
            player.Team.Add(Clover);
            for (var stage = Stage(Campaign.FirstNormal); stage.mID < next; stage = Stage(stage.mNextDungeon))
            {
                player.Stamina.Count = 100;
                player.RecordWin(stage, fallen: 0);
            }
            while (player.Level < level) player.AddExperience(PlayerGrowth.ExperienceOf(player.Level));
            foreach (var hero in player.Heroes.Keys) player.AddHeroExperience(hero, 1_000_000);
            (player.GuidePoint, player.Money[mMoneyType.MONEY_PVP]) = (guidePoint, 100);
        });
        Client.GameSetting.bSweep = true;
        Client.SaveData();
        Restart();

        static DungeonInfo Stage(int id) => DungeonInfoTable.Instance.getDungeonInfo(id)!;
    }

    void PlayLaterGuides()
    {
        // The boss before the fourth place is too much for the gear of the first day.
        EditPlayer(static player =>
        {
            foreach (var piece in player.Heroes.Values.SelectMany(static hero => hero.Gear)) piece.Level = 26;
        });
        SkipAhead(level: 13, guidePoint: 22, next: FourthPlaceStage);
        Follow(() => Point == AllGuidesDone && Guides.MainGuid == null);
        Check(ReadPlayer(static player => player.Team.Count == 4 && player.ArenaFights > 0 && player.HadJewelLesson));
        Check(ReadPlayer(static player => player.ArenaWins > 0), "the rival whom the guide picks can be beaten");
        Check(Guides.checkEx(8), "the leader wears the jewel");
        if (atNewStep != null) return;
        Check(unpointed.Contains("GetRoleUI/CloseUIBtn"), "Barley makes an entrance before the lesson on the fourth place");
        Guides.StartBrachGuid(19);
        Guides.StartBrachGuid(10001);
        OpenStage(10208);
        Follow(() => Guides.BranchGuidList[^2].bOver);
        Check(RoleControl.Instance.Auto);
        PlayFight();
        Tap("DungeonMapUI/CloseUI");
        Follow(() => Sees("MailNewUI"));
        Tap("MailNewUI/CloseBtn");
        Follow(() => Sees("3Help"));
        CheckAllFollowed(19, 22, 23, 28, 25, 26, 27, 10001);
        LogInAgain();
    }

    /// <summary>The ways into a guide depend on where it finds the player, so each control counts once, whichever row names it.</summary>
    void CheckAllFollowed(params int[] guides)
    {
        var met = followed.Select(static step => step.mGuidTarget).ToHashSet();
        var missed = guides.SelectMany(static id => GuidInfoTable.Instance.getGuidData(id)!).Select(static step => step.mGuidTarget)
            .Where(target => target != "Wait" && !target.StartsWith("DungeonMapUI") && !target.StartsWith("ShowRewardUI") && !met.Contains(target));
        CheckEqual("", string.Join(", ", missed));
    }

    bool Restart()
    {
        Client.LogOut();
        Simulation.RestartServer();
        LogIn();
        WaitUntil(() => Client.mGameState != GameState.GameState_Login && !Sees("LoadingUI"));
        return true;
    }

    void PictureOnce(string name, float after = 0.8f)
    {
        if (takesPictures && pictured.Add(name)) Picture(name, after);
    }

    void PlayTutorial(int until)
    {
        WaitUntil(() => TutorialStep == 0);
        for (var end = Now + 180; TutorialStep < until;)
        {
            Check(Now < end, $"the tutorial gets past step {TutorialStep}");
            // No blow may take a unit that the script still needs.
            if (!takesPictures && TutorialStep is 7 or 12 or 27)
                foreach (var unit in (Actor[])[Fight.EnemyList[0], .. TutorialStep < 27 ? Fight.RoleList : []])
                    unit.changeHP(unit.MaxHP * 10, 0, unit, false);
            if (Pointed is { } pointed)
            {
                PictureOnce($"tutorial-{TutorialStep}");
                // Walking is taught by its key, which has to go on working when the pointer goes.
                if (TutorialStep == 1) WalkByKey();
                else Obey(pointed, takesPictures);
            }
            else if (TutorialStep is 0 or 13 or 27 or 28) PictureOnce($"tutorial-{TutorialStep}", 0.3f);
            Frame();
        }

        void WalkByKey()
        {
            var from = Fight.PlayerCtrl!.Position.Z;
            HoldKey(Key.D, 1);
            Check(Fight.PlayerCtrl.Position.Z > from + 200, "the hero walks while the key is down");
        }
    }

    /// <summary>Presses what is pointed at. Where nothing is, it plays the map's next stage or closes what stands in the way.</summary>
    void Follow(Func<bool> done)
    {
        const float Idle = 3;
        for (double end = Now + 2400, busyAt = Now; !done(); Wait(0.1f))
        {
            Check(Now < end, $"the guides lead on from point {Point}");
            if (FollowPointer() || TurnPage() || GoOnFighting()) busyAt = Now;
            else if (Now - busyAt > Idle || Guides.MainGuid == null && Now - busyAt > Idle / 3)
            {
                if (GoOnUnguided()) busyAt = Now;
                Check(Now - busyAt < 30, $"something can be pressed at point {Point}, step {Guides.MainGuid?.mNowGuid}");
            }
        }
    }

    bool FollowPointer()
    {
        if (Pointed is not { } pointed) return false;
        var guide = GuideOf(pointed);
        if (guide != null && followed.Add(guide.mNowGuidInfo) && atNewStep?.Invoke() == true) return true;
        PictureOnce(guide == null ? $"sweep-{SweepGuid.Instance.mGuidStep}" : $"guide-{guide.mNowGuidInfo.mID}-{guide.mNowGuid}");
        Wait(0.4f);
        if (Pointed != pointed) return true;
        if (pointed.Target.Name.StartsWith("Icon") && takesPictures) SwitchByKey();
        else Obey(pointed, takesPictures);
        return true;

        void SwitchByKey()
        {
            var before = Fight.PlayerCtrl;
            Check(World.Current.Time.Scale == 0, "the fight waits for the lesson");
            PressKey(Key.Tab);
            Check(Fight.isFight() && Fight.PlayerCtrl != before, "the key ends the lesson and switches the hero");
        }
    }

    bool TurnPage()
    {
        if (StoryUI.Opened is not { } story) return false;
        if (story.StoryID is 1 or 12) PictureOnce($"story-{story.StoryID}-{story.StoryStep}");
        Wait(0.3f);
        if (story.isOpen) PressKey(Key.Enter);
        return true;
    }

    bool GoOnFighting()
    {
        if (!Sees("ControlUI") && !Sees("PKLoadingUI")) return false;
        if (Fight.isFight() && !RoleControl.Instance.Auto) Steer();
        return true;
    }

    static readonly string[] onward =
    [
        "UpgradeUI/WhiteBGClose", "GetRoleUI/CloseUIBtn", "MessageWorldBossUI/1NOBtn", "MessageBoxUI/OKBtn", "FightResultUI/BackRoom",
        "SetRoleReadyUI/StartFight", "DungeonInfoUI/StartDungeon", "MailNewUI/CloseBtn", "TaskUI/CloseRewardPanel", "TaskTagUI/CloseUI", "OKBtnSpr", "ShopUI/CloseUI",
        "PVPUI/CloseUI", "GrabEffectUI/OKBtn", "JewelComponentUI/CloseBtn", "DailyChallengeUI/CloseUI", "LevelRoleUI/CloseUIBtn", "EquipIntensifyUI/CloseBtn",
        "RoleInfoUI/CloseUI",
    ];

    bool GoOnUnguided()
    {
        if (Client.CanClaimBox(Client.SelDungeonID) && Screen.Reachable($"DungeonBox{Client.SelDungeonID}") is { } box)
        {
            Tap(box);
            Tap("ShowRewardUI/" + ShowRewardUI.Instance.getRewardBtn.Owner.Name);
            WaitUntil(static () => !Client.CanClaimBox(Client.SelDungeonID));
            return true;
        }
        if (Screen.Reachable("FightResultUI/cardObj1") is { } card)
        {
            Tap(card);
            Wait(3);
            Tap(new System.Numerics.Vector2(0, -280));
            return true;
        }
        string[] buttons = [.. onward, $"Dungeon_{Client.DungeonNowID}", "DungeonMapUI/BtnRight", "MainBtnUI/6PVE"];
        if (buttons.FirstOrDefault(static button => Screen.Reachable(button) != null) is not { } next) return false;
        unpointed.Add(next);
        Tap(next);
        return true;
    }
}
