using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Play;

// The team, and all that makes it stronger.
partial class EveningRoad
{
    IEnumerable<Errand> Growing() =>
    [
        new("team", null, 0, static me => Reinforcement(me) != null, FormTeam),
        ForEachHero("potions", null, 20, static (me, hero) => PotionFor(me, hero) >= 0, Drink),
        ForEachHero("hero steps", OpenUILevel.ROLE_STEPUP, 10, CanStepUp, StepUp),
        ForEachHero("gear", null, 15, static (me, hero) => Slots.Any(slot => CanGrow(me, hero, slot)), GrowGear),
        ForEachHero("training", OpenUILevel.ROLE_PROCTICE, 30, CanTrain, Train),
        ForEachHero("awakening", OpenUILevel.AWAKE, 30, CanAwaken, Awaken),
        ForEachHero("fostering", OpenUILevel.ROLE_FOSTER, 40, CanFoster, Foster),
        ForEachHero("wearing jewels", OpenUILevel.JEWEL, 15, static (me, hero) => FreeJewelSlots(me, hero).Any(), WearJewels),
        ForEachHero("feeding jewels", OpenUILevel.JEWEL, 30, CanFeedJewel, FeedJewel),
        ForEachHero("costumes", OpenUILevel.FASHION, 10, static (me, hero) => CostumeToSew(me, hero) != null, SewCostume),
        new("pets", OpenUILevel.PET, 20, static me => Callable(me) != null || me.Pets.Keys.Any(pet => CanFeed(me, pet)), TendPets),
        new("aid", OpenUILevel.AID, 30, static me => FreeAidPlaces(me) > 0 && Reserves(me).Any(), CallAid),
    ];

    static IEnumerable<int> Slots => Enumerable.Range(0, 4);

    Errand ForEachHero(string name, OpenUILevel? gate, double pause, Func<Player, int, bool> needs, Action<int> grow) =>
        new(name, gate, pause, me => me.Team.Exists(hero => needs(me, hero)), () => ForHeroes(needs, grow));

    /// <summary>The weakest first.</summary>
    void ForHeroes(Func<Player, int, bool> needs, Action<int> grow)
    {
        foreach (var hero in Me.Team.OrderBy(hero => Me.Heroes[hero].Gear.Sum(static piece => piece.Level)).ToList())
        {
            if (!needs(Me, hero)) continue;
            OpenHero(hero);
            grow(hero);
            Settle();
        }
    }

    void OpenHero(int hero)
    {
        GoHome();
        // The small menu, open after a visit to one of its windows, may cover a hero.
        if (Sees("SmallBtnBG")) PressKey(Key.Escape);
        Tap($"MainUI/Hero{Client.FormationList.IndexOf(hero)}");
        Look();
        CheckEqual(hero, RoleInfoUI.Instance.HeroID);
    }

    static RoleData Role(int hero) => RoleTable.Instance.getRoleData(hero)!;

    /// <summary>Somebody for a free place, or a better hero for the place of one of the same row, while little has been spent on that
    /// one.</summary>
    static (int Joins, int Leaves)? Reinforcement(Player me)
    {
        const int LastChange = 30;
        var bench = Reserves(me).OrderByDescending(static hero => Role(hero).mGrow).ToList();
        if (me.Team.Count < Client.OpenTeamSlots) return bench is [var best, ..] ? (best, 0) : null;
        return (from joins in bench
                from leaves in me.Team
                where me.Level < LastChange && Role(joins).mHeroType == Role(leaves).mHeroType && Role(joins).mGrow > Role(leaves).mGrow * 1.15
                select ((int, int)?)(joins, leaves)).FirstOrDefault();
    }

    static IEnumerable<int> Reserves(Player me) =>
        me.Heroes.Keys.Except(me.Team).Except(me.AidTeam.Select(static code => AidEntry.Decode(code).Hero));

    void FormTeam()
    {
        var (joins, leaves) = Reinforcement(Me)!.Value;
        GoHome();
        TapAtHome("2Team");
        if (leaves != 0) Tap($"DungeonReadyUI/Sel{Client.FormationList.IndexOf(leaves)}");
        ScrollAndTap($"DungeonReadyUI/Role{joins}");
        Tap("DungeonReadyUI/StartFight");
        Look();
    }

    /// <summary>The largest kind that the hero has room for; -1 for none.</summary>
    static int PotionFor(Player me, int id)
    {
        var hero = me.Heroes[id];
        var room = Enumerable.Range(hero.Level, Math.Max(0, me.Level - hero.Level))
            .Sum(level => HeroGrowth.ExperienceOf(id, level)) - hero.Experience;
        return Array.FindLastIndex(HeroGrowth.Potions, potion => me.Owns(potion) > 0 && HeroGrowth.PotionExperience(potion) <= room);
    }

