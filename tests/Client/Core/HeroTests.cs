using protobuf;
using Veloria.Client;
using Veloria.Tables;

namespace Veloria.Tests.Client.Core;

/// <summary>Orders of heroes, and what the client works out from them.</summary>
public sealed class HeroTests : CoreTest
{
    public HeroTests()
    {
        AddRows(RoleTable.Instance,
            "mID=11 mQualityID=2 mHeroType=1 mKeepDis=300 mModelRes=hero_a",
            "mID=12 mQualityID=4 mHeroType=2 mKeepDis=100 mModelRes=hero_b",
            "mID=13 mQualityID=4 mHeroType=2 mKeepDis=300 mModelRes=hero_b",
            "mID=14 mQualityID=1 mHeroType=1 mKeepDis=50 mModelRes=hero_c",
            "mID=2125 mModelRes=guide", "mID=301 mModelRes=hero_a");
        foreach (var (hid, level) in (ReadOnlySpan<(int, int)>)[(13, 50), (11, 50), (14, 60), (12, 50)])
            Client.m_HeroData[hid] = new() { hid = hid, levels = { new PBLevelInfo { level = level } } };
    }

    static int[] Ids(IEnumerable<PBBaseHeroInfo> heroes) => [.. heroes.Select(hero => hero.hid)];

    [Fact]
    public void Heroes_are_sorted_by_level_quality_and_number()
    {
        Assert.Equal([14, 12, 13, 11], Ids(Client.SortHeroList(0)));
        Assert.Equal([12, 13], Ids(Client.SortHeroList(2)));
        Assert.Equal([14], Ids(Client.SiftHeroListByLevel(51)));
        Client.mFormationList.AddRange([12, 14]);
        Assert.Equal([13, 11], Ids(Client.SiftHeroListByUnformtion()));
        Assert.Equal([12, 13, 11, 14], Client.SortNoUnOpenHeroList([.. new[] { 14, 11, 13, 12 }.Select(bid => new PBHeroSP { bid = bid })]).Select(hero => hero.bid));
    }

    [Fact]
    public void Team_is_sorted_by_fighting_distance() => Assert.Equal([14, 12, 11, 13], Client.GetSortList([13, 11, 12, 14]));

    [Fact]
    public void Fates_are_gathered_for_the_heroes_of_the_formation()
    {
        AddRows(FateInfoTable.Instance, "mID=121 mRoleList=11;13", "mID=125 mRoleList=14", "mID=126 mRoleList=99");
        Client.mFormationList.AddRange([12, 0]);
        Client.SetTeamHeroFateId();
        Client.SetTeamHeroFateId();
        Assert.Equal([11, 13, 14], Assert.Single(Client.teamFateHeroIds).Value);
        Assert.Equal([11, 13], FateInfoTable.Instance.GetFateInfo(121)!.mRoleList);
    }

    [Theory]
    [InlineData(40, "hero_b hero_a hero_c guide")]
    [InlineData(41, "hero_b hero_a hero_c")]
    public void The_home_screen_loads_each_model_once_and_new_players_meet_more(int guidePoint, string models)
    {
        Client.PlayerInfo.guide_point = guidePoint;
        var list = new LoadList();
        Client.addStartRes(list);
        Assert.Equal(models.Split(' ').Select(model => "RoleUI/" + model), list.Keys);
        Assert.All(list, entry => Assert.True(entry.Value.bSaveRes && entry.Key == entry.Value.DownLoadPath));
    }

    [Theory]
    [InlineData(1, 10, 500, 3, 2, true)]
    [InlineData(2, 10, 500, 3, 2, false)] // no higher step
    [InlineData(1, 9, 500, 3, 2, false)]
    [InlineData(1, 10, 499, 3, 2, false)]
    [InlineData(1, 10, 500, 2, 2, false)]
    [InlineData(1, 10, 500, 3, 1, false)]
    public void A_pet_may_take_a_step_when_nothing_is_missing(int step, int level, int gold, int stones, int keys, bool may)
    {
        AddRows(PetStepUpTable.Instance, "mId=2 mExpendGold=500 mExpendProp=3 mExpendKey=2 mNeedLevel=10 mQuitlyIds=3;4");
        AddRows(PetTable.Instance, "mId=7 mQuilty=4 mKeyId=7001", "mId=8 mQuilty=2 mKeyId=7001", "mId=9 mQuilty=4 mKeyId=7001");
        Client.m_PetData[7] = Client.m_PetData[8] = new() { bases = { level, step } };
        Client.ChangeMoneyData(mMoneyType.MONEY_GOLD, gold);
        Client.mItemList[8073] = new() { num = stones };
        Client.mItemList[7001] = new() { num = keys };

        Assert.Equal([may, false, false], PetTable.Instance.mData.Values.Select(Client.GameClientCheckStepRedPoint));
    }
}
