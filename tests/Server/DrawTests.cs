using protobuf;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Tests.Server;

public sealed class DrawTests : ServerTest
{
    const int Paper = 1, Golden = 2;

    static PBBoxOpenRequest Free(int kind) => new() { type = kind, num = 1 };

    static PBBoxOpenRequest Paid(int kind, int count) => new() { type = kind, free = 1, num = count };

    int Held(int item) => Server.Read("ann", player => player.Holds(item));

    [Fact]
    public void Free_draws_keep_their_pauses_and_their_number_a_day()
    {
        var ann = VeteranPlayer();
        for (var draw = 0; draw < DrawState.FreeNormalPerDay; draw++)
        {
            Assert.Equal("", ann.ResultOf(Free(Paper)));
            if (draw == 0) Assert.Equal("The free lantern isn't ready yet.", ann.ResultOf(Free(Paper)));
            Clock.Now += TimeSpan.FromMinutes(5);
        }
        Assert.Equal("Today's free lanterns have all been lit.", ann.ResultOf(Free(Paper)));
        Assert.Equal("", ann.ResultOf(Free(Golden)));
        Assert.Equal("The free lantern isn't ready yet.", ann.ResultOf(Free(Golden)));
        Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal(("", ""), (ann.ResultOf(Free(Paper)), ann.ResultOf(Free(Golden))));
    }

    [Theory]
    [InlineData(10, 0, 0)]
    [InlineData(9, 9, DrawState.PriceOfTen)]
    public void Lanterns_pay_for_a_tenfold_draw_only_if_there_are_ten(int lanterns, int left, int diamonds)
    {
        var ann = VeteranPlayer();
        Server.Edit("ann", player => player.Items[8061] = lanterns);
        Assert.Equal(10, ann.Ask<PBBoxOpenResponse>(Paid(Golden, 10)).boxes.Count);
        Assert.Equal((left, Veteran.Diamonds - diamonds), (Held(8061), Held(Currencies.Diamonds)));
    }

    [Theory]
    [InlineData(3, 1, 1)]
    [InlineData(1, 1, -10)]
    [InlineData(2, 0, 10)]
    public void Draws_with_an_unknown_type_or_count_are_refused(int type, int free, int num) =>
        Assert.Equal("Nobody lights lanterns that way.", VeteranPlayer().ResultOf(new PBBoxOpenRequest { type = type, free = free, num = num }));

    [Fact]
    public void Milestones_bring_their_heroes_in_every_round_and_all_prizes_exist()
    {
        var ann = VeteranPlayer();
        var golden = Enumerable.Range(0, 40).SelectMany(_ => ann.Ask<PBBoxOpenResponse>(Paid(Golden, 10)).boxes).ToList();
        var paper = Enumerable.Range(0, 40).SelectMany(_ => ann.Ask<PBBoxOpenResponse>(Paid(Paper, 10)).boxes).ToList();
        int QualityAt(int draw) => golden[draw - 1].type != 1 ? 0 : Server.Read("ann", _ => RoleTable.Instance.getRoleData(golden[draw - 1].iid)!.mQualityID);
        Assert.All((int[])[1, 10, 20, 41, 61, 81, 101], draw => Assert.InRange(QualityAt(draw), 3, 5));
        Assert.All((int[])[31, 51, 71, 91, 111, 391], draw => Assert.InRange(QualityAt(draw), 4, 5));
        Assert.InRange(paper.Count(box => box.type == 1), 20, 60);
        Assert.All(golden.Concat(paper).Where(box => box.type != 1), box => Assert.NotNull(Server.Read("ann", _ => ItemInfoTable.Instance.getItemData(box.iid))));
    }

    [Fact]
    public void The_first_hero_whom_the_lanterns_promise_is_a_new_one()
    {
        var ann = VeteranPlayer();
        Server.Edit("ann", player =>
        {
            // Of each grade only one is missing.
            foreach (var grade in DrawOdds.Luxury.Heroes().GroupBy(role => role.mQualityID))
                foreach (var role in grade.Where(role => !player.Heroes.ContainsKey(role.mID)).Skip(1).ToList())
                    player.Give(RewardItemType.Hero, role.mID, 1);
            player.Draws.LuxuryDraws = 0;
        });
        var box = ann.Ask<PBBoxOpenResponse>(Paid(Golden, 1)).boxes[0];
        Assert.Equal((1, 0), (box.type, box.hero_sp));
    }

    [Fact]
    public void Full_progress_chest_opens_once()
    {
        var ann = VeteranPlayer();
        Server.Edit("ann", player => player.Draws.Progress = DrawState.FullProgress);
        Assert.Equal(0, Assert.Single(ann.Ask<PBBoxSRANKResponse>(new PBBoxSRANKRequest()).boxes).hero_sp);
        Assert.Equal("The chest isn't full yet.", ann.ResultOf(new PBBoxSRANKRequest()));
    }
}
