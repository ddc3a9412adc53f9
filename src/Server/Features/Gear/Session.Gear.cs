namespace Veloria.Server;

partial class Session
{
    const string NoLooseGear = "Gear is strengthened on its hero.";

    PBPropsStrengthResponse Answer(PBPropsStrengthRequest request)
    {
        var levels = Player.StrengthenGear(request.hid, request.pos, request.num, server.Random.Next);
        return new() { hid = request.hid, pos = request.pos, num = levels.Count, levels = levels };
    }

    PBPropsStepUpResponse Answer(PBPropsStepUpRequest request) =>
        new() { hid = request.hid, pos = request.pos, step = Player.StepUpGear(request.hid, request.pos) };

    PBPropsRefineResponse Answer(PBPropsRefineRequest request)
    {
        var added = Player.RefineGear(request.hid, request.pos, request.mate);
        var piece = Player.OwnedGear(request.hid, request.pos);
        return new()
        {
            hid = request.hid, pos = request.pos, level = piece.Refinement, exp = piece.RefineExperience, added = int.CreateSaturating(added),
            mate = [.. from stone in request.mate where stone.value > 0 select stone.key],
        };
    }

    PBEquipStarResponse Answer(PBEquipStarRequest request)
    {
        var (verdict, newStar) = Player.TryGearStar(request.hid, request.pos, request.type, server.Random.Next);
        var piece = Player.OwnedGear(request.hid, request.pos);
        return new()
        {
            hid = request.hid, pos = request.pos, flag = (int)verdict, rise = newStar ? 1 : 0,
            star = piece.Stars, curExp = piece.StarExperience, num = piece.StarFailures,
        };
    }

    PBEquipStrengthenResponse Answer(PBEquipStrengthenRequest _) => throw new Refusal(NoLooseGear);

    PBBuyStrengthenResponse Answer(PBBuyStrengthenRequest _) => throw new Refusal(NoLooseGear);
}