    void Drink(int hero)
    {
        const int MostKinds = 4;
        Tap("upgradeBtn");
        for (var round = 0; round < MostKinds && PotionFor(Me, hero) is >= 0 and var kind; round++)
        {
            Look();
            Hold($"ExpItem{kind}/addButton", 2);
            Tap("useSalveBtn");
            Look();
        }
        Tap("UseExpCloseBtn");
    }

    static bool CanStepUp(Player me, int hero) => HeroGrowth.ObstacleToStep(me.HeroRecord(hero)!, me.Holds) == StepObstacle.None;

    void StepUp(int hero)
    {
        Tap("stepUpBtn");
        Tap("stepUpOkBtn");
        Tap("LevelRoleUI/CloseUIBtn");
    }

    static bool CanGrow(Player me, int hero, int slot) =>
        CanStrengthen(me, hero, slot) || CanStepUp(me, hero, slot) || CanRefine(me, hero, slot);

    // Gold is shared out: no piece gets far ahead of the team's weakest, and some is kept for steps and pets.
    static bool CanStrengthen(Player me, int hero, int slot)
    {
        const int Tries = 5, Lead = 10;
        var (level, least) = (me.Heroes[hero].Gear[slot].Level, me.Team.Min(other => me.Heroes[other].Gear.Min(static piece => piece.Level)));
        return level + Tries <= GearGrowth.MaxLevel(me.Level) && level < least + Lead
            && me.Holds(Currencies.Gold) >= 2 * Tries * GearGrowth.PriceOfLevel(hero, level);
    }

    static bool CanStepUp(Player me, int hero, int slot) => me.IsOpen(OpenUILevel.EQUIP_STEPUP)
        && me.Heroes[hero].Gear[slot].Step is var step && step < GearGrowth.MaxStep
            && GearGrowth.CanStepUp(GearMath.Piece(hero, slot)!, step, me.Holds);

    static bool CanRefine(Player me, int hero, int slot)
    {
        var piece = me.Heroes[hero].Gear[slot];
        return me.IsOpen(OpenUILevel.EQUIP_REFINE)
            && piece.Refinement == me.Team.Min(other => me.Heroes[other].Gear.Min(static piece => piece.Refinement))
            && GearGrowth.Whetstones.Sum(stone => me.Owns(stone) * GearGrowth.WhetstoneExperience(stone))
            >= GearGrowth.RefineExperienceOf(piece.Refinement) - piece.RefineExperience;
    }

    /// <summary>What it takes to strengthen all that the team wears as far as the player's level allows; a lucky blow may save some.</summary>
    static long PriceOfFullGear(Player me) => (
        from hero in me.Team
        from piece in me.Heroes[hero].Gear
        from level in Enumerable.Range(piece.Level, Math.Max(0, GearGrowth.MaxLevel(me.Level) - piece.Level))
        select (long)GearGrowth.PriceOfLevel(hero, level)).Sum();

    void GrowGear(int hero)
    {
        foreach (var slot in Slots.Where(slot => CanGrow(Me, hero, slot)))
        {
            Tap($"RoleInfoUI/equipBase_{slot}");
            OnPage("IntensifyBtn", "Intensify5Btn", me => CanStrengthen(me, hero, slot));
            OnPage("StepBtn", "StepUPBtn", me => CanStepUp(me, hero, slot));
            OnPage("RefineBtn", "refineupBtn", me => CanRefine(me, hero, slot));
            Tap("EquipIntensifyUI/CloseBtn");
        }

        void OnPage(string tab, string button, Func<Player, bool> isOfUse)
        {
            if (isOfUse(Me) && !Sees($"EquipIntensifyUI/{button}")) Tap($"EquipIntensifyUI/{tab}");
            TapWhile($"EquipIntensifyUI/{button}", isOfUse);
        }
    }

    /// <summary>Training that is left half done is lost, so the scrolls must last for a whole level.</summary>
    static bool CanTrain(Player me, int hero) =>
        me.Heroes[hero].Training is var level && level == me.Team.Min(other => me.Heroes[other].Training)
        && RolePracticeTable.Instance.GetRolePractice(level) is { } row
        && (me.Owns(HeroGrowth.TrainingItem) - row.mNeedMaterial) * HeroGrowth.ExperienceOfTrainingItem >= row.mMaxExp;

    void Train(int hero)
    {
        var level = Me.Heroes[hero].Training;
        Tap("practiceBtn");
        TapWhile("practiceRoleBtn", me => me.Heroes[hero].Training == level);
    }

    static bool CanAwaken(Player me, int hero) => Awakening.Obstacle(me.HeroRecord(hero)!, me.Holds) == AwakeningObstacle.None;

    void Awaken(int hero)
    {
        Tap("RoleInfoUI/awakeBtn");
        Tap("awakeBtn");
        Wait(Reading);
    }

    static bool CanFoster(Player me, int hero) => me.Owns(Fostering.Item) >= Fostering.Modes[0].Material
        && me.Heroes[hero].Foster.Sum() == me.Team.Min(other => me.Heroes[other].Foster.Sum());

