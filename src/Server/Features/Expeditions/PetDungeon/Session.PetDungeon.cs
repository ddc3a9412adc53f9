using static Veloria.Rules.PetDungeonRules;

namespace Veloria.Server;

partial class Day
{
    public int PetDungeonRefills { get; set; }
}

partial class Player
{
    const int PetResetsPerDay = 1, PetRefillsPerDay = 2;

    /// <summary>Null until the player first looks at it.</summary>
    public PetDungeonRun? PetDungeon { get; set; }

    public int PetResetsLeft() => Math.Max(0, PetResetsPerDay - DoneToday(Deed.PetDungeonReset));

    public int PetRefillsLeft() => Math.Max(0, PetRefillsPerDay - Day.PetDungeonRefills);
}

partial class Session
{
    const int AllCardsPrice = 60;

    PBSpiritHomeResponse Answer(PBSpiritHomeRequest request)
    {
        if (request.type == Reset) ResetPetDungeon();
        else if (!Player.IsOpen(OpenUILevel.PET_DUNGEON)) return new() { life = PetDungeonRun.FullLife };
        return PetDungeonRecord(request.type);
    }

    PBSpiritHomeResponse PetDungeonRecord(int type)
    {
        var run = OpenPetDungeon();
        return new()
        {
            type = type, life = PetDungeonRun.FullLife, curLife = run.Life, open = run.Beaten,
            resetNum = Player.PetResetsLeft(), resetLife = Player.PetRefillsLeft(),
            info = [.. run.Rivals.Select((_, place) => run.RivalRecord(server.Population, place))],
            boxInfo = [.. run.Boxes.Select((_, box) => new PBIntIntEntry { key = box + 1, value = run.BoxState(box) })],
        };
    }

    PBSpiritStartFightResponse Answer(PBSpiritStartFightRequest request)
    {
        var run = OpenPetDungeon();
        if (run.Rivals.ElementAtOrDefault(run.Beaten) != request.target) throw new Refusal(FontInfoTable.Instance.getFont(InTurn));
        if (run.Life <= 0) throw new Refusal("Your heroes are worn out.");
        var team = Fighters(Player.CheckTeam(Player.Team));
        var rival = run.RivalRecord(server.Population, run.Beaten);
        run.Fight = new(request.target, team.ToDictionary(hero => hero.hid, hero => hero.attrs[0]));
        return new() { self_heroes = team, target_heroes = rival.infos, targetPet = rival.targetPet };
    }

    PBSpiritEndFightResponse Answer(PBSpiritEndFightRequest request)
    {
        var run = OpenPetDungeon();
        // Leaving is never refused: the player waits in the pause menu for this answer.
        if (request.type == Abandoned)
        {
            run.Fight = null;
            return new() { type = Abandoned, curLife = run.Life };
        }
        if (run.Fight is not { } fight || fight.Rival != request.target) throw new Refusal("This fight is over.");
        if (fight.Reply != null) return Program.GetInfo<PBSpiritEndFightResponse>(fight.Reply);
        run.Drain(fight.TeamLife, request.selfSurplus);
        Player.Did(Deed.PetDungeonFight);
        var reply = new PBSpiritEndFightResponse { curLife = run.Life };
        if (request.win == FightOutcome.Won)
        {
            reply.guanqia = PetDungeonRules.Rewards(run.Beaten, Player.Vip)
                .ConvertAll(reward => new PBIntIntEntry { key = reward.Item, value = reward.Count });
            foreach (var reward in reply.guanqia) Player.Give(RewardItemType.Item, reward.key, reward.value);
            run.Beaten++;
            run.RivalLife = [];
        }
        else run.Wound(run.RivalRecord(server.Population, run.Beaten).infos, request.targetSurplus);
        run.Fight = fight with { Reply = Program.SetInfo(reply) };
        return reply;
    }

    PBSpiritBuyLifeResponse Answer(PBSpiritBuyLifeRequest _)
    {
        var run = OpenPetDungeon();
        if (run.Life > 0) throw new Refusal("Your heroes can still go on.");
        if (run.Beaten == run.Rivals.Count) throw new Refusal("Nobody is left to fight.");
        if (Player.PetRefillsLeft() < 1) throw new Refusal("That is enough healing for today.");
        Player.Pay(mMoneyType.MONEY_DIAMOND, RefillPrice);
        Player.Day.PetDungeonRefills++;
        run.Life = PetDungeonRun.FullLife;
        return new() { curLife = run.Life, resetLife = Player.PetRefillsLeft() };
    }

    PBSpiritBoxOpenResponse Answer(PBSpiritBoxOpenRequest request)
    {
        var box = EarnedPetBox(request.boxId);
        return new()
        {
            state = box.State,
            price = AllCardsPrice,
            info = [.. box.Cards.Select((card, place) => new PBIntIntEntry { key = card, value = place == box.Prize ? 1 : 0 })],
        };
    }

    PBSpiritBoxResponse Answer(PBSpiritBoxRequest request)
    {
        var box = EarnedPetBox(request.boxId);
        switch (request.type, box.State)
        {
            case (DrawOne, NotDrawn):
                box.State = Drawn;
                Player.Give(Prizes([box.Cards[box.Prize]]));
                break;
            case (TakeAll, Drawn):
                Player.Pay(mMoneyType.MONEY_DIAMOND, AllCardsPrice);
                box.State = AllTaken;
                Player.Give(Prizes(box.Cards.Where((_, place) => place != box.Prize)));
                break;
            default: throw new Refusal(box.State == NotDrawn ? "Turn one card first." : "These cards have been turned.");
        }
        return new() { type = request.type };
    }

    PetDungeonRun OpenPetDungeon() => Player.IsOpen(OpenUILevel.PET_DUNGEON)
        ? Player.PetDungeon ??= PetDungeonRun.Draw(server, Player.Power())
        : throw new Refusal("You are too young for the paddock.");

    void ResetPetDungeon()
    {
        if (RestartObstacle(PetDungeonRecord(Reset)) is { } reason) throw new Refusal(FontInfoTable.Instance.getFont(reason));
        Player.Did(Deed.PetDungeonReset);
        Player.PetDungeon = null;
    }

    /// <param name="id">From 1.</param>
    PetDungeonBox EarnedPetBox(int id)
    {
        var run = OpenPetDungeon();
        if (id < 1 || id > run.Boxes.Count || run.BoxState(id - 1) == BoxClosed) throw new Refusal("Beat the teams before this box first.");
        return run.Boxes[id - 1];
    }
}
