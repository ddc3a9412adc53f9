using protobuf;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Tests.Server;

/// <summary>A new player earns costumes, jewels and pets by requests alone. That these fights can be won is measured by "balance".</summary>
public sealed class PacingTests : ServerTest
{
    const int Wren = 101, BarnDance = 10101, Notebook = 3300, Splinter = 3320, Button = 6001, RedQuality = JewelChips.Golden + 1;

    static readonly TimeSpan fightLength = TimeSpan.FromMinutes(1), eveningLength = TimeSpan.FromHours(3);

    readonly TestPlayer ann;
    int nextStage = Campaign.FirstNormal, lastStage;

    public PacingTests()
    {
        ann = Player();
        ann.LogIn();
    }

    T Read<T>(Func<Player, T> read) => Server.Read("ann", read);

    void Do(object request) => Assert.Equal("", ann.ResultOf(request));

    /// <summary>The next stage, or an old one while the level is too low for it; then the stage's box and the tasks.</summary>
    void Fight()
    {
        Clock.Now += fightLength;
        var team = Read(player => player.Team);
        var stage = Read(player => player.Stages.Keys.OrderDescending().ToList()).Prepend(nextStage)
            .First(id => ann.ResultOf(new PBStartFightRequest { bid = id, fight = team }) == "");
        Do(new PBEndFightRequest { bid = stage });
        if (stage == nextStage) (lastStage, nextStage) = (stage, Read(_ => DungeonInfoTable.Instance.getDungeonInfo(stage)!.mNextDungeon));
        ann.Send(new PBFBBoxRequest { boxid = lastStage });
        foreach (var task in ann.Ask<PBTaskListResponse>(new PBTaskListRequest { type = 1 }).tasks)
            ann.Send(new PBTaskSubmitRequest { type = 1, tid = task.tid });
    }

    void PlayUntilOpen(OpenUILevel feature)
    {
        while (!Read(player => player.IsOpen(feature))) Fight();
    }

    /// <summary>Fails unless the goods come within a few fights of the feature's opening.</summary>
    void Earn(OpenUILevel feature, Func<Player, bool> hasGoods)
    {
        const int MostFights = 5;
        PlayUntilOpen(feature);
        for (var fights = 0; fights < MostFights && !Read(hasGoods); fights++) Fight();
        Assert.True(Read(hasGoods), $"nothing to use {MostFights} fights after {feature} opened");
    }

    void GainPower(params object[] requests)
    {
        var before = Read(player => player.Power());
        foreach (var request in requests) Do(request);
        Assert.True(Read(player => player.Power()) > before);
    }

    [Fact]
    public void A_costume_two_jewels_and_a_pet_come_within_five_fights_of_their_gates()
    {
        Earn(OpenUILevel.FASHION, player => player.Owns(BarnDance * 10) >= Composing.PiecesOfCostume(BarnDance));
        GainPower(new PBSuitsComRequest { id = BarnDance }, new PBSuitsEquipRequest { id = BarnDance, hid = Wren });

        Earn(OpenUILevel.JEWEL, player => player.Jewels.Count >= JewelMath.Slots);
        foreach (var (slot, kind) in ((int[])[Notebook, Splinter]).Index())
            GainPower(new PBEquipJewelRequest { hid = Wren, pos = slot, eid = Read(player => player.Jewels.First(jewel => jewel.Value.Kind == kind).Key) });

        Earn(OpenUILevel.PET, player => player.Owns(PetTable.Instance.GetPetInfoById(Button)!.mKeyId) > 0);
        GainPower(new PBPetGetRequest { id = Button }, new PBPetEquipRequest { petid = Button, Heroid = Wren });
        Do(new PBPetInTeamRequest { id = Button });
        GainPower(new PBPetLevelUpRequest { id = Button, num = 5 });
        Assert.Equal(6, Read(player => player.Pets[Button].Level));
    }

    // With the energy of three hours an evening, and without buying any.
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void The_contest_brings_a_purple_a_golden_and_a_red_jewel_within_a_few_evenings(int luck)
    {
        const int MostEvenings = 6;
        PlayUntilOpen(OpenUILevel.JEWEL_METLING);
        PlayUntilOpen(OpenUILevel.QUICK_JEWELGRAB);
        Server.Edit("ann", _ => Server.Random.NextBytes(new byte[luck * 100]));
        Dictionary<int, int> firstEvening = [];
        var (grabs, grabsForRed) = (0, 0);
        for (var evening = 1; evening <= MostEvenings && !(grabsForRed > 0 && firstEvening.ContainsKey(JewelChips.Golden)); evening++)
        {
            var start = Clock.Now;
            for (; Clock.Now - start < eveningLength; Clock.Now += fightLength)
            {
                ann.Send(new PBJewelChipRequest());
                if (Read(player => player.Energy.Count) < JewelChips.Energy) continue;
                Grab();
                grabs++;
                foreach (var jewel in Read(player => Wanted(player).Where(row => row.mJewelComponentIds.All(chip => player.Owns(chip) > 0)).ToList()))
                {
                    Do(new PBJewelCombineRequest { baseId = jewel.mID });
                    if (firstEvening.TryAdd(jewel.mQuailty, evening) && jewel.mQuailty == RedQuality) grabsForRed = grabs;
                }
                Melt();
            }
            Clock.Now = start.AddDays(1);
        }
        Assert.InRange(firstEvening.GetValueOrDefault(JewelChips.Purple), 1, 4);
        Assert.InRange(firstEvening.GetValueOrDefault(JewelChips.Golden), 1, 4);
        Assert.InRange(firstEvening.GetValueOrDefault(RedQuality), 1, MostEvenings);
        Assert.True(grabsForRed > 40, $"a red jewel takes {grabsForRed} grabs; an evening without new levels allows 33");
    }

    /// <summary>The jewels that the window lists, the best and the nearest to completion first.</summary>
    static IEnumerable<JewelInfo> Wanted(Player player) => JewelTable.Instance.mData.Values.Where(row => JewelChips.IsCollected(row, player.Owns))
        .OrderByDescending(row => row.mQuailty).ThenBy(row => row.mJewelComponentIds.Count(chip => player.Owns(chip) == 0));

    void Grab()
    {
        var chip = Read(player => Wanted(player).SelectMany(row => row.mJewelComponentIds).First(id => player.Owns(id) == 0 && JewelChips.Chance(id) > 0));
        var rival = ann.Ask<PBJewelRivalResponse>(new PBJewelRivalRequest { chipId = chip }).info[0];
        Do(new PBJewelEndFightRequest { target = rival.pid, chipId = chip });
    }

    void Melt()
    {
        var requests = Read(player => (
            from recipe in RedJewelChipCombineTable.Instance.mData.Values
            where recipe.mChipID / 10 * 10 is 3900 or 3920 && player.Owns(recipe.mChipID) == 0
            from uid in player.Jewels.Keys
            where JewelChips.CanBeMelted(player.OwnedJewel(uid), recipe)
            select new PBJewelMeltingRequest { needJewel = uid, bid = recipe.mID }).ToList());
        if (requests is [var first, ..]) Do(first);
    }
}
