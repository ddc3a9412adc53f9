using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

// The hero's own window, and each kind of growth that it offers.
sealed partial class HeroesRoad
{
    static RoleInfoUI HeroWindow => RoleInfoUI.Instance;

    /// <summary>From the home screen to the window of a hero.</summary>
    int OpenHero(int hero)
    {
        OpenHeroList();
        ScrollTo($"Role_{hero}");
        Tap($"Role_{hero}");
        WaitFor("RoleInfoUI");
        Wait(0.5f);
        return hero;
    }

    void CloseHero()
    {
        Tap("RoleInfoUI/CloseUI");
        Tap("RoleListUI/CloseUI");
    }

    List<int> AttributesOf(int hero) => ReadPlayer(player => HeroAttributes.Of(player.HeroRecord(hero)!, player.Roster()));

    static List<int> NumbersOn(IEnumerable<Engine.UILabel> labels) =>
        [.. labels.Select(label => int.Parse(System.Text.RegularExpressions.Regex.Replace(label.text, @"\[[^\]]*\]|[ +]", "")))];

    /// <summary>Percent bonuses multiply what was previewed, and each total is rounded down by itself.</summary>
    void CheckGranted(int hero, List<int> before, List<int> previewed)
    {
        var after = AttributesOf(hero);
        var percent = ReadPlayer(player => HeroAttributes.Bonuses(player.HeroRecord(hero)!, player.Roster()));
        for (var i = 0; i < previewed.Count; i++)
        {
            var expected = previewed[i] * percent.Total(RoleATTR.ATTR_LIFE_PERCENT + i) / HeroMath.Whole;
            Check(previewed[i] > 0 && Math.Abs(after[i] - before[i] - expected) <= 1);
        }
    }

    /// <summary>From home through a fight and home again: the hero's unit begins with what its window shows, and that is more than before.</summary>
    void CheckStrongerInFight(int hero, List<int> before)
    {
        OpenHero(hero);
        var shown = NumbersOn(HeroWindow.leftDetialInfo.attributes.values);
        Check(shown.Index().All(value => value.Item > before[value.Index]));
        CloseHero();
        OpenPreBattle();
        CheckEqual(ReadPlayer(player => player.Power()).ToString(), TextOf("SetRoleReadyUI/ForceLab"));
        Tap("SetRoleReadyUI/StartFight");
        WaitForFight();
        var unit = Fight.MyTeam.Single(unit => unit.RoleData.mID == hero);
        CheckEqual((shown[0], shown[1], shown[2]), ((int)unit.BaseMaxHP, (int)unit.BaseAtk, (int)unit.BaseDef));
        Picture("fight");
        FightAndGoHome();
    }

    [Leg]
    void Pages()
    {
        var hero = OpenHero(Client.FormationList[0]);
        Picture("details");
        Check(NumbersOn(HeroWindow.leftDetialInfo.attributes.values).SequenceEqual(AttributesOf(hero).Take(3)));
        Hold(RowsOf("introduceGrid")[0], 1.5f, () => Picture("trait"));
        ScrollTo("leftDetialInfo/SkillItem1");
        Hold("leftDetialInfo/SkillItem1", 1.5f, () => Picture("skill"));
        Scroll("leftDetialInfo/dragPanel", new System.Numerics.Vector2(0, 220));
        Picture("passives");
        Tap("skillBtn");
        Picture("fates");
        Tap("RoleInfoUI/ArrowRightBtn");
        Check(HeroWindow.HeroID != hero);
        Picture("next");
        Drag("leftMapInfo/swipe", new System.Numerics.Vector2(120, 0));
        CheckEqual(hero, HeroWindow.HeroID);
        // A touchpad sends a notch in small parts; together they turn one page.
        for (var part = 0; part < 5; part++) TurnWheel(Screen.PlaceOf(Find("leftMapInfo/swipe")), 0.25f);
        Tap("RoleInfoUI/ArrowLeftBtn");
        CheckEqual(hero, HeroWindow.HeroID);
        CloseHero();
    }

    [Leg(Start.Newcomer)]
    void FirstHero()
    {
        const int Face = 260;
        Tap(Screen.PlaceOf(Find("MainUI/Hero0")) with { Y = Find("MainUI/Hero0").WorldPosition.Y + Face });
        WaitFor("RoleInfoUI");
        Picture("details");
        CheckEqual(HeroListType.FormationList, HeroWindow.heroListType);
        Tap("fosterBtn");
        CheckEqual(TagPage.Detail, HeroWindow.CurrentPage);
        Tap("upgradeBtn");
        Picture("potions");
        Tap("UseExpCloseBtn");
        Tap("RoleInfoUI/CloseUI");
    }

    [Leg]
    void LevelsAndSteps()
    {
        var hero = OpenHero(Client.FormationList[0]);
        var before = AttributesOf(hero);
        var atFirst = before;
        Tap("upgradeBtn");
        Tap("RoleInfoUI/equipBase_0");
        Tap("EquipIntensifyUI/CloseBtn");
        Hold("ExpItem3/addButton", 2.5f);
        Tap("ExpItem1/addButton");
        TurnWheel(Screen.PlaceOf(Find("ExpItem1/addButton")), 1);
        Picture("chosen");
        var (level, gains) = (TextOf("upLevelLabel"), NumbersOn(HeroWindow.leftUseExpSalveInfo.attributes.extras));
        Tap("useSalveBtn");
        Picture("drunk");
        CheckEqual(level, ReadPlayer(player => player.Heroes[hero].Level).ToString());
        CheckGranted(hero, before, gains);
        Tap("UseExpCloseBtn");

        before = AttributesOf(hero);
        Tap("stepUpBtn");
        Picture("step");
        gains = NumbersOn(HeroWindow.stepupInfo.attributes.extras);
        TapQuickly("stepUpOkBtn", off: new(-60, 10));
        WaitFor("LevelRoleUI");
        Wait(1.5f);
        Picture("stepped");
        CheckEqual(1, Client.HeroData[hero].Step());
        var after = AttributesOf(hero);
        Check(NumbersOn(LevelRoleUI.Instance.pages.attributes.values).SequenceEqual(before.Take(3)));
        Check(NumbersOn(LevelRoleUI.Instance.pages.attributes.extras).SequenceEqual(after.Take(3)));
        CheckGranted(hero, before, gains);
        Tap("CloseUIBtn");
        CloseHero();
        CheckStrongerInFight(hero, atFirst);
    }

