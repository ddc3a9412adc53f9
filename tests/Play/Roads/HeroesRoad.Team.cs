using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Play;

// The hero list, the team, its aid and the pre-battle window.
sealed partial class HeroesRoad : Road
{
    /// <summary>From the home screen to the hero list.</summary>
    void OpenHeroList()
    {
        TapAtHome("1InfoBtn");
        WaitFor("RoleListUI");
    }

    void OpenPreBattle()
    {
        (Client.mReadyType, Client.SelDungeonID) = (ReadyType.Ready_PVE, Campaign.FirstNormal);
        MainBtnUI.Instance.GoTo(UIName.SET_ROLE_READY_UI);
    }

    void FightAndGoHome()
    {
        PlayFight();
        Tap("DungeonMapUI/CloseUI");
    }

    List<int> Benched() => [.. Client.SiftHeroListByUnformtion().Select(hero => hero.hid)];

    [Leg(Start.Newcomer)]
    void List()
    {
        OpenHeroList();
        Picture("all");
        CheckEqual(Client.HeroData.Count, RowsOf("UnRoleGrid2").Length);
        foreach (var type in (int[])[1, 2, 3])
        {
            Tap($"RoleListUI/Page{type}");
            Picture($"row-{type}");
            CheckEqual(Client.SortHeroList(type).Count, RoleListUI.Instance.UnRoleGrid2.Count);
        }
        Tap("RoleListUI/CloseUI");
    }

    [Leg]
    void Summon()
    {
        var missing = ReadPlayer(player => player.MissingHeroes().ToList());
        var role = missing[0];
        var needed = Client.mSPlist.Find(souls => souls.bid == role.mID)!.MaxNum;
        EditPlayer(player =>
        {
            foreach (var (index, other) in missing.Index()) player.Items[other.mSPID] = index < 2 ? needed + 40 : index % 20;
        });
        OpenHeroList();
        Picture("ready");
        Tap($"Can_Role{role.mID}");
        Picture("question");
        TapQuickly("MessageBoxUI/OKBtn");
        WaitFor("GetRoleUI");
        CheckEqual(role.mName, TextOf("GetRoleUI/NameLab"));
        Tap("CloseUIBtn");
        WaitUntil(() => Sees($"Role_{role.mID}") || RowsOf("UnRoleGrid2").Contains($"Role_{role.mID}"));
        CheckEqual(40, ReadPlayer(player => player.Owns(role.mSPID)));
        ScrollTo($"Role_{role.mID}");
        Picture("joined");
        Tap("RoleListUI/CloseUI");
    }

    [Leg]
    void Team()
    {
        var (before, newcomer) = (Client.FormationList.ToList(), Benched()[0]);
        Tap("MainBtnUI/SwitchRightBtn");
        Tap("MainBtnUI/2Team");
        Picture("team");
        Tap($"DungeonReadyUI/Role{newcomer}");
        Picture("full");
        Tap("DungeonReadyUI/Sel0");
        Strip("leaves");
        Tap($"DungeonReadyUI/Role{newcomer}");
        Strip("joins");
        Tap("DungeonReadyUI/Page3");
        Picture("back-row");
        PressKey(Key.Enter);
        WaitForHome();
        var team = Client.GetSortList([.. before.Skip(1), newcomer]);
        Check(team.SequenceEqual(Client.FormationList) && team.SequenceEqual(ReadPlayer(player => player.Team.ToList())));
        CheckEqual(ReadPlayer(player => player.Power()), Client.teamPower);
        Picture("home");
    }

    [Leg]
    void Aid()
    {
        var (power, helpers) = (Client.teamPower, Benched().Order().Take(4).ToList());
        Tap("MainBtnUI/AidBtn");
        Picture("empty");
        Tap("AidUI/hero0");
        foreach (var hero in helpers)
        {
            ScrollTo($"selAidRole{hero}");
            Tap($"selAidRole{hero}");
            WaitUntil(() => AidUI.Instance.flyEnd);
        }
        Picture("chosen");
        PressKey(Key.Enter);
        WaitFor("heroInfoObj");
        Picture("ring");
        Check(Client.teamPower > power);
        Drag("AidUI/hero0", new System.Numerics.Vector2(-120, 0));
        Strip("turns");
        WaitUntil(() => !AidUI.Instance.bRotation);
        Tap("AidUI/hero1");
        Tap("RoleInfoUI/CloseUI");
        CheckEqual(1, AidUI.Instance.heroPos);
        Tap("previewBtn");
        Picture("preview");
        ScrollTo(RowsOf("nothaveHeroGrid")[0]);
        Picture("preview-missing");
        Tap("closePreview");
        Tap("AidUI/CloseUI");
        LogInAgain(restartServer: true);
        Check(helpers.SequenceEqual(Client.AidFormationList.Select(code => AidEntry.Decode(code).Hero)));
    }

