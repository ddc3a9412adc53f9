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

    [Fact]
    public void A_fight_begins_with_what_skill_shows_and_many_hits_at_once_need()
    {
        const int Blows = 8;
        Begin();
        var assets = game.World.ExistingService<AssetStore>()!;
        Assert.All(["PlayerShowSkill", "ShowSkillMask"], effect => Assert.True(assets.IsLoaded("Effect/general/" + effect), effect));
        Assert.InRange(GameObjPool.Instance!.GameObjDic[AssetStore.Find<SceneObject>("Effect/hit_steel")!].Count, Blows, int.MaxValue);
    }
}