    [Leg]
    void Foster()
    {
        var hero = OpenHero(Client.FormationList[0]);
        var (before, diamonds) = (AttributesOf(hero), Client.Holds(Currencies.Diamonds));
        Tap("fosterBtn");
        Tap("selectNum");
        Picture("counts");
        TurnWheel(Screen.PlaceOf(Find("selectFosterNum10")), 1);
        Tap("selectFosterNum10");
        Tap("fosterradioButton2");
        Tap("equipBase_0");
        Tap("EquipIntensifyUI/CloseBtn");
        Tap("reqFosterBtn");
        WaitFor("saveBtn");
        Picture("rolled");
        CheckEqual(diamonds - 500, Client.Holds(Currencies.Diamonds));
        var roll = NumbersOn(HeroWindow.leftFosterInfo.rollLabels);
        CloseHero();

        LogInAgain(restartServer: true);
        OpenHero(hero);
        Tap("fosterBtn");
        WaitFor("saveBtn");
        Check(roll.SequenceEqual(NumbersOn(HeroWindow.leftFosterInfo.rollLabels)));
        Tap("saveBtn");
        Picture("kept");
        WaitUntil(() => roll.SequenceEqual(NumbersOn(HeroWindow.leftFosterInfo.attributes.values)));
        CheckGranted(hero, before, roll);
        CloseHero();
        CheckStrongerInFight(hero, before);
    }

    [Leg]
    void Training()
    {
        var hero = OpenHero(Client.FormationList[0]);
        var before = AttributesOf(hero);
        Tap("practiceBtn");
        Tap("practiceRoleBtn");
        Picture("one-try");
        Tap("propertyBtn");
        Picture("question");
        Tap("LeaveNOBtn");
        // Escape asks, and the next one leaves.
        Tap("propertyBtn");
        PressKey(Key.Escape);
        Check(Sees("stepUpBtn"));
        Tap("practiceBtn");
        var promised = TextOf("nextLvLabel");
        Hold("practiceRoleBtn", 5);
        WaitFor("LevelRoleUI");
        Picture("risen");
        Check(ReadPlayer(player => player.Heroes[hero] is { Training: 2, TrainingDone: 0 }));
        Tap("CloseUIBtn");
        CheckEqual(promised, TextOf("currentLvLabel"));
        Check(Client.HeroData[hero].skills.TrueForAll(level => level == 2));
        CloseHero();
        CheckStrongerInFight(hero, before);
    }

    [Leg]
    void LostReplies()
    {
        var hero = OpenHero(Client.FormationList[0]);
        var potions = Client.Holds(HeroGrowth.Potions[3]);
        Tap("upgradeBtn");
        Tap("ExpItem3/addButton");
        LoseReplyTo(HeroWindow.HeroExpUpRequest);
        CheckEqual($"0/{potions - 1}", TextOf("ExpItem3/useCountLabel"));
        Tap("ExpItem3/addButton");
        Tap("useSalveBtn");
        WaitUntil(() => Client.Holds(HeroGrowth.Potions[3]) == potions - 2);
        Tap("UseExpCloseBtn");

        Tap("stepUpBtn");
        LoseReplyTo(HeroWindow.StepUpRequest);
        Check(!Sees("stepUpOkBtn") && TextOf("heroNameLabel").EndsWith("+ 1"));

        Tap("fosterBtn");
        LoseReplyTo(HeroWindow.EducateUpRequest);
        Check(Sees("saveBtn"));
        LoseReplyTo(() => HeroWindow.EducateSaveRequest(1));
        Check(!Sees("saveBtn") && ReadPlayer(player => player.Heroes[hero].FosterRoll.Count) == 0);

        Tap("practiceBtn");
        LoseReplyTo(HeroWindow.PracticeUpRequest);
        var scrolls = Client.Holds(HeroGrowth.TrainingItem);
        Tap("practiceRoleBtn");
        WaitUntil(() => Client.Holds(HeroGrowth.TrainingItem) < scrolls);
        Tap("RoleInfoUI/CloseUI");
        Tap("LeaveOKBtn");
        Tap("RoleListUI/CloseUI");
    }

    [Leg]
    void Celebrations()
    {
        var hero = Client.FormationList[0];
        Action<LevelRoleUI1>[] fills =
        [
            ui => ui.SetStarInfo(hero, 2, 3),
            ui => ui.SetStepInfo(hero, 0, 1, 900, 1200, true, RoleTable.Instance.getRoleData(hero)!.mSkillAtkInfo[0], true),
            ui => ui.SetStepInfo(hero, 7, 8, 9000, 12000, false, 0, true),
        ];
        foreach (var (index, fill) in fills.Index())
        {
            Open("LevelRoleUI1");
            fill(LevelRoleUI1.Instance);
            Wait(1.5f);
            Picture($"set-{index}");
            Tap("LevelRoleUI1/CloseUI");
        }
    }
}
