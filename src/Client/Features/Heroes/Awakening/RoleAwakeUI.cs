namespace Veloria.Client;

/// <summary>Raises the awakening of the hero whom the detail window shows, one state at a time.</summary>
public sealed partial class RoleAwakeUI : UIBase<RoleAwakeUI>
{
    const int BarDepth = -600, Stars = 5, LastStateThatAsks = 29;
    const int NextGoal = 3204, NeedsLevel = 3205, StarName = 3206, Higher = 3207, WideAwake = 3208, UsesSouls = 3209;
    const int Learned = 388;

    [FromLayout] UIGrid costGrid = null!, expendPropGrid = null!;
    [FromLayout] SceneObject expendProp = null!, price = null!, finished = null!, goalPlate = null!;
    [FromLayout] ItemBase stoneItem = null!, soulItem = null!;
    [FromLayout] UILabel expendGold = null!, expendStone = null!, expendSoul = null!, extraTipsLabel = null!;
    [FromLayout] UILabel curAwakeLv = null!, nextAwakeLv = null!, curAwakeAttr = null!, nextAwakeAttr = null!, obstacle = null!;
    [FromLayout] MobUIClickButton awakeBtn = null!;
    [FromLayout] SetStar roleStar = null!;

    /// <summary>What each star teaches.</summary>
    [FromLayout] UIGrid awakeInnateSkill = null!;
    [FromLayout] SceneObject skillRow = null!;

    /// <summary>Shines behind the star that comes next.</summary>
    [FromLayout] SceneObject nextStar = null!;
    [FromLayout] ShowModel showModel = null!;

    int heroId, rolestar;
    RoleData? roleData;
    RoleAwake? roleAwake;

    static readonly PressTable<RoleAwakeUI> releases = new PressTable<RoleAwakeUI>()
        .On("CloseUI", static ui => ui.CloseAndBack())
        .OnDeal("awakeBtn", static ui => ui.AwakeRequeset())
        .On("awakenStone", static ui => ui.ShowSources(Global.roleAwakeStoneId))
        .On("soulStone", static ui => ui.ShowSources(HeroGrowth.SoulOf(ui.heroId)))
        .On("exitAwakeAni", static ui => ui.ResetFlyAniGo())
        .OnPrefix("expendItem", static (ui, item) => ui.ShowSources(item));

