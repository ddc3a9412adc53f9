using static Veloria.Client.TypeOfDiamondDungeon;

namespace Veloria.Client;

/// <summary>One side of the open book: four enemies along a path, and the boss at its end.</summary>
public sealed class PageInfo : Component
{
    const string Unread = " ? ? ? ";

    [FromLayout] UILabel titleLabel = null!, popoSay = null!;
    [FromLayout] ShowModel bossModel = null!;
    [FromLayout] UISprite[] enemyList = [], openOrlockState = [];
    [FromLayout] SceneObject[] lineList = [];
    public SceneObject popo = null!;
    [FromLayout] SceneObject redPoint = null!;

    /// <summary>By stage, the boss last: what covers a locked one, and what points at the next one.</summary>
    [FromLayout] SceneObject[] lockList = [], tweenBG = [];

    bool isBossLocked = true;

    public bool CanSpeak => Owner.Active && !isBossLocked;

    public void Show(DiamondDungeonInfo page, BookProgress progress)
    {
        titleLabel.text = progress.CheckDungeonType(page.mId, 0) == UNCOMPLETE_LOCKED ? Unread : page.mTitle;
        popoSay.text = page.mDescription;
        popo.Active = false;
        redPoint.Active = progress.HasReward(page.mId);
        for (var stage = 0; stage < BookDungeon.Stages; stage++)
        {
            var state = progress.CheckDungeonType(page.mId, stage);
            (lockList[stage].Active, tweenBG[stage].Active) = (state == UNCOMPLETE_LOCKED, state == UNCOMPLETE_UNLOCK);
            if (stage == BookDungeon.BossStage) continue;
            enemyList[stage].SetHead(page.mIcoId[stage + 1]);
            lineList[stage].Active = state == COMPLETED;
            openOrlockState[stage].spriteName = state == UNCOMPLETE_LOCKED ? "DD-lock" : "DD-open";
            openOrlockState[stage].Enabled = state != UNCOMPLETE_UNLOCK;
        }
        isBossLocked = lockList[BookDungeon.BossStage].Active;
        var stand = bossModel.Owner.Parent!;
        stand.Scale = new(page.mModelScale, page.mModelScale, 1);
        stand.Position = stand.Position with { Y = page.mModelHeight };
        bossModel.AddShowModel(page.mIcoId[0], "RoleUI/", 0);
    }
}
