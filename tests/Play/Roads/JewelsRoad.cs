using Veloria.Client;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Play;

// Wearing and raising jewels.
sealed partial class JewelsRoad : Road
{
    const int JewelWearer = 101, RedTome = 3900, RaisedCrystal = 3110;

    int GoldOwned => ReadPlayer(player => player.Owns(mMoneyType.MONEY_GOLD));

    int UidOf(int kind) => ReadPlayer(player => player.Jewels.First(jewel => jewel.Value.Kind == kind).Key);

    Jewel JewelOf(int uid) => ReadPlayer(player => player.Jewels[uid]);

    int CountOf(int kind) => ReadPlayer(player => player.Jewels.Values.Count(jewel => jewel.Kind == kind));

    void OpenJewelWearer()
    {
        TapAtHome("1InfoBtn");
        WaitFor("RoleListUI");
        ScrollTo($"Role_{JewelWearer}");
        Tap($"Role_{JewelWearer}");
        WaitFor("RoleInfoUI");
    }

    void LeaveJewelWearer()
    {
        Wait(3.5f);
        Tap("RoleInfoUI/CloseUI");
        Tap("RoleListUI/CloseUI");
    }

    void PickJewel(int index, string? picture = null)
    {
        Tap($"selectJewelItem{index}");
        if (picture != null) Picture(picture);
        Tap("JewelSelectUI/okBtn");
        WaitUntil(() => !Sees("JewelSelectUI"));
    }

    [Leg]
    void WearAndRaise()
    {
        var (tome, power) = (UidOf(RedTome), ReadPlayer(player => player.Power()));
        EditPlayer(player => player.Jewels.Values.First(jewel => jewel.Kind == RaisedCrystal).Strength = 12);
        OpenJewelWearer();
        Tap("leftJewel");
        PickJewel(0, "picker");
        Tap("rightJewel");
        PickJewel(0);
        Picture("worn");
        Check(ReadPlayer(player => player.Power()) > power && Client.mJewelRoleList[tome] == JewelWearer);

        Tap("leftJewel");
        Picture("nothing to feed yet");
        Tap("strongAddBgGrid");
        foreach (var index in (int[])[0, 11, 12, 14]) Tap($"selectJewelItem{index}");
        Picture("feed");
        Tap("JewelSelectUI/okBtn");
        Picture("strengthen");
        Tap("Intensify1Btn");
        Tap("MessageBoxUI/1NOBtn");
        Tap("autoAddBtn");
        Strengthen(tome);
        EditPlayer(player => player.Give(RewardItemType.Jewel, 3240, 2));
        Tap("strongAddBgGrid");
        foreach (var index in (int[])[12, 13]) Tap($"selectJewelItem{index}");
        Tap("JewelSelectUI/okBtn");
        Strengthen(tome, () => Check(Reads("Set bonus: strengthened to 10")));

        Tap("page1");
        for (var level = 1; level <= 3; level++)
        {
            var (gold, price) = (GoldOwned, TextOf("refineExpendGoldLabel"));
            Tap("JewelUI/refineBtn");
            WaitUntil(() => JewelOf(tome).Refinement == level);
            Check(price.EndsWith($"]{gold - GoldOwned}", StringComparison.Ordinal));
            if (level == 3) Strip("unlock", 4, 0.25f);
            Wait(2);
        }
        Picture("refine");
        Tap("JewelUI/refineBtn");
        WaitUntil(() => Reads("You don't have enough of these."));
        Tap($"refineProp{RedTome}");
        Picture("sources");
        Check(Reads("Spare: 0"), "the jewel that is refined isn't counted among the spare ones");
        Tap("GetStarSPUI/CloseUI");
        Tap("page2");
        Wait(2);
        Picture("powers");
        Tap("JewelUI/SuitBtn");
        Picture("sets");
        Tap($"EquipIntensifyInfoUI/jewelBase{UidOf(RaisedCrystal)}");
        Check(Sees("JewelUI/refineBtn") && !Sees("page2") && Sees("changeRedPoint"));

        Tap("changeBtn");
        PickJewel(1, "change");
        CheckEqual(("Quarrelling Twins + 1", false), (TextOf("JewelUI/jewelNameLabel"), Sees("changeRedPoint")));
        Tap("changeBtn");
        TapQuickly("unloadBtn", off: new(0, -20));
        WaitFor("RoleInfoUI");
        Check(!Sees("FashionUI"));
        CheckEqual(0, ReadPlayer(player => player.Heroes[JewelWearer].Jewels[1]));
        CheckEqual(tome, Client.mJewelRoleList.Keys.Single());

        Wait(3.5f);
        Open("JewelSuitUI");
        JewelSuitUI.Instance.SetEquipsInfo(JewelWearer);
        Picture("suit-window");
        Tap("JewelSuitUI/CloseBtn");
        LeaveJewelWearer();
    }

