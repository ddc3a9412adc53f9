using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests.Client.Fights;

public sealed class EffectCopiesTests : DirectorTest
{
    [Fact]
    public void The_loading_screen_drops_copies_that_rest_and_leaves_those_in_use()
    {
        var (asset, holder) = (AssetStore.Find<SceneObject>("Effect/hit_Sound")!, new SceneObject("effects"));
        var resting = EffectCopies.Make(asset, holder, default);
        var used = EffectCopies.Make(asset, holder, default);
        EffectCopies.Remove(resting);
        Assert.True(resting.Alive);

        UIManager.Instance.OpenUI("LoadingUI");
        game.World.Frame(0.05f);
        UIManager.Instance.CloseUI("LoadingUI");
        Assert.Equal((false, true), (resting.Alive, used.Alive));

        EffectCopies.Remove(used);
        Assert.Same(used, EffectCopies.Make(asset, holder, default));
    }
}