    void Foster(int hero)
    {
        Tap("fosterBtn");
        while (Me.Owns(Fostering.Item) >= Fostering.Modes[0].Material && Me.Heroes[hero].Foster.Exists(level => level < Fostering.MaxLevel(Me.Level)))
        {
            Tap("reqFosterBtn");
            Look();
            if (Me.Heroes[hero].FosterRoll.Sum() > 0) Tap("saveBtn");
        }
    }

    static IEnumerable<int> FreeJewelSlots(Player me, int hero) =>
        from slot in Enumerable.Range(0, JewelMath.Slots)
        where me.Heroes[hero].Jewels[slot] == 0
        where me.Jewels.Keys.Select(me.OwnedJewel).Any(jewel => jewel.IsFree() && jewel.Row()!.mType == (JewelType)slot)
        select slot;

    void WearJewels(int hero)
    {
        foreach (var slot in FreeJewelSlots(Me, hero).ToList())
        {
            Tap(slot == 0 ? "leftJewel" : "rightJewel");
            Tap("selectJewelItem0");
            Tap("JewelSelectUI/okBtn");
        }
    }

    /// <summary>Once the team has its jewels, the plain ones that are left over go into the leader's.</summary>
    static bool CanFeedJewel(Player me, int hero) => hero == me.Team[0] && me.Team.TrueForAll(other => !FreeJewelSlots(me, other).Any())
        && me.Heroes[hero].Jewels[0] != 0 && me.Jewels.Keys.Select(me.OwnedJewel).Any(static jewel => jewel.IsSpare()
            && jewel.Row()!.mQuailty < JewelChips.Purple);

    void FeedJewel(int hero)
    {
        Tap("leftJewel");
        Tap("autoAddBtn");
        Tap("JewelUI/Intensify1Btn");
    }

    static FashionInfo? CostumeToSew(Player me, int hero) => FashionTable.Instance.mData.Values.FirstOrDefault(row =>
        row.heroId == hero && !me.Costumes.ContainsKey(row.mId) && me.Owns(row.mPatchId) >= Composing.PiecesOfCostume(row.mId));

    void SewCostume(int hero)
    {
        var cell = $"fashionItem{CostumeToSew(Me, hero)!.mId}";
        Tap("RoleInfoUI/fashionBtn");
        Tap(cell);
        Tap("GetStarSPUI/comBtn");
        Tap("GetRoleUI/CloseUIBtn");
        Tap(cell);
        Tap("FashionUI/saveBtn");
    }

    static PetInfo? Callable(Player me) =>
        PetTable.Instance.OpenList.FirstOrDefault(pet => !me.Pets.ContainsKey(pet.mId) && me.Owns(pet.mKeyId) > 0);

    static bool CanFeed(Player me, int pet) =>
        PetGrowth.LevelObstacle(PetTable.Instance.GetPetInfoById(pet)!, me.Pets[pet].Level, me.Level, me.Holds) == PetObstacle.None;

    void TendPets()
    {
        GoHome();
        TapAtHome("PetBtn");
        while (Callable(Me) is { } pet)
        {
            ScrollAndTap($"PetUI/petItem{pet.mId}");
            Tap("getPetBtn");
            Tap("GetPetUI/CloseUIBtn");
        }
        foreach (var pet in Me.Pets.Keys.Where(pet => CanFeed(Me, pet)))
        {
            ScrollAndTap($"PetUI/petItem{pet}");
            TapWhile("up5Btn", me => CanFeed(me, pet));
        }
        // A pet whose hero has left the team goes to one who is in it.
        foreach (var (pet, hero) in Me.Pets.Keys.Where(pet => !Me.Team.Contains(Me.Pets[pet].Master))
            .Zip(Me.Team.Except(Me.Pets.Values.Select(static pet => pet.Master))).ToList())
        {
            OpenHero(hero);
            Tap("PetProtectBtn");
            Tap("slot1");
            Tap($"petIcon{pet}");
        }
        if (Me.FollowingPet() != 0) return;
        GoHome();
        TapAtHome("2Team");
        Tap("DungeonReadyUI/Page4");
        Tap($"DungeonReadyUI/petItem{Me.Pets.First(pet => Me.Team.Contains(pet.Value.Master)).Key}");
        Tap("DungeonReadyUI/StartFight");
        Look();
    }

    static int FreeAidPlaces(Player me) => AIdPosLevelTable.Instance.GetAidHeroPosByLevel(me.Level) - me.AidTeam.Count;

    void CallAid()
    {
        GoHome();
        TapAtHome("AidBtn");
        Tap("AidUI/changeBtn");
        foreach (var hero in Reserves(Me).Take(FreeAidPlaces(Me)).ToList()) ScrollAndTap($"selAidRole{hero}");
        Tap("AidUI/OKBtn");
        Look();
    }
}
