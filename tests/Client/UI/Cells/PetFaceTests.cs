using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;

namespace Veloria.Tests.Client.UI.Cells;

public class PetFaceTests
{
    [Fact]
    public void Every_pet_has_a_face()
    {
        using var game = new HeadlessGame();
        var cell = game.Assets.Load<SceneObject>("Prefabs/PetHead")!.Copy(UIManager.UIManagerObj).Get<PetHeadBase>()!;
        Assert.NotEmpty(PetTable.Instance.OpenList);
        foreach (var pet in PetTable.Instance.OpenList)
        {
            cell.InitBase(pet, needTips: false, needDrag: false);
            Assert.True(cell.HeadSpr.atlas!.GetSprite(cell.HeadSpr.spriteName) != null, $"{cell.HeadSpr.atlas} has no {cell.HeadSpr.spriteName}.");
        }
    }
}