    /// <summary>Feeds what is chosen, and compares the outcome with the preview.</summary>
    void Strengthen(int uid, Action? meanwhile = null)
    {
        var (gold, price, level) = (GoldOwned, TextOf("strthExpendGoldLabel"), TextOf("nextStrthLvLabel"));
        Tap("Intensify1Btn");
        WaitUntil(() => GoldOwned < gold);
        Wait(0.3f);
        meanwhile?.Invoke();
        Wait(2);
        Check(price.EndsWith($"/{gold - GoldOwned}", StringComparison.Ordinal));
        CheckEqual(level, $"{JewelOf(uid).Strength}");
    }

    [Leg]
    void LostReplies()
    {
        var tome = UidOf(RedTome);
        OpenJewelWearer();
        Tap("leftJewel");
        Tap("selectJewelItem0");
        LoseReplyTo(() => Tap("JewelSelectUI/okBtn"));
        CheckEqual(JewelWearer, Client.mJewelRoleList[tome]);
        Tap("leftJewel");
        Tap("autoAddBtn");
        LoseReplyTo(() => Tap("Intensify1Btn"));
        Check(JewelOf(tome).Strength > 1);
        CheckEqual(($"{JewelOf(tome).Strength}", 0), (TextOf("strthLvLabel"), RowsOf("strthPropGrid").Length));
        Tap("changeBtn");
        LoseReplyTo(() => Tap("unloadBtn"));
        Check(!Sees("JewelUI") && Client.mJewelRoleList.Count == 0);
        LeaveJewelWearer();
    }

    [Leg]
    void FromTheBag()
    {
        var tome = UidOf(RedTome);
        EditPlayer(player => player.Jewels[tome] = new() { Kind = RedTome, Strength = JewelMath.MaxStrength, Refinement = 15 });
        TapAtHome("4BagBtn");
        Tap($"PackUI/Page{(int)PageType.Jewel}");
        Tap($"JewelObj{tome}");
        Tap("PackUI/refineBtn");
        Picture("fully-grown");
        Check(!Sees("changeBtn") && !Sees("JewelUI/refineBtn"));
        Tap("page0");
        Picture("highest-level");
        Check(!Sees("Intensify1Btn"));
        Tap("JewelUI/CloseBtn");
        WaitFor("PackUI");
        while (Sees("PackUI"))
        {
            Tap("PackUI/CloseUI");
            Wait(1);
        }
    }

    [Leg]
    void JewelRebirth()
    {
        var (crystal, tome) = (UidOf(RaisedCrystal), UidOf(RedTome));
        EditPlayer(player => player.Jewels[tome] = new() { Kind = RedTome, Strength = 30, Experience = 777, Refinement = 6 });
        TapAtHome("smallMenuBtn");
        Tap("4ReliveInMenu");
        Tap("ReliveTagUI/JewelBtn");
        Tap("ReliveTagUI/HeadObj");
        PickJewel(0);
        Picture("preview");
        var gold = GoldOwned;
        Tap("nirvanaBtn");
        Tap("ReliveTagUI/OKBtn");
        WaitFor("resultOkBtn");
        Picture("result");
        Check(Reads($" X {GoldOwned - gold}"));
        CheckEqual((1, 0, 4), (JewelOf(tome).Strength, JewelOf(tome).Refinement, CountOf(RedTome)));
        Tap("resultOkBtn");
        Tap("ReliveTagUI/CloseUI");
        Tap("smallBtnGroupPanel");

        Open("JewelReliveUI");
        Tap("JewelReliveUI/JewelObj");
        PickJewel(0);
        Tap("JewelReliveUI/nirvanaBtn");
        Picture("window-of-its-own");
        Tap("JewelReliveUI/OKBtn");
        Tap("JewelReliveUI/resultOkBtn");
        CheckEqual(1, JewelOf(crystal).Strength);
        Tap("JewelReliveUI/JewelObj");
        Picture("nothing-to-rebirth");
        Tap("JewelSelectUI/backBtn");
        Tap("JewelReliveUI/CloseUI");
    }
}
