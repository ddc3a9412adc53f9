namespace Veloria.Server;

partial class Session
{
    /// <summary>
    /// Set by an answer that ends a fight: the heroes are pushed after its reply, since the result's bars grow from their old levels.
    /// </summary>
    bool heroPushDeferred;

    PBHeroesResponse Answer(PBHeroesRequest _) => new() { info = [.. Player.HeroRecords()] };

    /// <summary>The heroes that the player lacks, with the soul stones that call them.</summary>
    PBHeroSPResponse Answer(PBHeroSPRequest _) => new()
    {
        infos =
        [
            .. from role in RoleTable.Instance.mRoleData.Values
               where role.mIsShow == 1 && !Player.Heroes.ContainsKey(role.mID)
               select new PBHeroSP
               {
                   bid = role.mID,
                   curNum = Player.Owns(role.mSPID),
                   MaxNum = RoleQualityTable.Instance.GetRoleQuality(role.mQualityID)?.mNeedFrags ?? 0,
               },
        ],
    };

    PBHeroFullResponse Answer(PBHeroFullRequest request)
    {
        var hero = Player.HeroRecord(request.hid) ?? throw new Refusal("This hero hasn't joined you yet.");
        return new() { hid = hero.hid, info = new() { hid = hero.hid, attrs = HeroAttributes.Of(hero) } };
    }

    PBChangeTeamResponse Answer(PBChangeTeamRequest request)
    {
        Player.Team = Player.CheckTeam(request.team);
        return new() { power = Player.Power(), team = Player.Team };
    }

    [PushedValue(PlayerValue.Power)]
    int PowerValue() => Player.Power();

    [Pushes]
    void PushHeroes()
    {
        if (heroPushDeferred) return;
        var changed = snapshot.ChangedRecords("heroes", Player.HeroRecords(), hero => hero.hid);
        if (changed.Count > 0) Send(new PBRefreshHero { bInfo = changed });
    }
}
