using System.Numerics;

namespace Veloria.Client;

/// <summary>The cell of a hero or a boss.</summary>
public sealed class RoleHeadBase : IconCell
{
    const int NoHead = 100;
    const float Raised = 50;

    /// <summary>The frame tells the hero's step.</summary>
    public UISprite HeadBorder = null!;
    public UISprite HeadSpr = null!;
    public UILabel LevelLab = null!;
    [FromLayout] UISprite quailtyPic = null!;
    public SceneObject levelObj = null!, quailtyObj = null!;

    /// <summary>A bubble with a text.</summary>
    [FromLayout] SceneObject? getTipsObj;

    /// <summary>The cell stands on its place by its middle, else by its foot.</summary>
    [FromLayout] bool bCenter;

    /// <summary>Whom the tips describe.</summary>
    [Keep] int heroId;

    protected override Vector3 TouchCentre => new(0, bCenter ? 0 : Raised, 0);

    /// <summary>Any hero, by numbers.</summary>
    /// <param name="lv">Below 1 none is shown.</param>
    /// <param name="quiltyId">0 shows no badge.</param>
    public void SetRelivedHead(int id, int lv, int quiltyId, int stepLv, bool needTips, bool needDrag)
    {
        heroId = id;
        SetFace(RoleTable.Instance.getRoleData(id)?.mHeadID ?? NoHead);
        LevelLab.text = FromOne(lv);
        LevelActive(lv > 0);
        QuailtyActive(quiltyId != 0);
        if (quiltyId != 0) quailtyPic.SetQuality(RoleQuality.GetQualityName(quiltyId));
        UIManager.Instance.SetHeroBG(stepLv, HeadBorder);
        SetTouches(needTips, needDrag);
    }

    /// <summary>A hero as the tables have it: face and grade, without level or step.</summary>
    public void SetRole(RoleData role) => SetRelivedHead(role.mID, 0, role.mQualityID, 0, false, false);

    /// <summary>The same, but dark if the player lacks the hero.</summary>
    public void SetRoleOrShadow(RoleData role)
    {
        SetRole(role);
        if (!GameClient.Instance.HeroData.ContainsKey(role.mID)) SetIconGray();
    }

    /// <summary>A hero of the player.</summary>
    public void SetHead(PBBaseHeroInfo hero)
    {
        var role = RoleTable.Instance.getRoleData(hero.hid);
        SetFace(role?.mHeadID ?? NoHead);
        LevelLab.text = Digits(hero.Level());
        LevelActive(true);
        QuailtyActive(true);
        quailtyPic.SetQuality(RoleQuality.GetQualityName(role?.mQualityID ?? 0));
        UIManager.Instance.SetHeroBG(hero.bases.Count > 1 ? hero.bases[1] : 0, HeadBorder);
    }

    public void SetWorldBoss(WorldBoss boss)
    {
        SetBoss(boss.mBossIcon);
        var frame = boss.mQuality switch { 2 => "role_Qframe_09", 3 => "role_Qframe_12", 4 => "role_Qframe_15", _ => null };
        if (frame != null) HeadBorder.spriteName = frame;
    }

    public void SetDragonBoss(DragonBoss boss)
    {
        var model = DungeonInfoTable.Instance.getDungeonInfo(boss.mDungeonId)?.mBossModel ?? 0;
        SetBoss(RoleTable.Instance.getRoleData(model)?.mHeadID ?? NoHead);
    }

    void SetBoss(int icon)
    {
        LevelActive(false);
        QuailtyActive(false);
        SetFace(icon);
    }

    void SetFace(int icon)
    {
        HeadSpr.SetHead(icon);
        HeadSpr.color = HeadBorder.color = Color.White;
    }

    public void LevelActive(bool isActive) => levelObj.Active = isActive;
    public void QuailtyActive(bool isActive) => quailtyObj.Active = isActive;

    /// <summary>For heroes that the player lacks or that have fallen; lasts until another hero is shown.</summary>
    public void SetIconGray() => (HeadSpr.color, HeadBorder.color) = (ShadowOnLight, Shadow);

    public void ShowTips(string tips) => ShowTag(getTipsObj, tips);

    protected override void OpenTips(SceneObject pressed) => TipsMesManager.Instance.OpenHeroTips(heroId, 0, pressed, TipsUIType.T_TipsDef);
}
