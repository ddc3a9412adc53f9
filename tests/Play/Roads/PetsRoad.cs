using System.Text.RegularExpressions;
using Veloria.Client;
using Veloria.Rules;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

sealed partial class PetsRoad : Road
{
    // The veteran has the odd ones.
    const int Button = 6001, Drizzle = 6002, Soot = 6003, Thimble = 6006, Mistletoe = 6011, Hushabye = 6012;

    static PetInfo Row(int pet) => PetTable.Instance.GetPetInfoById(pet)!;

    int Held(int item) => ReadPlayer(player => player.Holds(item));

    /// <summary>The numbers in a label, without those of its colours.</summary>
    int[] Numbers(string label) => [.. Regex.Matches(Regex.Replace(TextOf(label), @"\[.*?\]", ""), @"\d+").Select(number => int.Parse(number.Value))];

    int[] Attributes(int hero) => ReadPlayer(player => HeroAttributes.Of(player.HeroRecord(hero)!, player.Roster()).Take(3).ToArray());

    void OpenPets(int pet = 0)
    {
        TapAtHome("PetBtn");
        WaitFor("PetUI");
        if (pet != 0) Choose(pet);
    }

    void Choose(int pet)
    {
        ScrollTo($"PetUI/petItem{pet}");
        Tap($"PetUI/petItem{pet}");
    }

    void LeaveCelebration(string window, string picture)
    {
        WaitFor(window);
        Picture(picture, after: 2.2f);
        Tap(window + "/CloseUIBtn");
    }

    [Leg]
    void Call()
    {
        EditPlayer(player => player.Items = new() { [Composing.PieceOf(Row(Drizzle))] = 25, [Row(Hushabye).mKeyId] = 1 });
        Wait(1);
        Check(MainBtnUI.Instance.PetTipsSpr.Enabled);
        OpenPets();
        Picture("can-be-called");
        Check(RowsOf("petGrid") is ["petItem6012", "petItem6002", "petItem6011", ..]);
        Tap("ControllerListEnable");
        Picture("all");
        Tap($"petItem{Drizzle}");
        Tap("ControllerListEnable");
        Tap("getPetBtn");
        Check(Reads("You need this pet's charm."));
        Scroll("getInfo/dragpanel", new(0, 280));
        Picture("pieces");
        Tap($"getInfo/itemBase{Row(Drizzle).mKeyId}");
        Picture("sources");
        Tap("GetStarSPUI/comBtn");
        WaitUntil(() => !Sees("GetStarSPUI"));
        Tap("getPetBtn");
        LeaveCelebration("GetPetUI", "called");
        Picture("new-pet");
        CheckEqual((5, 0, 1), (Held(Composing.PieceOf(Row(Drizzle))), Held(Row(Drizzle).mKeyId), Client.PetData[Drizzle].Level()));
        Tap("PetUI/CloseUI");

        // A charm that is used in the bag calls its pet at once.
        TapAtHome("4BagBtn");
        Tap($"PackUI/Page{(int)PageType.Pet}");
        Tap($"ItemObj:{Row(Hushabye).mKeyId}");
        Tap("PackUI/UseBtn");
        LeaveCelebration("GetPetUI", "from-the-bag");
        Tap("PetUI/CloseUI");
        Tap("PackUI/CloseUI");
        WaitForHome();
        Check(Client.PetData.ContainsKey(Hushabye) && !MainBtnUI.Instance.PetTipsSpr.Enabled);
    }

