namespace Veloria.Server;

partial class Session
{
    PBHeroExpUpResponse Answer(PBHeroExpUpRequest request)
    {
        var experience = Player.DrinkPotions(request.hid, request.nums);
        var hero = Player.Heroes[request.hid];
        return new() { hid = request.hid, level = hero.Level, curexp = hero.Experience, costexp = int.CreateSaturating(experience) };
    }

    PBStepUpResponse Answer(PBStepUpRequest request)
    {
        Player.StepUp(request.hid);
        return new() { hid = request.hid };
    }

    PBPracticeUpResponse Answer(PBPracticeUpRequest request)
    {
        var added = Player.Train(request.hid, server.Random.Next(100));
        var hero = Player.Heroes[request.hid];
        return new() { hid = request.hid, level = hero.Training, exp = hero.TrainingDone, added = added };
    }

    PBEducateHomeResponse Answer(PBEducateHomeRequest request)
    {
        var hero = Player.OwnedHero(request.hid);
        return new() { hid = request.hid, attrs = hero.FosterRoll, type = hero.FosterMode };
    }

    PBEducateUpResponse Answer(PBEducateUpRequest request)
    {
        Player.RollFoster(request.hid, request.type, request.num, server.Random.Next);
        return new() { hid = request.hid, attrs = Player.Heroes[request.hid].FosterRoll };
    }

    PBEducateSaveResponse Answer(PBEducateSaveRequest request)
    {
        Player.SettleFoster(request.hid, keep: request.save == 1);
        return new() { hid = request.hid, save = request.save };
    }

    PBSkillUpResponse Answer(PBSkillUpRequest _) => throw new Refusal("Skills grow with training.");
}
