using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Play;

sealed partial class HeroesRoad
{
    /// <summary>The four tallest heroes, wherever the whole figure is to be seen.</summary>
    [Leg]
    void TallHeroes()
    {
        int[] tall = [309, 204, 212, 209];
        EditPlayer(player =>
        {
            foreach (var id in tall)
                if (!player.Heroes.ContainsKey(id)) player.Give(RewardItemType.Hero, id, 1);
            player.Team = [.. tall];
            foreach (var id in tall) player.Heroes[id].Level = 60;
        });
        LogInAgain();
        Picture("home", after: 1);
        OpenHeroList();
        ScrollTo("Role_309");
        Tap("Role_309");
        Picture("hero", after: 1);
        Veloria.Client.UIManager.Instance.CloseAllUI();
        LogInAgain();
        OpenStage(10504);
        Picture("stage");
        Tap("StartDungeon");
        Picture("ready", after: 1);
        Tap("SetRoleReadyUI/StartFight");
        WaitForFight();
        FightToResult();
        WaitForResult();
        Picture("victory", after: 1);
        LeaveResult();
        Tap("DungeonMapUI/CloseUI");
        WaitForHome();
    }
}