    [Leg]
    void Ready()
    {
        OpenPreBattle();
        Picture("four");
        Tap("SetRoleReadyUI/Sel3");
        Picture("lead");
        Tap("SetRoleReadyUI/Edit");
        Tap("DungeonReadyUI/Sel3");
        Tap("DungeonReadyUI/StartFight");
        WaitFor("SetRoleReadyUI");
        Picture("three");
        CheckEqual(0, Client.GameSetting.SelHero);
        CheckEqual(ReadPlayer(player => player.Power()).ToString(), TextOf("SetRoleReadyUI/ForceLab"));
        ShowPets();
        Tap("SetRoleReadyUI/CloseUI");
    }

    [Leg]
    void AidInFight()
    {
        var hero = Client.FormationList[0];
        var row = RoleTable.Instance.getRoleData(hero)!.mHeroType;
        var helper = Benched().Select(AidHeroTable.Instance.GetAidHeroById).First(aid => aid!.mHeroType == row && aid.mAttrType > 100)!;
        var attribute = helper.mAttrType - (int)RoleATTR.ATTR_LIFE_PERCENT;
        var before = ReadPlayer(player => HeroAttributes.Of(player.HeroRecord(hero)!, player.Roster()))[attribute];
        EditPlayer(player => player.SetAidTeam([new AidEntry(helper.mId, 0).Code]));
        OpenPreBattle();
        Tap("SetRoleReadyUI/Sel1");
        Tap("SetRoleReadyUI/StartFight");
        WaitForFight();
        Picture("fight");
        CheckEqual(Client.FormationList[1], Client.mControlID);
        Check(Fight.FightHeroData[hero].attrs[attribute] > before);
        FightAndGoHome();
    }

    [Leg]
    void LostSaves()
    {
        var helper = Benched()[0];
        Tap("MainBtnUI/AidBtn");
        Tap("AidUI/hero0");
        ScrollTo($"selAidRole{helper}");
        Tap($"selAidRole{helper}");
        LoseReplyTo(AidUI.Instance.AidChangeTeamRequest);
        Check(Client.IsInAidFormation(helper));
        Tap("AidUI/CloseUI");

        TapAtHome("2Team");
        Tap("DungeonReadyUI/Sel0");
        LoseReplyTo(DungeonReadyUI.Instance.PressStart);
        Check(Client.FormationList.Count == 3 && Client.FormationList.SequenceEqual(ReadPlayer(player => player.Team.ToList())));
    }

    void ShowPets()
    {
        EditPlayer(player =>
        {
            foreach (var (hero, pet) in player.Team.Zip(player.Pets.Keys)) player.SetGuard(pet, hero, 0);
        });
        Tap("selPetBtn");
        Picture("pets");
        Tap(new System.Numerics.Vector2(-450, 0));
        Tap("SetRoleReadyUI/Edit");
        Tap("DungeonReadyUI/Page4");
        Tap(RowsOf("DungeonReadyUI/petGrid")[1]);
        Picture("pet-tab");
        Tap("DungeonReadyUI/CloseUI");
    }

    [Leg(Start.Newcomer)]
    void SealedSlot()
    {
        MainBtnUI.Instance.GoTo(UIName.SET_ROLE_READY_UI);
        Picture("ready");
        Check(Sees("SetRoleReadyUI/Seal"));
        Tap("SetRoleReadyUI/Edit");
        Picture("team");
        Check(Sees("DungeonReadyUI/Seal"));
        Tap("DungeonReadyUI/CloseUI");
        Tap("SetRoleReadyUI/CloseUI");
    }
}
