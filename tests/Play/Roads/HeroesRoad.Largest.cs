using Veloria.Client;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Play;

sealed partial class HeroesRoad
{
    /// <summary>The hero with the longest name, one short of the top in everything, and a purse that is nearly full.</summary>
    [Leg]
    void Largest()
    {
        var id = RoleTable.Instance.mData.Values.Where(role => role is { mID: < 600, mSPID: > 0 }).MaxBy(role => role.mName.Length)!.mID;
        EditPlayer(player =>
        {
            player.Level = 100;
            player.Give(RewardItemType.Hero, id, 1);
            player.Team = [id, .. player.Team.Where(other => other != id).Take(3)];
            var hero = player.Heroes[id];
            (hero.Level, hero.Step, hero.Awakening, hero.Foster) = (99, HeroGrowth.MaxStep(id) - 1, 48, [495, 495, 495]);
            hero.Training = RolePracticeTable.Instance.mData.Keys.Max() - 1;
            foreach (var piece in hero.Gear) (piece.Level, piece.Step, piece.Refinement, piece.Stars) = (198, GearGrowth.MaxStep, 19, 4);
            foreach (var money in player.Money.Keys.ToList()) player.Money[money] = 999_999_999;
            foreach (var item in player.Items.Keys.ToList()) player.Items[item] = 99_999;
        });
        LogInAgain();
        OpenHeroList();
        ScrollTo($"Role_{id}");
        Picture("list");
        Tap($"Role_{id}");
        Picture("details");
        foreach (var (open, close) in (ReadOnlySpan<(string, string?)>)
            [("upgradeBtn", "UseExpCloseBtn"), ("stepUpBtn", "stepUpCancelBtn"), ("fosterBtn", null), ("practiceBtn", null), ("skillBtn", null)])
        {
            Tap($"RoleInfoUI/{open}");
            Picture(open[..^3]);
            if (close != null) Tap(close);
        }
        Tap("RoleInfoUI/equipBase_0");
        Picture("strengthen");
        foreach (var page in (string[])["RefineBtn", "UpStarBtn", "SuitBtn"])
        {
            Tap($"EquipIntensifyUI/{page}");
            Picture(page[..^3]);
        }
        Tap("EquipIntensifyInfoUI/suitBtn0");
        Picture("highest-set-bonus");
        Tap("EquipIntensifyInfoUI/CloseBtn");
        Tap("EquipIntensifyUI/CloseBtn");
        CloseHero();
        OpenPreBattle();
        Picture("before-a-fight");
        UIManager.Instance.CloseAllUI();
        LogInAgain();
        TapAtHome("4_StoreObj");
        Picture("draws");
        Tap("MarketUI/marketBtn");
        Picture("market");
        Tap("MarketUI/CloseUI");
    }
}
