using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;

namespace Veloria.Tests.Client.UI.Cells;

/// <summary>Cells that stand alone in the window space.</summary>
public abstract class CellTest : WindowTest
{
    protected T Cell<T>(string prefab, float x = 0, float y = 0) where T : Component
    {
        var cell = World.ExistingService<AssetStore>()!.Load<SceneObject>("Prefabs/" + prefab)!.Copy(UIManager.UIManagerObj);
        cell.Position = new(x, y, 0);
        return cell.Get<T>()!;
    }

    protected static ItemInfo Item(int id, ItemType type = ItemType.Item_NormalProp, int icon = 9001, int quality = 0) =>
        new(RowReader.Blank) { mID = id, mItemType = type, mItemIcon = icon, mItemAltas = "ItemAtlas", mItemQuality = quality };

    /// <summary>Holds a finger on a cell.</summary>
    protected void Hold(Component cell)
    {
        Finger(new(cell.Owner.WorldPosition.X, cell.Owner.WorldPosition.Y), true);
        Step();
    }

    protected void Release()
    {
        Finger(default, false);
        Step();
    }
}
