namespace Veloria.Server;

partial class Session
{
    PBHeroesResponse Answer(PBHeroesRequest _) => new() { info = [.. Player.HeroRecords()] };

    /// <summary>The heroes that the player lacks, with the soul stones that call them.</summary>
    PBHeroSPResponse Answer(PBHeroSPRequest _) => new()
    {
        infos =
        [
            .. from role in Player.MissingHeroes()
               select new PBHeroSP { bid = role.mID, curNum = Player.Owns(role.mSPID), MaxNum = role.SoulsToSummon() },
        ],
    };

    PBHeroFullResponse Answer(PBHeroFullRequest request)
    {
        var hero = Player.OwnedHeroRecord(request.hid);
        return new() { hid = hero.hid, info = new() { hid = hero.hid, attrs = HeroAttributes.Of(hero, Player.Roster()) } };
    }

    PBHeroBornResponse Answer(PBHeroBornRequest request)
    {
        Player.Summon(request.bid);
        return new() { hero = Player.HeroRecord(request.bid) };
    }

    [PushedValue(PlayerValue.Power)]
    int PowerValue() => Player.Power();

    [Pushes]
    void PushHeroes()
    {
        if (replyGoesFirst) return;
        var changed = snapshot.ChangedRecords("heroes", Player.HeroRecords(), hero => hero.hid);
        if (changed.Count > 0) Send(new PBRefreshHero { bInfo = changed });
    }
}
