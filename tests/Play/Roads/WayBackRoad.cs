using System.Numerics;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

/// <summary>A window that is left to find a material comes back as it was, also when the player has looked at another hero, jewel or pet meanwhile.</summary>
sealed class WayBackRoad : Road
{
    const int FewSouls = 3, Chosen = 0, Other = 2;

    readonly List<string> differences = [];

    [Leg]
    void Windows()
    {
        PrepareVeteran();
        ComesBack("RoleInfoUI", () => { OpenHero(Chosen); Tap("skillBtn"); }, "get_hero_");
        ComesBack("RoleAwakeUI", () => { OpenHero(Chosen); Tap("awakeBtn"); }, "awakenStone");
        ComesBack("EquipIntensifyUI", () => { OpenHero(Chosen); Tap("equipBase_2"); Tap("StepBtn"); }, "stepUpItem");
        ComesBack("FashionUI", () => { OpenHero(WithCostumes()); Tap("fashionBtn"); }, "fashionItem");
        ComesBack("FashionUI", OpenTailor, "strongProp");
        ComesBack("FashionMapUI", () => { OpenHero(WithCostumes()); Tap("fashionBtn"); Tap("suitMapBtn"); Tap("ArrowRightBtn"); }, "fashion1");
        ComesBack("JewelUI", () => { TapAtHome("4BagBtn"); OpenJewel(0, "refineBtn"); }, "refineProp");
        ComesBack("PetUI", () => { TapAtHome("PetBtn"); ChooseStrongestPet(); }, "propIcon");
        ComesBack("AidUI", () => { Tap("MainBtnUI/AidBtn"); Tap("previewBtn"); ScrollTo(RowsOf("nothaveHeroGrid")[^1]); }, "unGetRole");
        ComesBack("PlayerGuideInfoUI", () => { TapAtHome("5PicBtn"); TapFirst("PlayerGuideUI", name => IsMissing(name, "Role")); }, "getSoulBtn");

        OpenHero(Chosen);
        Tap("suitBtn");
        Detour("EquipIntensifyInfoUI", () => Tap("suitBtn"), () =>
        {
            Tap("EquipIntensifyInfoUI/equipBase_2");
            Tap("StepBtn");
            TapLast("EquipIntensifyUI", "stepUpItem");
            GoToPlaceWithShortcuts();
        });
        EscapeHome();
        Check(differences.Count == 0, string.Join('\n', differences));
    }

    /// <summary>A stage that is left for a hero, whose material leads to another stage.</summary>
    [Leg]
    void Stages()
    {
        const int Chapter = 6, Stage = 10703, OtherStage = 10103, Fortress = 3, OtherFortress = 1;
        const string PetFood = "ItemObj:8072", Dailies = "itemDropWay22/GoBtnObj";
        EditPlayer(static player =>
        {
            foreach (var detail in GrimholdDungeonTable.Instance.mData.Values.SkipLast(4)) player.EliteDungeons.TryAdd(detail.mDungeonID, 0b101);
            while (player.Level < 70) player.AddExperience(PlayerGrowth.ExperienceOf(player.Level));
        });
        LogInAgain();
        TapAtHome("6PVE");
        WaitFor("DungeonMapUI");
        Wait(2);
        DungeonMapUI.Instance.GoToChapter(Chapter);
        Wait(2);
        Tap($"Dungeon_{Stage}");
        Detour("DungeonInfoUI", () =>
        {
            Tap("equipBase_2");
            Tap("StepBtn");
            TapFirst("EquipIntensifyUI", static name => name.StartsWith("stepUpItem", StringComparison.Ordinal));
            GoToSource($"itemDropDungeon{OtherStage}");
            Tap($"Dungeon_{OtherStage}");
        });
        CheckEqual((Chapter, true), (DungeonMapUI.Instance.ChapterNum, Sees("SlideBtnUI")));
        EscapeHome();

        OpenChallengeHub("grimholdBtn");
        Tap($"dungeonInfo_{Fortress}");
        Detour("GrimholdDungeonUI", () =>
        {
            Tap("awakeBtn");
            Tap("awakenStone");
            GoToSource("itemDropWay30");
            Tap($"dungeonInfo_{OtherFortress}");
        });
        EscapeHome();

        OpenChallengeHub("trialBtn0");
        Detour("TryTrainUI", () =>
        {
            VisitDailies();
            Tap("trialBtn2");
        });
        EscapeHome();

        OpenChallengeHub("dailyBtn");
        Tap($"chanllenge{Enumerable.Range(1, 2).First(static id => DailyDungeons.IsOpenOn(id, UIManager.Instance.NowWeek()))}");
        Detour("DailyChallengeUI", VisitDailies);
        EscapeHome();
        Check(differences.Count == 0, string.Join('\n', differences));

        void VisitDailies()
        {
            Tap("RoleInfoUI/CloseUI");
            TapShortcut("3BagBtn");
            ScrollTo(PetFood);
            Tap(PetFood);
            ScrollTo(Dailies);
            Tap(Dailies);
            Tap("DailyChallengeUI/CloseUI");
        }
    }

