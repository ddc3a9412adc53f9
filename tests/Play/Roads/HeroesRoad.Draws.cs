using Veloria.Client;
using Veloria.Engine;
using Veloria.Protocol;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

// Draws, the catalogue, awakening, soul exchange and rebirth.
sealed partial class HeroesRoad
{
    int Held(int item) => ReadPlayer(player => player.Holds(item));

    void OpenDraws() => TapAtHome("4_StoreObj");

    void CloseDraws() => Tap("MarketUI/CloseUI");

    /// <summary>Waits for all results of a draw, greets the heroes among them, and answers how many they were.</summary>
    int WatchResults(string picture)
    {
        var heroes = 0;
        WaitFor("GainObj");
        while (true)
        {
            WaitUntil(() => RewardUI.Instance.isPalyGainItemOver || GetRoleUI.Opened != null);
            if (GetRoleUI.Opened == null) break;
            Wait(1.4f);
            Check(!Reads("+ 1"));
            if (heroes++ == 0) Picture(picture + "-hero");
            Tap("CloseUIBtn");
            if (GetRoleUI.Opened?.SwitchItemObj.Active != true) continue;
            if (heroes == 1) Picture(picture + "-met-before");
            Tap("CloseUIBtn");
        }
        Picture(picture);
        return heroes;
    }

    [Leg]
    void Draws()
    {
        EditPlayer(player => player.Items.Remove(DrawOdds.Luxury.Lantern));
        var (diamonds, lanterns) = (Held(Currencies.Diamonds), Held(DrawOdds.Normal.Lantern));
        OpenDraws();
        Picture("lanterns");
        Tap("NormalOnceBtn");
        WatchResults("one");
        CheckEqual(lanterns, Held(DrawOdds.Normal.Lantern));
        Tap("ContinueOneBtn");
        WaitUntil(() => Held(DrawOdds.Normal.Lantern) == lanterns - 1 && !RewardUI.Instance.isPalyGainItemOver);
        WatchResults("another");
        Tap("RewardUI/OKBtn");
        Tap("LuxurylOnceBtn");
        CheckEqual(1, WatchResults("first-golden"));
        Tap("ContinueOneBtn");
        Picture("no-longer-free");
        Escape("MessageBoxUI");
        Tap("RewardUI/OKBtn");
        Tap("LuxuryTenBtn");
        Check(WatchResults("ten") >= 1);
        CheckEqual(10, RowsOf("GainItemGrid").Length);
        CheckEqual(diamonds - DrawState.PriceOfTen, Held(Currencies.Diamonds));
        TapShortOfDiamonds("ContinueTenBtn", leave: () => Escape("RechargeUI"));
        Escape("GainObj");
        Picture("waiting");
        CheckEqual("112/500", TextOf("sqExpLabel"));
        Check(TextOf("popoLabel").Contains(" 9 more "));
        MoveClock(TimeSpan.FromMinutes(5));
        WaitFor("NormalFree");
        CheckEqual("4/5", TextOf("numlab"));
        CloseDraws();
    }

    /// <summary>From the previews to a hero's page and back, also by way of a training fight.</summary>
    [Leg]
    void Guests()
    {
        OpenDraws();
        Tap("previewBtn1");
        Picture("guests");
        Tap($"previewGrid/{RowsOf("previewGrid")[0]}");
        Picture("page");
        Check(!Sees("MarketUI") && !Sees("getSoulBtn") && !Sees("ArrowLeftBtn"));
        Escape("PlayerGuideInfoUI");
        Picture("back");
        Escape("previewPanel");
        Tap("SHeroObj");
        Tap($"sqPreviewGrid/{RowsOf("sqPreviewGrid")[1]}");
        Train();
        Picture("trained");
        Check(!Sees("getSoulBtn"));
        Tap("PlayerGuideInfoUI/CloseUI");
        Picture("back-at-the-chest");
        Tap("CloseSqPreviewUI");
        Tap("MarketUI/marketBtn");
        Tap("MarketUI/lotteryBtn");
        WaitFor("NormalOnceBtn");
        CloseDraws();
        Picture("home");
    }

    /// <summary>The server draws, and its answer never arrives.</summary>
    [Leg]
    void DrawWithoutAnswer()
    {
        OpenDraws();
        WaitFor("NormalFree");
        LogWatch.Allow("dropped: ");
        Simulation.Network.MessagesLeft = 1;
        Tap("NormalOnceBtn");
        WaitFor("MessageBoxUI");
        Simulation.Network.IsDown = false;
        Tap("MessageBoxUI/OKBtn");
        WaitUntil(() => TextOf("sqExpLabel") == "1/500");
        Check(Sees("NormaFreeCDObj") && !Sees("GainObj"));
        Tap("NormalOnceBtn");
        WatchResults("paid");
        Tap("RewardUI/OKBtn");
        CloseDraws();
    }

