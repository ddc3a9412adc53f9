using System.Numerics;
using Veloria.Client;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Play;

// Costumes. The veteran owns the second of one hero in the team.
sealed partial class JewelsRoad : Road
{
    FashionInfo OwnCostume => FashionTable.Instance.GetFashionById(ReadPlayer(player => player.Costumes.Keys.First()))!;

    int[] MainAttributesOf(int hero) => ReadPlayer(player => HeroAttributes.Of(player.HeroRecord(hero)!, player.Roster()).Take(3).ToArray());

    void OpenWardrobe(int hero)
    {
        TapAtHome("1InfoBtn");
        ScrollTo($"Role_{hero}");
        Tap($"Role_{hero}");
        Tap("RoleInfoUI/fashionBtn");
        WaitFor("FashionUI");
    }

    void LeaveWardrobe()
    {
        Tap("FashionUI/CloseBtn");
        Picture("hero", after: 0.4f);
        Tap("RoleInfoUI/CloseUI");
        Tap("RoleListUI/CloseUI");
    }

    void ComposeCostume()
    {
        Tap("GetStarSPUI/comBtn");
        WaitFor("GetRoleUI");
        Picture("sewn", after: 2);
        Tap("GetRoleUI/CloseUIBtn");
    }

    [Leg]
    void Wear()
    {
        var own = OwnCostume;
        var other = FashionTable.Instance.GetFashionById(own.mId - 1)!;
        EditPlayer(player => player.Items[other.mPatchId] = Composing.PiecesOfCostume(other.mId)!.Value);
        var (bare, power) = (MainAttributesOf(own.heroId), Client.teamPower);
        OpenWardrobe(own.heroId);
        Picture("own-clothes");
        Check(Sees("equipedBtn") && !Sees("saveBtn") && Sees($"fashionItem{other.mId}/ready"));
        Tap($"fashionItem{other.mId}");
        Picture("pieces");
        ComposeCostume();
        Check(!Sees("fashionGrid/ready"));
        Tap($"fashionItem{own.mId}");
        Picture("chosen");
        var rows = FashionUI.Instance.baseAttributes;
        int[] shown = [.. rows.values.Zip(rows.extras, (value, extra) => int.Parse(value.text) + int.Parse(extra.text))];
        Tap("saveBtn");
        WaitFor("equipedBtn");
        Check(bare.Zip(shown, (value, gain) => value + gain).SequenceEqual(MainAttributesOf(own.heroId)) && Client.teamPower > power);
        LeaveWardrobe();
        Picture("home");
        Check(Find("MainUI").AllBelow<ShowModel>().Exists(model => model.mAddFashionId == own.mId));

        OpenStage(Campaign.FirstNormal);
        Tap("DungeonInfoUI/StartDungeon");
        Picture("before-the-fight");
        Tap("SetRoleReadyUI/StartFight");
        WaitForFight();
        Picture("fight", after: 1.5f);
        PlayFight();
        Tap("DungeonMapUI/CloseUI");

        OpenWardrobe(own.heroId);
        Tap("fashionItem0");
        Tap("saveBtn");
        WaitUntil(() => Client.teamPower == power);
        LeaveWardrobe();
    }

    [Leg]
    void AidInCostume()
    {
        var costume = FashionTable.Instance.mData.Values.First(row => Client.HeroData.ContainsKey(row.heroId) && !Client.FormationList.Contains(row.heroId));
        EditPlayer(player =>
        {
            player.Costumes[costume.mId] = new() { Worn = true };
            player.SetAidTeam([new AidEntry(costume.heroId, 0).Code]);
        });
        LogInAgain();
        Tap("MainBtnUI/AidBtn");
        Picture("ring");
        Check(Find("AidUI").AllBelow<ShowModel>().Exists(model => model.mAddFashionId == costume.mId));
        Tap("AidUI/CloseUI");
    }