    [Leg]
    void Raise()
    {
        var hero = Client.FormationList[0];
        EditPlayer(player =>
        {
            player.SetGuard(Mistletoe, hero, 0);
            player.Pets[Mistletoe].Step = 1;
            player.Items[Row(Mistletoe).mKeyId] = 1;
        });
        OpenPets(Mistletoe);
        Picture("level");
        Hold("PetSkill", 1, () => Picture("skill"));
        Grow("upBtn", "curAttrLab", "nextAttrLab", (Currencies.Gold, Numbers("expendGoldLab")[0]), (PetGrowth.Food, Numbers("expendPropLab")[1]));
        Picture("fed", after: 0.4f);
        Tap("up5Btn");
        WaitUntil(() => TextOf("curLvLab") == $"Level {Veteran.PetLevel + 6}");
        Tap("showAllAttrBtn");
        Picture("all-values", after: 2);
        Escape("activatePanel");
        Tap("breakBtn");
        Picture("step");
        Check(Sees("StepRedPoint"));
        Grow("stepUpBtn", "attrLabel", "appendLabel", (Currencies.Gold, Numbers("expendMoneyLabel")[0]),
            (PetGrowth.StepItem, Numbers("expendItemLabel")[1]), (Row(Mistletoe).mKeyId, 1));
        LeaveCelebration("LevelPetUI", "stepped");
        CheckEqual("Mistletoe + 2", TextOf("petNameLabel"));
        Tap("Porp");
        Tap("itemDropWay10/GoBtnObj");
        Tap("ShopUI/CloseUI");
        Escape("GetStarSPUI");
        Check(Sees("stepUpBtn") && TextOf("petNameLabel") == "Mistletoe + 2", "the way back from the shop leads to the same page");
        Tap("PetUI/CloseUI");

        void Grow(string button, string now, string next, params (int Item, int Count)[] price)
        {
            var gains = Numbers(next).Zip(Numbers(now), (after, before) => after - before);
            var (expected, power) = (Attributes(hero).Zip(gains, (value, gain) => value + gain).ToArray(), Client.teamPower);
            var left = price.Select(cost => Held(cost.Item) - cost.Count).ToArray();
            Tap(button);
            WaitUntil(() => Client.teamPower > power && !Sees("WaitingUI"));
            Check(expected.SequenceEqual(Attributes(hero)), "the hero gains what was previewed");
            Check(left.SequenceEqual(price.Select(cost => Held(cost.Item))), "the price that was shown is paid");
        }
    }

    [Leg]
    void Limits()
    {
        EditPlayer(player =>
        {
            player.Pets[Mistletoe] = new() { Level = PetGrowth.MaxLevel, Step = 10 };
            player.Pets[Button] = new() { Level = Veteran.Level, Step = 5 };
            player.Items[PetGrowth.Food] = 9_999_999;
            player.Money[mMoneyType.MONEY_GOLD] = 10;
        });
        OpenPets(Mistletoe);
        Picture("top-level");
        Tap("breakBtn");
        Picture("top-step");
        Choose(Button);
        Check(Sees("StepUpMessage"));
        Tap("levelBtn");
        Tap("upBtn");
        Check(Reads("Your pets can't outgrow you. Raise your own level first."));
        Picture("short-of-gold");
        Tap("levelInfo/moneyIcon");
        EditPlayer(player => player.Money[mMoneyType.MONEY_GOLD] = 100_000);
        Escape("QuickBuyUI");
        Check(TextOf("expendGoldLab").StartsWith(Cost.Enough), "the price follows the gold");
        Tap("PetUI/CloseUI");
    }

    [Leg]
    void Fates()
    {
        EditPlayer(player => player.Items[Composing.PieceOf(Row(Thimble))] = Row(Thimble).mComNum);
        OpenPets(Mistletoe);
        Tap("fateBtn");
        Picture("open");
        Hold($"fateInfo/Pet{Button}", 1, () => Picture("tip"));
        Choose(Button);
        Tap($"fateInfo/Pet{Thimble}");
        Tap("itemDropWay10/GoBtnObj");
        Tap("ShopUI/CloseUI");
        Tap("GetStarSPUI/comBtn");
        WaitUntil(() => TextOf("petNameLabel") == "Thimble");
        Tap("getPetBtn");
        LeaveCelebration("GetPetUI", "partner");
        Choose(Button);
        Tap("fateBtn");
        Picture("active");
        Check(TextOf("fateInfo/title").Contains("(active)"));
        Tap("PetUI/CloseUI");
    }

