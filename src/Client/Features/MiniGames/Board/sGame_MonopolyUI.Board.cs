using System.Numerics;

namespace Veloria.Client;

// The board is built once, from its two tables.
partial class sGame_MonopolyUI
{
    /// <summary>The sprite of a cell is called like this, followed by the cell's number.</summary>
    const string MapHead = "Map_1";

    /// <summary>A grass patch is a frame of three by three such pieces.</summary>
    const float GrassPiece = 50;

    [FromLayout] SceneObject terrainParent = null!, terrainTemplate = null!, grassTemplate = null!;
    [FromLayout] SceneObject cellParent = null!, cellTemplate = null!, faceTemplate = null!;
    [FromLayout] UILabel MapInfoLabel = null!;
    [FromLayout] UISprite mapInfoIcon = null!;
    [FromLayout] Vector3 OriginVec3, CellDifference = new(-1.82f, 8.5f, 0);

    /// <summary>The start, then the cells of the ring.</summary>
    [Fresh] public List<SceneObject> MapItems = [];

    int RingLength => MapItems.Count - 1;

    void BuildBoard()
    {
        terrainTemplate.Active = grassTemplate.Active = cellTemplate.Active = faceTemplate.Active = false;
        foreach (var row in MonoMapTerrainTable.Instance.mData.Values.Where(static row => row.MapLayer >= 0))
        {
            var piece = Place(row.MapLayer == 0 ? grassTemplate : terrainTemplate, terrainParent, new(row.XPosition, row.YPosition, 0));
            if (row.MapLayer == 0) StretchGrass(piece, new(row.GrassWide, row.GrassHigh));
            else
            {
                ShowPicture(piece, row.SpriteName).depth = row.MapLayer;
                piece.Rotation = new(0, 0, row.ZRotation);
            }
        }
        MapItems.Add(Place(cellTemplate, cellParent, OriginVec3));
        foreach (var row in MonoMapTable.Instance.mData.Values.OrderBy(static row => row.mID))
        {
            MapItems.Add(Place(cellTemplate, cellParent, new(row.XPosition, row.YPosition, 0)));
            var face = Place(faceTemplate, cellParent, MapItems[^1].Position + CellDifference);
            face.Name = MapHead + Digits(row.mID);
            ShowPicture(face, row.SpriteName);
        }
    }

    static SceneObject Place(SceneObject template, SceneObject parent, Vector3 position)
    {
        var copy = template.Copy(parent);
        copy.Position = position;
        copy.Active = true;
        return copy;
    }

    static UISprite ShowPicture(SceneObject thing, string picture)
    {
        var sprite = thing.GetBelow<UISprite>(inactive: true)!;
        sprite.spriteName = picture;
        sprite.MakePixelPerfect();
        return sprite;
    }

    static void StretchGrass(SceneObject patch, Vector2 size)
    {
        var shift = (size - new Vector2(3 * GrassPiece)) / 2;
        var inner = size - new Vector2(2 * GrassPiece);
        foreach (var piece in patch.Children)
        {
            var (x, y) = (SideOf(piece, "Right") - SideOf(piece, "Left"), SideOf(piece, "Top") - SideOf(piece, "Bottom"));
            piece.Position += new Vector3(x * shift.X, y * shift.Y, 0);
            piece.Scale = new(x == 0 ? inner.X : GrassPiece, y == 0 ? inner.Y : GrassPiece, 1);
        }

        static int SideOf(SceneObject piece, string side) => piece.Name.Contains(side, StringComparison.Ordinal) ? 1 : 0;
    }

    void ShowCellInfo(int cell)
    {
        if (MonoMapTable.Instance.GetMonoMapInfo(cell) is not { } row) return;
        ClosePopups();
        PopupConrol(CellPopup, true);
        MapInfoLabel.text = row.Preview;
        mapInfoIcon.spriteName = row.SpriteName;
    }
}
