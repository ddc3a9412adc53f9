using System.Numerics;
using static Veloria.Tables.DungeonShowType;

namespace Veloria.Client;

// The stages' points: made once, restyled when the player has come further. The marker stands on one of them.
partial class DungeonMapUI
{
    const float MarkerDepth = -150;

    /// <summary>How high the marker's arrow hangs above a point without and with a figure.</summary>
    const float LowArrow = 10, HighArrow = 80;

    /// <summary>The room from the arrow's place up to the screen's edge that the arrow itself and the player's bar take.</summary>
    const float TopBar = 124;

    /// <summary>The most stages that a chapter can have.</summary>
    static readonly int[] PerChapterNum = [9, 13, 15, 18, 11, 15, 20, 17, 13, 16, 14, 15, 17, 13, 13, 10];

    [FromLayout] MapPoint BossPoint = null!, NorPoint = null!, BasePoint = null!;
    public SceneObject SelObj = null!, SelArrowObj = null!;
    [FromLayout] SceneObject SelLightObj = null!;

    /// <summary>The last win ended its chapter.</summary>
    [Fresh] public bool IsPass;

    /// <summary>The point that the marker belongs on.</summary>
    MapPoint? NowObj;

    bool isBigPoint;

    /// <summary>The figure above which the arrow has still to be raised.</summary>
    ShowModel? marked;

    public MapPoint? getMapObj(int mapID) => tiers.Where(tier => tier.Holds(mapID)).SelectMany(PointsOf)
        .SelectMany(static chapter => chapter).FirstOrDefault(point => point.Dungeon?.mID == mapID);

    /// <param name="name">Followed by the chapter's number.</param>
    SceneObject Container(MapTier tier, string name, int index)
    {
        var container = new SceneObject($"{name}{index + 1}", tier.Layer) { Position = new(0, 0, -10), Layer = WindowSpace.Layer };
        Lands.Place(index, container);
        return container;
    }

    /// <summary>A tier's points are made when they are first needed: all three at once would stall the opening.</summary>
    List<List<MapPoint>> PointsOf(MapTier tier)
    {
        for (var index = tier.Points.Count; index < ChapterPos.Length; index++)
        {
            var container = Container(tier, "Chapter", index);
            var first = tier.ChapterId(index) * 100 + 1;
            var ids = Enumerable.Range(first, PerChapterNum[index]);
            tier.Points.Add([.. ids.Select(id => CreatePoint(tier, container, id)).OfType<MapPoint>()]);
        }
        return tier.Points;
    }

    MapPoint? CreatePoint(MapTier tier, SceneObject container, int id)
    {
        var own = DungeonInfoTable.Instance.getDungeonInfo(id);
        if ((own ?? DungeonInfoTable.Instance.getDungeonInfo(Campaign.Normal + id % 10000)) is not { } row) return null;
        var isSmall = tier.Type == MapType.PT && row.mDungeonShowType == Dungeon_Normal;
        var point = (own == null ? BasePoint : isSmall ? NorPoint : BossPoint).Owner.Copy(container).Get<MapPoint>()!;
        point.Owner.Name = $"Dungeon_{id}";
        point.Owner.Position = row.mDungeonShowPos;
        point.Owner.Active = true;
        point.Dungeon = own;
        point.JoinsPassShow = isSmall || row.mDungeonShowType == Dungeon_Boss;
        return point;
    }

    /// <summary>Lays the shown tier out and slides to where the player stands in it.</summary>
    void SetDungeon()
    {
        SelObj.Active = false;
        NowObj = null;
        ChapterNum = NowChapterNum = Tier.MaxChapter = Tier.ProgressChapter;
        for (var index = 0; index < PointsOf(Tier).Count; index++)
        {
            foreach (var point in PointsOf(Tier)[index])
            {
                if (index > Tier.MaxChapter) point.ShowOutOfReach();
                else if (point.Dungeon is { } dungeon) Restyle(point, Tier.StateOf(dungeon));
            }
        }
        if (IsPass && ChapterNum > 0)
        {
            ChapterNum--;
            PassDungeon();
        }
        IsPass = false;
        SetChapterChange();
    }

    void Restyle(MapPoint point, PointState state)
    {
        point.Show(state);
        if (state == PointState.Current)
        {
            NowObj = point;
            isBigPoint = point.IsBig;
        }
    }

    /// <summary>Marks the stage that an item's drop path has led to.</summary>
    void SetDropDungeon()
    {
        var id = Client.ItemDropDunID;
        if (!Tier.Holds(id)) return;
        var index = MapTier.ChapterIndex(id);
        if (index < 0 || index >= ChapterPos.Length)
        {
            Client.ItemDropDunID = 0;
            UIManager.Instance.OpenUI(UIName.MAIN_BTN_UI);
            // The window is still opening, so it closes only with the next step.
            Schedule(CloseSelf, 0);
            return;
        }
        ChapterNum = index;
        NowChapterNum = index;
        NeedReset = false;
        Tier.Layer.Position = ChapterPos[index];
        NowObj = getMapObj(id);
        isBigPoint = NowObj is { IsBig: true } && Client.StarsOf(id) < 1;
        StartSlide();
    }

    /// <summary>Where an item's source has led to, nothing is left to sweep once the day's attempts are used up.</summary>
    internal void UnmarkSpentStage()
    {
        if (Client.DungeonData.GetValueOrDefault(Client.ItemDropDunID) is not { num: < 1 }) return;
        NowObj = null;
        SelObj.Active = false;
    }

    void PlaceMarker(MapPoint? point, bool big)
    {
        SelObj.Active = point != null;
        if (point == null) return;
        SelObj.WorldPosition = point.Owner.WorldPosition;
        SelObj.Position = SelObj.Position with { Z = MarkerDepth };
        SelArrowObj.Position = new(0, big ? HighArrow : LowArrow, 0);
        SelLightObj.Position = big ? Vector3.Zero : new(3, -10, 0);
        marked = big ? point.pointModel : null;
        RaiseArrow();
    }

    /// <summary>Some wear tall hats. A figure may still be loading when it gets the marker.</summary>
    void RaiseArrow()
    {
        if (marked?.SkinMeshRender is not { } figure) return;
        marked = null;
        var top = LocalHeight(figure.Top) - LowArrow;
        SelArrowObj.Position = new(0, Math.Min(Math.Max(HighArrow, top), LocalHeight(World.Service<WindowSpace>().Height / 2) - TopBar), 0);

        float LocalHeight(float y) => SelObj.ToLocal(SelObj.WorldPosition with { Y = y }).Y;
    }

    void ShowChapterModel()
    {
        foreach (var point in PointsOf(Tier)[ChapterNum]) point.pointModel?.SetModelShow(true);
    }

    void HideChapterModel()
    {
        foreach (var point in PointsOf(Tier).SelectMany(static chapter => chapter)) point.pointModel?.SetModelShow(false);
    }
}