    [Leg]
    void Tailor()
    {
        var own = OwnCostume;
        EditPlayer(player => player.WearCostume(own.heroId, own.mId));
        OpenWardrobe(own.heroId);
        Tap("strongTagBtn");
        Picture("price");
        var (silk, rows) = (CostumeMath.PriceOfLevel(own, 1)!.mPropId, FashionUI.Instance.strongAttributes);
        var gains = rows.extras.Zip(rows.values, (next, now) => int.Parse(next.text) - int.Parse(now.text));
        int[] expected = [.. MainAttributesOf(own.heroId).Zip(gains, (value, gain) => value + gain)];
        var left = ReadPlayer(player => (player.Owns(silk), player.Holds(Currencies.Gold)));
        left = (left.Item1 - int.Parse(TextOf("strongPropNumLabel").Split('/')[1]), left.Item2 - int.Parse(TextOf("strongGoldLabel").Split(']')[1]));
        Tap("strongBtn");
        WaitUntil(() => TextOf("strongLvLabel") == "4");
        CheckEqual(left, ReadPlayer(player => (player.Owns(silk), player.Holds(Currencies.Gold))));
        Check(expected.SequenceEqual(MainAttributesOf(own.heroId)));
        Tap("strongBtn");
        Strip("unlocks");
        LoseReplyTo(() => Tap("strongBtn"));
        WaitUntil(() => TextOf("strongLvLabel") == "6");

        // Enough for the first level, but not for the next.
        EditPlayer(player => player.Items[silk] = CostumeMath.PriceOfLevel(own, 1)!.mPropNum);
        Tap("strongBtn");
        Picture("short-of-silk");
        Escape("GetStarSPUI");
        Tap("closeStrongBtn");
        Picture("unlocked");
        LeaveWardrobe();

        EditPlayer(player => player.Costumes[own.mId].Level = FashionQualityTable.Instance.GetFashionQuality(own.mQuality)!.mStrongLimit);
        LogInAgain(restartServer: true);
        OpenWardrobe(own.heroId);
        Tap("strongTagBtn");
        Picture("top");
        Check(!Sees("strongBtn"));
        Tap("suitMapBtn");
        CheckEqual(3, RowsOf("fashionSuitGrid").Length);
        Tap("FashionMapUI/CloseUI");
        LeaveWardrobe();
    }

    [Leg]
    void Wardrobe()
    {
        var suit = FashionSuitTable.Instance.SuitList[1];
        var missing = FashionTable.Instance.GetFashionById(suit.mFashionIds.First(id => id != OwnCostume.mId))!;
        EditPlayer(player => player.Items[missing.mPatchId] = 99_999);
        var power = Client.teamPower;
        Tap("smallMenuBtn");
        Tap("MainBtnUI/FashionBtn");
        Tap("activateBtn");
        Picture("no-bonus");
        Escape("suitActivateAttrGo");
        Tap("ArrowLeftBtn");
        Picture("last");
        Tap($"FashionMapUI/fashion{FashionSuitTable.Instance.SuitList[^1].mFashionIds[0]}");
        Tap("itemDropWay9/GoBtnObj");
        Tap("ShopUI/CloseUI");
        Picture("last-again");
        Tap($"suitBtn{FashionSuitTable.Instance.SuitList.Count - 1}");
        Tap("ArrowRightBtn");
        Tap("suitBtn1");
        Picture("one-owned");
        Check(Sees("FashionMapUI/ready"));
        // The name below a figure leads on as the figure does.
        Tap(Find($"FashionMapUI/fashion{missing.mId}").WorldPosition.AsVector2() - new Vector2(0, 34));
        ComposeCostume();
        Picture("two-owned");
        Check(!Sees("FashionMapUI/ready"));
        Check(TextOf("tier1").StartsWith(Cost.Enough) && TextOf("tier2").StartsWith(Cost.Short) && Client.teamPower > power);
        Tap("activateBtn");
        Picture("bonus");
        Escape("suitActivateAttrGo");
        Tap("FashionMapUI/CloseUI");
        Tap("smallBtnGroupPanel");
    }

    [Leg]
    void CostumeRebirth()
    {
        var own = OwnCostume;
        Tap("smallMenuBtn");
        Tap("4ReliveInMenu");
        Tap("ReliveTagUI/FashionBtn");
        Reborn("HeadObj");
        Tap("HeadObj");
        Picture("none-left");
        Escape("selectPanel");
        Tap("ReliveTagUI/CloseUI");
        Tap("smallBtnGroupPanel");

        EditPlayer(player => player.Costumes[own.mId].Level = 40);
        LogInAgain();
        Open("FashionReliveUI");
        Tap("nirvanaBtn");
        Check(Reads("Choose a costume first."));
        Reborn("FashionObj");
        Tap("FashionReliveUI/CloseUI");

        void Reborn(string choice)
        {
            Tap(choice);
            Tap($"FashionItem{own.mId}");
            Picture("preview");
            BeRebornAsPreviewed(CostumeMath.RebirthPrice);
            CheckEqual(0, Client.TcpMessage.fashionDic[own.mId].level);
        }
    }
}
