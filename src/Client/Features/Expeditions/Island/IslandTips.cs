namespace Veloria.Client;

/// <summary>Tells of the player who stands, or stood, at a point of the island.</summary>
public sealed class OrvPlayerTips : Component
{
    [FromLayout] PlayerHead playerHeadObj = null!;
    [FromLayout] UILabel mNameLabel = null!, mTeamNameLabel = null!;
    [FromLayout] UIGrid mGrid = null!;
    [FromLayout] SceneObject heroItem = null!;

    public void SetInfo(List<PBPVPHeroInfo> heroes, PBPInfo player, bool isDead)
    {
        Owner.Active = true;
        playerHeadObj.SetHeadIcon(player.icon, player.frame, player.level);
        mNameLabel.text = PlayerText.Escape(player.nick_name);
        mTeamNameLabel.text = PlayerText.Escape(player.sociaty);
        mGrid.Fill(heroItem, heroes, (cell, hero) =>
        {
            cell.GetBelow<RoleHeadBase>()!.SetRelivedHead(hero.hid, hero.level, 0, hero.step, false, false);
            var wounds = GameClient.Instance.FightTarget.IslandRival(hero.hid);
            cell.Get<WoundedHero>()!.ShowLife(isDead ? 0 : wounds?.hp ?? 1, wounds?.max_hp ?? 1);
        }, static hero => $"TipsHeadObj{hero.hid}");
    }

    public void CloseTips() => Owner.Active = false;
}

/// <summary>Tells of the boss of a point of the island.</summary>
public sealed class OrvBossTips : Component
{
    [FromLayout] UISprite mHeadIcon = null!;
    [FromLayout] UILabel mDescription = null!;
    [FromLayout] UIFilledSprite mHpbar = null!;
    [FromLayout] SceneObject mDeathLayer = null!;

    public static RoleData? BossOf(int dungeon) =>
        RoleTable.Instance.getRoleData(DungeonInfoTable.Instance.getDungeonInfo(dungeon)?.mBossModel ?? 0);

    /// <param name="info">What the last fight has left of it.</param>
    public void SetInfo(int dungeon, HeroInfo? info, bool isDeath)
    {
        if (BossOf(dungeon) is not { } boss) return;
        Owner.Active = true;
        mDeathLayer.Active = isDeath;
        mDescription.Owner.Active = !isDeath;
        mHeadIcon.SetHead(boss.mHeadID);
        mDescription.text = boss.mInfo;
        mHpbar.fillAmount = isDeath ? 0 : info == null ? 1 : (float)info.hp / Math.Max(1, info.max_hp);
    }

    public void CloseTips() => Owner.Active = false;
}