    /// <summary>Lists stay scrolled while the player looks into another window by the shortcuts.</summary>
    [Leg]
    void Lists()
    {
        foreach (var button in (string[])["2ActivityBtn", "ActiveBtn", "SpecialActiveBtn", "4_StoreObj", "1InfoBtn", "4BagBtn"])
        {
            TapAtHome(button);
            WaitFor("SlideBtnUI");
            Wait(1.5f);
            var window = SlideBtnUI.Instance.SourcUIOBJ!;
            var lists = window.Owner.AllBelow<UIDraggablePanel>().Where(static list => list.shouldMoveVertically).ToList();
            foreach (var list in lists)
            {
                list.MoveBy(new(0, 150, 0));
                list.PullBack();
            }
            var places = lists.ConvertAll(static list => list.Owner.Position);
            var (shortcut, visited) = window is PackUI ? ("1InfoBtn", "RoleListUI") : ("3BagBtn", "PackUI");
            TapShortcut(shortcut);
            Tap(visited + "/CloseUI");
            WaitFor(window.Name);
            Wait(1.5f);
            foreach (var (list, place) in lists.Zip(places))
                if (Vector3.Distance(place, list.Owner.Position) > 10) differences.Add($"{window.Name}/{list.Owner.Name}: {place} -> {list.Owner.Position}");
            EscapeHome();
        }
        Check(differences.Count == 0, string.Join('\n', differences));
    }

    /// <param name="away">Leads on from another hero's page.</param>
    /// <param name="toShortcuts">Leads to a place with the shortcut bar, if the window has none.</param>
    void Detour(string window, Action away, Action? toShortcuts = null)
    {
        WaitFor(window);
        Wait(1.5f);
        var (before, depth) = (TextsOf(window), UIManager.Instance.RecordUIList.Count);
        toShortcuts?.Invoke();
        TapShortcut("1InfoBtn");
        ChooseHero(Other);
        away();
        WaitFor(window);
        while (UIManager.Instance.RecordUIList.Count > depth)
        {
            Wait(1.5f);
            PressKey(Key.Escape);
        }
        Wait(2);
        Compare(window, before);
    }

    void GoToSource(string row)
    {
        WaitFor("GetStarSPUI");
        Wait(0.5f);
        ScrollTo($"{row}/GoBtnObj");
        Tap($"{row}/GoBtnObj");
        Wait(2);
    }

    /// <summary>In a guild, or its shop can't be entered; with too few souls to call the missing heroes, gear that tells heroes apart, and a pet's charm.</summary>
    void PrepareVeteran()
    {
        Simulation.Server.JoinGuild(Account);
        EditPlayer(static player =>
        {
            foreach (var role in RoleTable.Instance.mData.Values.Where(role => !player.Heroes.ContainsKey(role.mID) && player.Items.ContainsKey(role.mSPID)))
                player.Items[role.mSPID] = FewSouls;
            foreach (var (place, hero) in player.Heroes.Values.Index()) hero.Gear[2].Level = place;
            // The list begins with the strongest.
            var pet = player.Pets.Keys.Min();
            player.Items[ItemInfoTable.Instance.mData.First(row => row.Value.mItemType == ItemType.Item_Pet && row.Value.mItemTypeData == pet).Key] = 1;
        });
        LogInAgain();
    }

    /// <param name="open">Leads from home to the window, with something chosen in it.</param>
    /// <param name="material">The beginning of the name of a button that shows where to find something.</param>
    void ComesBack(string window, Action open, string material)
    {
        open();
        WaitFor(window);
        Wait(1.5f);
        var before = TextsOf(window);
        // The last, since the wardrobe begins with what the hero has.
        TapLast(window, material);
        GoToPlaceWithShortcuts();
        var place = Screen.OpenWindows.First(static name => name is "ShopUI" or "DiamondDungeonUI" or "GrimholdUI");
        LookAtOthers();
        Tap(place + "/CloseUI");
        Wait(1.5f);
        // The costumes' windows come back without the list of sources.
        if (Sees("GetStarSPUI")) Tap("GetStarSPUI/CloseUI");
        Wait(1.5f);
        Compare(window, before);
        EscapeHome();
    }

    void Compare(string window, List<string> before)
    {
        var now = Sees(window) ? TextsOf(window) : [$"({string.Join(", ", Screen.OpenWindows)})"];
        if (!before.SequenceEqual(now))
            differences.Add($"{window}: {string.Join(" | ", before.Except(now).Take(4))} -> {string.Join(" | ", now.Except(before).Take(4))}");
    }

