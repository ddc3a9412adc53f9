using Veloria.Client;
using Veloria.Tables;

namespace Veloria.Tests.Client.Fights;

public sealed class FightResourceTests : ViewTest
{
    readonly LoadList list = [];

    static DownloadManager Loader => DownloadManager.Instance;

    [Fact]
    public void Load_list_holds_each_model_and_texture_once_and_skips_unknown_ids()
    {
        Loader.AddRoleRes(list, [Wren, 99999, Wren, WorldBoss], [1]);
        Loader.AddPetRes(list, 6001);
        Assert.Equal("Role/hero_101", list["hero_101"].DownLoadPath);
        Assert.Equal("RolePNG/hero_101", list["hero_101Tex"].DownLoadPath);
        Assert.Equal("Spirit/pet_6001", list["pet_6001"].DownLoadPath);
        Assert.Equal("Effect/rolebirth/ModelBirth_14", list["ModelBirth_14"].DownLoadPath);
        Assert.Equal((true, false), (list.ContainsKey("boss_3106"), list.ContainsKey("boss_3106Tex")));
        Assert.All(list.Values, request => Assert.True(request.bSaveRes));
    }

    [Fact]
    public void Load_list_of_bombs_that_release_each_other_ends_and_preplays_no_sounds()
    {
        HeadlessGame.AddRows(EffectInfoTable.Instance,
            "mID=1 mEffectRes=pop_Sound mEffectBodyMove=0,0,0", "mID=2 mEffectRes=pop mEffectBodyMove=0,0,0");
        HeadlessGame.AddRows(FlyInfoTable.Instance,
            "mID=1 mFlyModelResList=1 mBombInfoList=2 mRota=0,0,0", "mID=2 mEffectInfoList=2 mBombInfoList=1;3 mRota=0,0,0");
        Loader.addFlyRes(list, FlyInfoTable.Instance.getFlyInfo(1)!);
        Assert.Equal([("pop_Sound", false), ("pop", true)], list.Select(request => (request.Key, request.Value.callback != null)));
    }

    [Fact]
    public void Load_list_of_a_summoner_includes_the_summoned_figure()
    {
        var call = CallInfoTable.Instance.getCallInfo(4045021)!;
        Loader.AddRoleRes(list, [404]);
        Assert.Contains(RoleTable.Instance.getRoleData(call.mCallID)!.mModelRes, list.Keys);
    }
}
