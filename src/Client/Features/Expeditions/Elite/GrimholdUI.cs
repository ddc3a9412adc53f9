namespace Veloria.Client;

/// <summary>The map of the Grim Castles.</summary>
public sealed class GrimholdUI : GrimholdWindow<GrimholdUI>
{
    const int ChapterLocked = 5204;

    [FromLayout] SceneObject dungeonMapInfoPrefabs = null!;
    [FromLayout] UIGrid dungeonMapGridList = null!;
    [FromLayout] UIDraggablePanel dugneonMapDragPanel = null!;

    static readonly PressTable<GrimholdUI> releases = FrameButtons()
        .On("shopBtn", static ui => ui.OpenShop())
        .On("islandBtn", static ui => ui.GoTo(UIName.ORV_MAP_UI))
        .OnPrefix("dungeonInfo_", static (ui, id) => ui.Enter(EliteChapters.Chapter(id)!));

    protected override int SlideDepth => -1000;

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        InitMapInfo();
        ReportOpened();
    }

    void InitMapInfo()
    {
        dungeonMapGridList.Fill(dungeonMapInfoPrefabs, EliteChapters.All,
            static (cell, chapter) => cell.Get<GrimholdMapInfo>()!.InitGrimholdMapInfo(chapter), static chapter => $"dungeonInfo_{chapter.mID}");
        dugneonMapDragPanel.ResetPosition();
    }

    void Enter(GrimholdInfo chapter)
    {
        if (GrimholdMapInfo.CheckStateOfDungeonMap(chapter) == StateOfGrimholdMap.UnOpen)
            Dialogs.Tip(ChapterLocked, ("#", EliteChapters.Chapter(chapter.mID - 1)!.mMapName), ("$", chapter.mOpenLevel));
        else if (Client.PlayerInfo.level < chapter.mOpenLevel) Dialogs.Tip(Texts.OpensAtLevel, ("_Level", chapter.mOpenLevel));
        else
        {
            GrimholdDungeonUI.Instance.Choose(chapter.mID, EliteProgress.GetNewOpenDungeonIndex(chapter.mID));
            GoTo(UIName.GRIMHOLD_DUNGEON_UI);
        }
    }

    void OpenShop() => ShopUI.OpenFrom(this, ShopType.grimhold_shop);
}