    void GoToPlaceWithShortcuts()
    {
        WaitFor("GetStarSPUI");
        Wait(0.5f);
        foreach (var button in Screen.Shown("GetStarSPUI/GoBtnObj").ToList())
        {
            if (Screen.Reachable(button) is not { } at) continue;
            Tap(at);
            Wait(1.5f);
            if (!Sees("GetStarSPUI")) break;
        }
        WaitFor("SlideBtnUI");
    }

    void LookAtOthers()
    {
        TapShortcut("1InfoBtn");
        ChooseHero(Other);
        Tap("awakeBtn");
        Tap("RoleAwakeUI/CloseUI");
        Tap("equipBase_0");
        Tap("EquipIntensifyUI/CloseBtn");
        Tap("RoleInfoUI/CloseUI");
        WaitFor("RoleListUI");
        Wait(0.8f);
        var missing = $"No_Role{RoleListUI.Instance.spList3[^1].bid}";
        ScrollTo(missing);
        Tap(missing);
        Tap("PlayerGuideInfoUI/CloseUI");
        Tap("RoleListUI/CloseUI");
        Wait(0.8f);
        TapShortcut("3BagBtn");
        OpenJewel(1, "strongBtn");
        Tap("JewelUI/CloseBtn");
        Wait(0.8f);
        Tap("PackUI/Page6");
        Wait(0.8f);
        TapFirst("PackUI", static name => name.StartsWith("ItemObj:", StringComparison.Ordinal)
            && ItemInfoTable.Instance.getItemData(int.Parse(name["ItemObj:".Length..]))?.mItemType == ItemType.Item_Pet);
        Tap("UseBtn");
        Tap("PetUI/CloseUI");
        Tap("PackUI/CloseUI");
        Wait(0.8f);
    }

    void TapShortcut(string button)
    {
        Tap("SlideBtnUI/SwitchRightBtn");
        Wait(0.7f);
        Tap("SlideBtnUI/" + button);
        Wait(0.8f);
    }

    void OpenHero(int place)
    {
        TapAtHome("1InfoBtn");
        ChooseHero(place);
    }

    void ChooseHero(int place)
    {
        WaitFor("RoleListUI");
        Wait(0.8f);
        var hero = $"Role_{Client.SortHeroList(0)[place].hid}";
        ScrollTo(hero);
        Tap(hero);
        WaitFor("RoleInfoUI");
        Wait(0.8f);
    }

    void ChooseStrongestPet()
    {
        WaitFor("PetUI");
        Wait(0.8f);
        var pet = Names("PetUI").First(static name => name.StartsWith("petItem", StringComparison.Ordinal) && Client.PetData.ContainsKey(int.Parse(name["petItem".Length..])));
        ScrollTo(pet);
        Tap(pet);
    }

    void OpenJewel(int place, string way)
    {
        Tap("PackUI/Page3");
        Wait(0.8f);
        var jewels = Names("PackUI").Where(static name => name.StartsWith("JewelObj", StringComparison.Ordinal)).ToList();
        Tap(jewels[place]);
        Tap(way);
        WaitFor("JewelUI");
        Wait(0.8f);
    }

    /// <summary>To the costume that the player has, while its hero wears their own clothes.</summary>
    void OpenTailor()
    {
        var costume = Client.TcpMessage.fashionDic.Keys.First();
        OpenHero(Client.SortHeroList(0).FindIndex(hero => hero.hid == FashionTable.Instance.GetFashionById(costume)!.heroId));
        Tap("fashionBtn");
        Tap($"fashionItem{costume}");
        Tap("strongTagBtn");
    }

    static int WithCostumes() =>
        Client.SortHeroList(0).FindIndex(static hero => FashionTable.Instance.GetFashionListByHeroId(hero.hid)?.Any(static costume => costume.mIsOpen) == true);

    static bool IsMissing(string name, string prefix) =>
        name.StartsWith(prefix, StringComparison.Ordinal) && int.TryParse(name[prefix.Length..], out var id) && !Client.HeroData.ContainsKey(id);

    void TapFirst(string window, Func<string, bool> isMeant)
    {
        WaitFor(window);
        Wait(0.8f);
        Tap($"{window}/{Names(window).First(isMeant)}");
    }

    void TapLast(string window, string prefix)
    {
        WaitFor(window);
        Wait(0.8f);
        Tap($"{window}/{Names(window).Last(name => name.StartsWith(prefix, StringComparison.Ordinal))}");
    }

    static IEnumerable<string> Names(string window) => Find(window).AllBelow<BoxCollider>().Select(static box => box.Owner.Name);

    static List<string> TextsOf(string window) =>
        [.. Find(window).AllBelow<UILabel>().Where(static label => label is { Enabled: true, text: not "" }).Select(static label => label.text.ReplaceLineEndings(" "))];
}
