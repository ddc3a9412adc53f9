namespace Veloria.Client;

/// <summary>A dungeon's icon on the map of its Grim Castle.</summary>
public sealed class GrimholdDungeonInfo : Component
{
    [FromLayout] UISprite[] stars = [];
    [FromLayout] RoleHeadBase roleHeadBase = null!;
    [FromLayout] SceneObject lockObj = null!;

    public void SetRoleHeadBaseState(GrimholdDungeonDetailInfo detail)
    {
        var step = DungeonInfoTable.Instance.getDungeonInfo(detail.mDungeonID)?.mEnemyStep ?? 0;
        roleHeadBase.SetRelivedHead(detail.mHeadID, 0, 0, step, false, false);
        lockObj.Active = !EliteChapters.IsReached(detail, EliteProgress.CheckFuBenIsFinished);
        if (lockObj.Active) roleHeadBase.SetIconGray();
        EliteProgress.ShowStars(stars, detail.mDungeonID);
    }
}