    [Leg]
    void Guards()
    {
        var (hero, power) = (Client.FormationList[0], Client.teamPower);
        EditPlayer(player => player.WearCostume(player.Costumes.Keys.First() / 100, player.Costumes.Keys.First()));
        OpenPets(Mistletoe);
        var bare = Attributes(hero);
        Tap("PersonGuard");
        Picture("empty");
        Tap("slot1");
        Picture("candidates");
        TurnWheel(Screen.PlaceOf(Find($"petIcon{Mistletoe}")), -1);
        Tap($"petIcon{Mistletoe}");
        Tap("slot2");
        Tap($"petIcon{Soot}");
        Picture("on-guard");
        Check(Client.teamPower > power && Attributes(hero)[0] > bare[0]);
        Tap("PetHead(Clone)2");
        Tap("UnloadBtn");
        WaitFor("slot2");
        CheckEqual(0, Client.PetData[Soot].masterid);
        Escape("petProtectObj");
        Tap("RoleInfoUI/CloseUI");
        Picture("guarding");
        CheckEqual(RoleTable.Instance.getRoleData(hero)!.mName, TextOf("PetUI/guard"));
        Tap("PetUI/CloseUI");
        Picture("home");

        OpenStage(Campaign.FirstNormal);
        Tap("DungeonInfoUI/StartDungeon");
        Tap("selPetBtn");
        Tap($"SetRoleReadyUI/petItem{Mistletoe}");
        Escape("petSelPanel");
        Picture("chosen");
        Tap("SetRoleReadyUI/StartFight");
        WaitForFight();
        // Its skill begins the fight cooling down.
        Wait(21);
        PressKey(Engine.Key.Digit4);
        Strip("skill");
        Check(Fight.m_PetPlayer?.RoleData.mID == hero);
        PlayFight();
        Tap("DungeonMapUI/CloseUI");

        // From the second slot it can't follow the team.
        OpenPets(Mistletoe);
        Tap("PersonGuard");
        Tap("slot2");
        Tap($"petIcon{Mistletoe}");
        WaitUntil(() => Client.formationPetId == 0);
        Escape("petProtectObj");
        Tap("RoleInfoUI/CloseUI");
        Tap("PetUI/CloseUI");
    }

    /// <summary>An instant fight takes the team's pet and costumes into its recording.</summary>
    [Leg]
    void Replayed()
    {
        var costume = ReadPlayer(player => player.Costumes.Keys.First());
        EditPlayer(player =>
        {
            player.WearCostume(costume / 100, costume);
            player.SetGuard(Mistletoe, costume / 100, 0);
            player.SetTeamPet(Mistletoe);
        });
        LogInAgain(restartServer: true);
        var record = ComputeMirrorFight(lifeFactor: 6, "Bo");
        Check(record.actorInfo.Exists(row => row.bid * 100 + row.fashionId == costume));
        var id = Simulation.Server.ReserveRecording(Account);
        Simulation.Server.ShareRecording(Account, id);
        Replay.Upload(id, record);
        Wait(0.5f);
        Replay.Watch(id);
        WaitForReplay();
        Picture("replay", after: 0.3f);
        CheckEqual((1, 1), (Replay.MinePetList.Count, Replay.EnemyPetList.Count));
        Tap("RecordVedioControlUI/PauseBtn");
        Tap("RecordVedioControlUI/ExitBtn");
        WaitForHome();
    }

    [Leg]
    void Reborn()
    {
        EditPlayer(player => player.Pets[Mistletoe].Step = 2);
        Tap("smallMenuBtn");
        Tap("4ReliveInMenu");
        Tap("ReliveTagUI/PetBtn");
        Tap("HeadObj");
        Picture("candidates");
        Tap($"PetItem{Mistletoe}");
        Picture("preview");
        BeRebornAsPreviewed(PetGrowth.RebirthPrice);
        CheckEqual((1, 0), (Client.PetData[Mistletoe].Level(), Client.PetData[Mistletoe].Step()));
        Tap("ReliveTagUI/CloseUI");
        Tap("smallBtnGroupPanel");
    }

    [Leg]
    void Trouble()
    {
        OpenPets(Soot);
        Wait(1);
        PetUI.Instance.PetLevelUpRequest(1);
        Check(Screen.Reachable("upBtn") == null, "a second press can't follow before the answer");
        LoseReplyTo(() => PetUI.Instance.PetLevelUpRequest(1));
        WaitUntil(() => TextOf("curLvLab") == $"Level {Veteran.PetLevel + 2}");

        // The answer comes when the window has closed.
        PetUI.Instance.PetStepUpRequest();
        PetUI.Instance.CloseAndBack();
        WaitUntil(() => Client.PetData[Soot].Step() == 1);
        WaitForHome();

        Veteran.Create(Simulation.Server, "bob", Password, name: "Bob");
        Simulation.Server.Edit("bob", player => (player.Pets, player.Level) = ([], PetGrowth.LevelOfSlot(1) - 1));
        LogInAgain(account: "bob");
        OpenPets();
        Check(Client.PetData.Count == 0 && TextOf("petNameLabel") != "Soot");
        Tap("PetUI/CloseUI");
        Client.SelRoleID = Client.FormationList[0];
        MainBtnUI.Instance.GoTo("RoleInfoUI");
        Tap("PetProtectBtn");
        Picture("locked-slot");
        Check(!Sees("PetPositionItem3") && Screen.Reachable("slot2") == null);
        Tap("slot1");
        Picture("no-pets");
        Tap("UnloadBtn");
        Escape("petProtectObj");
        Tap("RoleInfoUI/CloseUI");
    }
}