    void Train()
    {
        Tap("TrainBtn");
        Tap("MessageBoxUI/OKBtn");
        WaitForFight();
        Wait(2);
        Picture("training");
        CheckEqual(PlayerGuideInfoUI.heroId, Client.mControlID);
        Tap("ControlUI/ExitTrain");
        WaitFor("PlayerGuideInfoUI");
    }

    [Leg]
    void Legend()
    {
        EditPlayer(player => player.Draws.Progress = DrawState.FullProgress + 7);
        LogInAgain();
        var heroes = Client.HeroData.Count;
        OpenDraws();
        Tap("SHeroObj");
        Picture("chest");
        Tap("getSqHeroBtn");
        CheckEqual(1, WatchResults("legend"));
        CheckEqual(heroes + 1, Client.HeroData.Count);
        Tap("RewardUI/OKBtn");
        WaitUntil(() => TextOf("sqExpLabel") == "7/500");
        CloseDraws();
    }

    [Leg]
    void Catalogue()
    {
        TapAtHome("5PicBtn");
        Picture("album");
        var missing = Client.mSPlist[0].bid;
        ScrollTo($"PlayerGuideUI/Role{missing}");
        Tap($"PlayerGuideUI/Role{missing}");
        Picture("page");
        Hold($"skillGrid/{RowsOf("skillGrid")[1]}", 0.3f, () => Picture("skill"));
        Tap("getSoulBtn");
        Tap("GetStarSPUI/CloseUI");
        Train();
        CheckEqual(missing, PlayerGuideInfoUI.heroId);
        Tap("PlayerGuideInfoUI/CloseUI");
        Tap("PlayerGuideUI/CloseUI");
    }

    [Leg(Start.Newcomer)]
    void BrowseMissing()
    {
        OpenHeroList();
        var missing = RoleListUI.Instance.spList3.ConvertAll(souls => souls.bid);
        ScrollTo($"No_Role{missing[0]}");
        Tap($"No_Role{missing[0]}");
        Tap("PlayerGuideInfoUI/ArrowLeftBtn");
        Picture("last");
        CheckEqual(missing[^1], PlayerGuideInfoUI.heroId);
        Drag("PlayerGuideInfoUI/scene/hold", new System.Numerics.Vector2(-120, 0));
        Wait(0.2f);
        CheckEqual(missing[0], PlayerGuideInfoUI.heroId);
        Tap("PlayerGuideInfoUI/CloseUI");
        Tap("RoleListUI/CloseUI");
    }

    void OpenAwakening(int hero)
    {
        OpenHero(hero);
        Tap("RoleInfoUI/awakeBtn");
    }

    void CloseAwakening()
    {
        Tap("RoleAwakeUI/CloseUI");
        CloseHero();
    }

    [Leg]
    void AwakenAndBeReborn()
    {
        var hero = Client.FormationList[0];
        EditPlayer(player => player.Heroes[hero].Awakening = 8);
        var power = Client.teamPower;
        OpenAwakening(hero);
        Picture("awakening");
        Tap("awakenStone");
        Tap("itemDropWay7/GoBtnObj");
        Tap("ShopUI/CloseUI");
        Picture("back-from-the-shop");
        Escape("GetStarSPUI");
        var promised = TextOf("nextAwakeAttr");
        Tap("awakeBtn");
        WaitFor("whiteLight");
        Picture("flash");
        WaitFor("leftInfoObj");
        CheckEqual(promised, TextOf("curAwakeAttr"));
        Picture("before-a-star");
        Tap("awakeBtn");
        Tap("MessageBoxUI/OKBtn");
        Tap("exitAwakeAni");
        Check(Client.HeroData[hero].Awakening() == 10 && Client.teamPower > power);
        Picture("first-star");
        CloseAwakening();

        EditPlayer(player => player.Heroes[hero].Awakening = GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_AwakeMaxLevel));
        OpenAwakening(hero);
        Picture("wide-awake");
        Check(!Sees("expendGold") && !Sees("goalPlate"));
        CloseAwakening();

