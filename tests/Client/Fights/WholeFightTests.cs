using Veloria.Client;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Client.Fights;

public sealed class WholeFightTests : DirectorTest
{
    [Theory]
    [InlineData(Campaign.FirstNormal)]
    [InlineData(Campaign.FirstElite)]
    [InlineData(Campaign.FirstMaster)]
    public void Every_campaign_stage_can_be_won_and_brings_its_boss(int first)
    {
        SetTeam(attack: 100_000_000, 101, 103, 108, 112);
        (Client.mGameSetting.bAuto, Client.PlayerInfo.level) = (true, 200);
        var stages = DungeonInfoTable.Instance.mData.Values.Where(stage => stage.mID / 10000 == first / 10000).ToList();
        Assert.True(stages.Count >= 16);
        foreach (var stage in stages)
        {
            Launch(stage: stage.mID);
            // Long frames: the rules step all the same, and there are fewer of everything else.
            for (var i = 0; i < 2000 && Director.FightState != FightState.FightState_Wait; i++) game.World.Frame(0.2f);
            Assert.True(Director is { ShowsResult: true, Win: true }, $"Stage {stage.mID} ends in {Director.FightState}, wave {Director.Round + 1}.");
            var bosses = stage.mEnemyList.SelectMany(wave => wave).Select(enemy => enemy.mID)
                .Where(role => RoleTable.Instance.getRoleData(role)!.mRoleType == RoleFightType.RoleFight_Boss);
            Assert.Equal((stage.mID, bosses.SingleOrDefault()), (stage.mID, Director.mBossActor?.RoleData.mID ?? 0));
            Director.DungeonOver();
        }
    }

    [Fact]
    public void The_same_seed_gives_the_same_fight()
    {
        Assert.Equal(Fight(seed: 5, looks: 1), Fight(seed: 5, looks: 2));
        Assert.NotEqual(Fight(seed: 5, looks: 1), Fight(seed: 6, looks: 1));

        static string Fight(int seed, int looks)
        {
            using var other = new WholeFightTests();
            return other.Play(seed, looks);
        }
    }

    string Play(int seed, int looks)
    {
        SetTeam(attack: 400, 101, 103, 108, 112);
        Client.mGameSetting.bAuto = true;
        game.World.Random.Seed(seed);
        Launch(stage: 10108);
        game.World.Looks.Seed(looks);
        var began = Time.Steps;
        StepTo(FightState.FightState_SlowPlay, limit: 6000);
        var team = Director.RoleList.Select(hero => (hero.NowHP, hero.Position));
        return $"{Time.Steps - began} {string.Join(',', Director.MyDps)} {string.Join(',', team)}";
    }
}