    PBBaseHeroInfo? Hero => Client.HeroData.GetValueOrDefault(heroId);

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        Client.IsShowPlayerInfoUI(true, PlayerType.P_MoyDiTi, BarDepth);
        heroId = RoleInfoUI.Instance.HeroID;
        whiteLight.Active = false;
        showModel.AddShowModel(heroId, "RoleUI/", Hero?.suits ?? 0);
        ResetFlyAniGo();
    }

    public override void Record(bool childState) => RecordSelf(childState ? GetStarSPUI.Instance : null);

    public override Action Remember()
    {
        var hero = heroId;
        return () => RoleInfoUI.Instance.HeroID = hero;
    }

    void ShowSources(int item) => Client.GetItemWay(item, this, DropType.Other);

    public void SetAwakeInfo()
    {
        if (Hero is not { } hero || (roleData = RoleTable.Instance.getRoleData(heroId)) is not { } role) return;
        rolestar = hero.Awakening();
        if ((roleAwake = Awakening.Row(role, rolestar)) is not { } row) return;
        expendPropGrid.Fill(expendProp, row.mExpendProps, static (cell, prop) =>
            ShowCost(cell.GetBelow<ItemBase>(inactive: true)!, cell.FindDeep("count")!.Get<UILabel>()!, prop.key, prop.value),
                static prop => $"expendItem{prop.key}");
        ShowCost(stoneItem, expendStone, Global.roleAwakeStoneId, row.Stones(role));
        ShowCost(soulItem, expendSoul, role.mSPID, row.Souls(role));
        soulItem.Owner.Parent!.Active = row.Souls(role) > 0;
        costGrid.Reposition();
        ShowStars(rolestar / Awakening.StatesOfStar, hero.max_star);
        var next = Awakening.Row(role, rolestar + 1);
        curAwakeLv.text = GetStarLv(rolestar);
        curAwakeAttr.text = Gains(row);
        (nextAwakeLv.text, nextAwakeAttr.text) = next == null ? (Dialogs.Text(WideAwake), "") : (GetStarLv(rolestar + 1), Gains(next));
        SetAwakeInnateSkill(rolestar / Awakening.StatesOfStar);
        price.Active = next != null;
        finished.Active = next == null;
        extraTipsLabel.text = NextGoalOf(role, row);
        goalPlate.Active = extraTipsLabel.text != "";
        SetPlayerInfo();
    }

    public override void SetPlayerInfo()
    {
        if (Hero is not { } hero || roleAwake is not { } row) return;
        expendGold.text = Client.GetLabelEnoughColor(row.mExpendGold, Client.Holds(Currencies.Gold)) + row.mExpendGold;
        awakeBtn.ShowObstacle(ReasonOf(Awakening.Obstacle(hero, Client.Holds)), obstacle);
    }

    void ShowStars(int stars, int most)
    {
        roleStar.SetHeroStar(stars, most);
        nextStar.Active = stars < Math.Min(most, roleStar.StarGroup.Length);
        if (nextStar.Active) nextStar.WorldPosition = roleStar.StarGroup[stars].WorldPosition with { Z = nextStar.WorldPosition.Z };
    }

    static void ShowCost(ItemBase cell, UILabel count, int item, int need)
    {
        cell.ItemBaseInit(ItemInfoTable.Instance.getItemData(item), 0, false, false);
        Client.SetItemNumColor(count, need, item);
    }

    static string GetStarLv(int state) => HeroTexts.AwakeningState(state);

    string Gains(RoleAwake row) => string.Join('\n', ((RoleATTR[])[RoleATTR.ATTR_LIFE, RoleATTR.ATTR_ATTACK, RoleATTR.ATTR_DEFEND])
        .Select(attribute => Client.GetAttrStr((int)attribute, (int)HeroMath.OfAwakening(heroId, attribute, row.mAttr), bAttrColor: true)));

    static RoleAwakeInnateSkill? SkillOf(int star) => RoleAwakeInnateSkillTable.Instance.GetRoleAwake(star * Awakening.StatesOfStar);

    /// <summary>The star that comes next is lit.</summary>
    void SetAwakeInnateSkill(int stars)
    {
        awakeInnateSkill.Fill(skillRow, Enumerable.Range(1, Stars).Where(static star => SkillOf(star) != null), (row, star) =>
        {
            var learned = star <= stars;
            row.SetSprite("plate", learned ? "row-green" : star == stars + 1 ? "row-on" : "row");
            row.SetSprite("star", learned ? "X-liang" : "X-an");
            var state = learned ? Cost.Enough + Dialogs.Text(Learned) : Cost.Red + Dialogs.Text(Texts.LockedSuffix);
            row.SetText("state", $"{Dialogs.Text(StarName, ("$", star))}{state}[-]");
            row.SetText("gift", SkillOf(star)!.mDes);
        });
    }

    /// <summary>The next state that brings a star or higher bonuses.</summary>
    static string NextGoalOf(RoleData role, RoleAwake now)
    {
        for (var state = now.mStar + 1; Awakening.Row(role, state) is { } row; state++)
        {
            var star = state / Awakening.StatesOfStar;
            if (star > now.mStar / Awakening.StatesOfStar) return HeroTexts.AwakeningState(state, NextGoal) + SkillOf(star)?.mDes;
            var rises = row.mAppendAttrs.Zip(now.mAppendAttrs, (then, old) => (then.key, By: then.value - old.value)).Where(rise => rise.By > 0).ToList();
            if (rises.Count == 0) continue;
            return HeroTexts.AwakeningState(state, NextGoal) + Dialogs.Text(Higher)
                + string.Join(' ', rises.Where(rise => rise.key >= 0).Select(rise => Client.GetAttrStr(rise.key, rise.By, bAttrColor: true)));
        }
        return "";
    }

    string ReasonOf(AwakeningObstacle kind) => kind switch
    {
        AwakeningObstacle.TopState => Dialogs.Text(WideAwake),
        AwakeningObstacle.Level => Dialogs.Text(NeedsLevel, ("$", roleAwake!.mLevel)),
        AwakeningObstacle.Price => Dialogs.Text(Texts.NotEnough),
        _ => "",
    };

    public void AwakeRequeset()
    {
        if (Hero is not { } hero || roleData == null || roleAwake == null) return;
        if (Awakening.Obstacle(hero, Client.Holds) is not AwakeningObstacle.None and var kind) MessageBoxManager.Instance.AddShowTips(ReasonOf(kind));
        else if (roleAwake.Souls(roleData) is > 0 and var souls && rolestar <= LastStateThatAsks) Dialogs.Confirm(Dialogs.Text(UsesSouls, ("_Num", souls)), Send);
        else Send();

        void Send() => Dialogs.Ask(server => server.AwakeRequest(heroId), delay: 0);
    }
}