        EditPlayer(player =>
        {
            player.StepUp(hero);
            player.Train(hero, draw: 99);
        });
        OpenFromMenu("4ReliveInMenu");
        Picture("rebirth");
        Tap("HeadObj");
        Picture("candidates");
        Escape("selectPanel");
        Tap("HeadObj");
        Tap($"roleGrid/Role{hero}");
        Picture("preview");
        TapShortOfDiamonds("nirvanaBtn");
        var shown = Find("rewardTable").AllBelow<ItemBase>().ToDictionary(
            cell => cell.itemInfo!.mID,
            cell => int.Parse(cell.Owner.Parent!.Parent!.FindDeep("des")?.Get<UILabel>()!.text[3..] ?? cell.ItemNumLab.text));
        Check(shown.ContainsKey(HeroGrowth.StepItem) && shown.ContainsKey(HeroGrowth.AwakeningItem));
        var expected = shown.ToDictionary(item => item.Key, item => Held(item.Key) + item.Value);
        expected[Currencies.Diamonds] = Held(Currencies.Diamonds) - Rebirth.HeroPrice;
        Tap("nirvanaBtn");
        Picture("question");
        Escape("nirvanaWarningObj");
        Tap("nirvanaBtn");
        Tap("ReliveTagUI/OKBtn");
        if (Client.HeroData[hero].levels[1].curExp > 0) Tap("MessageBoxUI/OKBtn");
        WaitFor("reliveResultObj");
        Picture("reborn");
        foreach (var (item, count) in expected) CheckEqual(count, Held(item));
        CheckEqual((1, 0), (Client.HeroData[hero].Level(), Client.HeroData[hero].Awakening()));
        Escape("reliveResultObj");
        Tap("ReliveTagUI/CloseUI");
        Tap("smallBtnGroupPanel");
    }

    [Leg]
    void PlainRebirth()
    {
        var hero = Client.FormationList[0];
        Open("RoleNirvanaUI");
        Tap("HeadObj");
        Tap($"roleGrid/Role{hero}");
        Picture("preview");
        Tap("nirvanaBtn");
        Tap("RoleNirvanaUI/OKBtn");
        Tap("resultOkBtn");
        CheckEqual(1, Client.HeroData[hero].Level());
        Tap("RoleNirvanaUI/CloseUI");
        UIManager.Instance.OpenUI("MainBtnUI");
    }

    void OpenFromMenu(string button)
    {
        Tap("smallMenuBtn");
        Tap(button);
    }

    [Leg]
    void Souls()
    {
        const int SoulDust = 9007, Given = 1102, Received = 1103;
        var (given, received, dust) = (Held(Given), Held(Received), Held(SoulDust));
        OpenFromMenu("soulChangeBtn");
        Picture("empty");
        Check(IsGrey());
        Tap("chagenBtn");
        WaitUntil(() => Reads("Choose the soul stones to give."));
        Tap("leftAddBtn");
        Picture("own");
        Tap($"itemSoul{Given}");
        Escape("changeNumPanel");
        Tap($"itemSoul{Given}");
        Tap("add10Btn");
        Picture("count");
        Tap("okNumBtn");
        Tap("leftAddBtn");
        Tap($"itemSoul{Given}");
        CheckEqual("11", TextOf("changeNumLabel"));
        Tap("okNumBtn");
        Tap("rightAddBtn");
        ScrollTo($"changeItemSoul{Received}");
        Tap($"changeItemSoul{Received}");
        Picture("chosen");
        Tap("SoulChangeUI/AddDiamond");
        WaitFor("RechargeUI");
        Tap("MarketUI/CloseUI");
        Picture("back-from-the-market");
        Check(!IsGrey());
        var price = int.Parse(TextOf("expendGrid"));
        Tap("chagenBtn");
        Picture("question");
        Escape("changePromptPanel");
        Tap("chagenBtn");
        Tap("okChangeBtn");
        Picture("effect");
        WaitFor("GetItemUI");
        Picture("obtained", after: 1.5f);
        Tap("GetItemUI/OKBtn");
        CheckEqual((given - 11, received + 11, dust - price), (Held(Given), Held(Received), Held(SoulDust)));
        Tap("SoulChangeUI/CloseUI");
        Tap("smallBtnGroupPanel");

        static bool IsGrey() => Find("chagenBtn").Get<MobUIClickButton>() is var button && button!.mSprite!.color == button.mUnEnableColor;
    }

    [Leg]
    void ExchangeWithoutAnswer()
    {
        const int Given = 1102, Received = 1103;
        var received = Held(Received);
        OpenFromMenu("soulChangeBtn");
        Tap("leftAddBtn");
        Tap($"itemSoul{Given}");
        Tap("okNumBtn");
        Tap("rightAddBtn");
        ScrollTo($"changeItemSoul{Received}");
        Tap($"changeItemSoul{Received}");
        Tap("chagenBtn");
        LoseReplyTo(() => Tap("okChangeBtn"));
        WaitUntil(() => !Sees("okChangeBtn"));
        CheckEqual(received + 1, Held(Received));
        Tap("SoulChangeUI/CloseUI");
        Tap("smallBtnGroupPanel");
    }

    [Leg]
    void AwakeningWithoutAnswer()
    {
        OpenAwakening(Client.FormationList[0]);
        var promised = TextOf("nextAwakeAttr");
        LoseReplyTo(() => Tap("awakeBtn"));
        WaitUntil(() => TextOf("curAwakeAttr") == promised);
        CloseAwakening();
    }
}
