using Veloria.Client;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Play;

// A hero's gear through every kind of growth.
sealed partial class BagRoad
{
    const int Wren = 101;

    GearPiece Weapon => ReadPlayer(player => player.Heroes[Wren].Gear[0]);

    int Attack => ReadPlayer(player => HeroAttributes.Of(player.HeroRecord(Wren)!, player.Roster())[(int)RoleATTR.ATTR_ATTACK]);

    void OpenWren()
    {
        TapAtHome("1InfoBtn");
        WaitFor("RoleListUI");
        ScrollTo($"Role_{Wren}");
        Tap($"Role_{Wren}");
        WaitFor("RoleInfoUI");
    }

    void LeaveWren()
    {
        Tap("RoleInfoUI/CloseUI");
        Tap("RoleListUI/CloseUI");
    }

    /// <summary>Presses a button of the gear window, and waits until the server has done it and the result text is over.</summary>
    void Grow(string button, Func<int> measure)
    {
        var before = measure();
        Tap($"EquipIntensifyUI/{button}");
        WaitUntil(() => measure() > before);
        Wait(1.5f);
    }

    [Leg]
    void Gear()
    {
        EditPlayer(player =>
        {
            foreach (var piece in player.Heroes[Wren].Gear.Skip(1)) (piece.Level, piece.Step, piece.Refinement) = (40, 1, 5);
        });
        OpenWren();
        Tap("RoleInfoUI/equipBase_0");
        Picture("strengthen");
        var (gold, attack) = (Purse(mMoneyType.MONEY_GOLD), Attack);
        var price = TextOf("intensifyNeedMoney");
        Tap("Intensify1Btn");
        WaitUntil(() => Reads("Set bonus: strengthened to 40"));
        Strip("set-reached", 4, 0.25f);
        Check(price.EndsWith($"{gold - Purse(mMoneyType.MONEY_GOLD)}", StringComparison.Ordinal) && Attack > attack);
        Grow("Intensify5Btn", () => Weapon.Level);
        var level = Weapon.Level;
        TapQuickly("Intensify1Btn");
        Check(Weapon.Level >= level + 3); // a lucky blow gives two

        Tap("RefineBtn");
        Picture("refine");
        var stones = Held(GearGrowth.Whetstones[0]);
        Hold("refineItem_0", 3);
        Wait(0.5f);
        Check(Held(GearGrowth.Whetstones[0]) < stones - 2);
        Tap("refineupBtn");
        Strip("refined", 4, 0.3f);
        while (Weapon.Refinement < 5) Grow("refineupBtn", () => Weapon.Refinement);

        Tap("UpStarBtn");
        WaitUntil(() => Reads("Stars need a piece on the red step."));
        Tap("StepBtn");
        Grow("StepUPBtn", () => Weapon.Step);
        Picture("step");
        Tap($"stepUpItem{Ingot}");
        Tap("GetStarSPUI/CloseUI");
        while (Weapon.Step < GearGrowth.MaxStep) Grow("StepUPBtn", () => Weapon.Step);
        Wait(2);
        Tap("StepUPBtn");
        WaitUntil(() => Reads("This piece stands on the highest step."));
        Picture("top-step");
        Tap("ArtifactsBtn");
        Picture("relic");
        Tap("ArtifactsCloseBtn");

        Tap("UpStarBtn");
        Tap("radioButton1");
        TapShortOfDiamonds("upstarBtn");
        Tap("radioButton2");
        while (Weapon.Stars == 0)
        {
            Wait(1.5f);
            Tap("upstarBtn");
            Wait(0.3f);
        }
        Strip("new-star", 6, 0.3f);
        Picture("stars");
        Tap("SuitBtn");
        Picture("sets");
        Tap("EquipIntensifyInfoUI/CloseBtn");
        Tap("EquipIntensifyUI/ArrowLeftBtn");
        Check(Sees("Intensify1Btn") && Reads("Wren's Boots"));
        var lastLevel = GearGrowth.MaxLevel(TcpMessageManage.Instance.mMaxTeamLevel);
        EditPlayer(player =>
        {
            var weapon = player.Heroes[Wren].Gear[0];
            (weapon.Level, weapon.Refinement, weapon.Stars) = (lastLevel, 30, GearMath.MaxStars);
        });
        Tap("EquipIntensifyUI/ArrowRightBtn");
        Picture("last-level");
        Check(!Sees("intensifyNeedMoney"));
        Tap("RefineBtn");
        Picture("last-refinement");
        Tap("UpStarBtn");
        Picture("all-stars");
        Check(!Sees("costGrid"));
        Tap("EquipIntensifyUI/CloseBtn");
        Wait(3.5f);
        LeaveWren();
    }

    [Leg]
    void Suits()
    {
        OpenWren();
        Tap("RoleInfoUI/suitBtn");
        Tap("suitBtn3");
        Picture("jewels");
        Tap("suitBtn1");
        Tap("EquipIntensifyInfoUI/equipBase_2");
        WaitFor("StepUPBtn");
        Check(Reads("Wren's Helm"));
        Tap("EquipIntensifyUI/CloseBtn");
        Tap("EquipIntensifyInfoUI/CloseBtn");
        LeaveWren();
    }

    // No button leads to these two, and the game has no loose equipment: other items stand in.
    [Leg]
    void LooseEquipment()
    {
        Open("LevelRoleItemUI");
        LevelRoleItemUI.Instance.SetPageInfo([8111, 8122, 8133, 8144, 8115], Wren);
        Wait(1);
        Picture("celebration");
        WaitUntil(() => LevelRoleItemUI.Opened == null);

        Client.HeroData[Wren].equips.Add(new() { bid = 8113 });
        Open("StrongUI");
        Tap("HeadObj");
        ScrollTo($"HeroInfo:{Wren}");
        Picture("heroes");
        Tap($"HeroInfo:{Wren}");
        Tap("EquipIcon:1");
        Tap("ItemObj:8201");
        Tap("ItemObj:8201");
        Tap("ItemObj:8201/CutNumBtn");
        Picture("feeding");
        CheckEqual($"1/{Held(8201)}", TextOf("ItemObj:8201/ItemNumLab"));
        Tap("StrongBtn");
        Tap("MessageBoxUI/OKBtn");
        WaitUntil(() => Reads("Gear is strengthened on its hero."));
        Tap("StrongUI/CloseUI");
    }
}
