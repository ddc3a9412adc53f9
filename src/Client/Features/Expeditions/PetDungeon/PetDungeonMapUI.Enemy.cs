namespace Veloria.Client;

// The panel of one enemy, and the two ways to fight it.
partial class PetDungeonMapUI
{
    const int NoEnemyText = 2833, NoLifeText = 2834;

    [FromLayout] SceneObject enemyInfoPanel = null!, enemyRoleObj = null!, itemPrefab = null!, quickFightTipsPanel = null!, todayHideSelSpr = null!;
    [FromLayout] PlayerHead enemyHead = null!;
    [FromLayout] UILabel enemyNameLabel = null!, enemyPowerLabel = null!;
    [FromLayout] UIGrid enemyRoleGrid = null!, dungeonRewardGrid = null!;
    [FromLayout] MobUIClickButton fightBtn = null!, quickFightBtn = null!;

    int enemyIdx;

    static readonly PressTable<PetDungeonMapUI> enemyReleases = new PressTable<PetDungeonMapUI>()
        .On("closePlayerInfo", static ui => ui.enemyInfoPanel.Active = false)
        .On("fight", static ui =>
        {
            if (ui.PrepareFight()) ui.CloseAndGoTo(UIName.SET_ROLE_READY_UI);
        })
        .On("quickFight", static ui => ui.AskQuickFight())
        .On("todayHideBtn", static ui => ui.todayHideSelSpr.Active = !ui.todayHideSelSpr.Active)
        .On("1NOBtn", static ui => ui.quickFightTipsPanel.Active = false)
        .On("OKBtn", static ui => ui.ConfirmQuickFight())
        .OnPrefix("enemy", static (ui, index) => ui.SetEnemyInfo(index));

    static string Today => UIManager.Instance.GetTime(Client.GetSynNowTime(), "yyyy-MM-dd");

    PBSpanPlayerInfo? Enemy => Home.info.ElementAtOrDefault(enemyIdx);

    /// <summary>The text that says why the chosen enemy can't be fought now, or null.</summary>
    int? FightObstacle => Enemy is not { } enemy ? NoEnemyText
        : IsBeaten(enemy) ? Texts.TeamBeaten
        : enemyIdx > Home.open ? PetDungeonRules.InTurn
        : Home.curLife <= 0 ? NoLifeText
        : null;

    public static bool IsBeaten(PBSpanPlayerInfo enemy) => enemy.infos.TrueForAll(static hero => hero.attrs.FirstOrDefault() < 1);

    public override Action? RememberChoice()
    {
        var enemy = enemyIdx;
        return enemyInfoPanel.Active ? () => SetEnemyInfo(enemy) : null;
    }

    void SetEnemyInfo(int index)
    {
        if (Home.info.ElementAtOrDefault(index) is not { } enemy)
        {
            Dialogs.Tip(NoEnemyText);
            return;
        }
        enemyIdx = index;
        enemyInfoPanel.Active = true;
        enemyHead.SetHeadIcon(enemy.head, enemy.frame, enemy.level);
        enemyNameLabel.text = PlayerText.Escape(enemy.nickName);
        enemyPowerLabel.text = Client.GetNumeral(enemy.power);
        ShowEnemyHeroes(enemyRoleGrid, enemy, withQuality: false);
        ShowRewards(dungeonRewardGrid, PetDungeonRules.Rewards(index, Client.PlayerInfo.vip));
        var obstacle = FightObstacle is { } reason ? Dialogs.Text(reason) : "";
        fightBtn.ShowObstacle(obstacle);
        quickFightBtn.ShowObstacle(obstacle);
    }

    void ShowEnemyHeroes(UIGrid grid, PBSpanPlayerInfo enemy, bool withQuality) => grid.Fill(enemyRoleObj, enemy.infos, (cell, hero) =>
    {
        var quality = withQuality ? RoleTable.Instance.getRoleData(hero.hid)?.mQualityID ?? 0 : 0;
        cell.GetBelow<RoleHeadBase>()!.SetRelivedHead(hero.hid, hero.level, quality, hero.step, false, false);
        var left = hero.attrs.FirstOrDefault();
        cell.Get<WoundedHero>()!.ShowLife(left, enemy.life.Find(full => full.key == hero.hid)?.value ?? left);
    }, static hero => $"enemyRole{hero.hid}", pooled: true);

    void ShowRewards(UIGrid grid, IEnumerable<(int Item, int Count)> rewards) =>
        grid.Fill(itemPrefab, rewards.Where(static reward => ItemInfoTable.Instance.getItemData(reward.Item) != null),
            static (cell, reward) => cell.Get<RewardCell>()!.Show(reward.Item, reward.Count, drag: false),
            static reward => $"rewardItem{reward.Item}", pooled: true);

    void AskQuickFight()
    {
        if (!CanFight()) return;
        if (Client.GameSetting.petQuickFight == Today) QuickFight();
        else
        {
            quickFightTipsPanel.Active = true;
            todayHideSelSpr.Active = false;
        }
    }

    void ConfirmQuickFight()
    {
        Client.GameSetting.petQuickFight = todayHideSelSpr.Active ? Today : "";
        Client.SaveData();
        quickFightTipsPanel.Active = false;
        QuickFight();
    }

    void QuickFight()
    {
        if (!PrepareFight()) return;
        Client.mRunFightType = RunFightType.RunFightType_Quick;
        // Without the waiting box, a double click would fight twice.
        Dialogs.Ask(static server => server.SpiritStartFightRequest(Client.FightTarget.OpponentID));
    }

    /// <summary>If not, a tip says why.</summary>
    bool CanFight()
    {
        if (FightObstacle is not { } reason) return true;
        Dialogs.Tip(reason);
        return false;
    }

    bool PrepareFight()
    {
        if (!CanFight()) return false;
        Client.mReadyType = ReadyType.Ready_Pet;
        Client.FightTarget.OpponentID = Enemy!.pid;
        return true;
    }

    /// <summary>After a fight that was lost or left, the same enemy's panel comes back while there is life to go on with.</summary>
    void OfferSecondTry()
    {
        if (Client.FightTarget.PetFightFailed && Home.curLife > 0) SetEnemyInfo(enemyIdx);
        Client.FightTarget.PetFightFailed = false;
    }
}
