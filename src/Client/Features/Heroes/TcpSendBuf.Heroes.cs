namespace Veloria.Client;

partial class TcpSendBuf
{
    public void ReqHero() => Send(new PBHeroesRequest { pid = OwnId });

    public void ReqRoleInfo(int heroID) => Send(new PBHeroFullRequest { pid = OwnId, hid = heroID });

    public void ReqHeroSP() => Send(new PBHeroSPRequest { pid = OwnId });

    public void HeroBornRequest(int bid) => Send(new PBHeroBornRequest { pid = OwnId, bid = bid });

    public void SendChangeTeamRequest(List<int> team) => Send(new PBChangeTeamRequest { team = team });

    public void AidChangeTeamRequest(List<int> team) => Send(new PBAidChangeTeamRequest { team = team });

    public void ReqSkillUpRequest(int hid, int sid) => Send(new PBSkillUpRequest { pid = OwnId, hid = hid, sid = sid });

    public void ReqStepUp(int heroId) => Send(new PBStepUpRequest { hid = heroId });

    public void ReqPracticeUp(int heroId) => Send(new PBPracticeUpRequest { hid = heroId });

    public void ReqEducateHome(int heroId) => Send(new PBEducateHomeRequest { hid = heroId });

    public void ReqEducateUp(int heroId, int type, int num) =>
        Send(new PBEducateUpRequest { hid = heroId, type = type, num = num });

    public void ReqEducateSave(int heroId, int type) => Send(new PBEducateSaveRequest { hid = heroId, save = type });

    public void ReqReliveHome(int heroId) => Send(new PBReliveHomeRequest { hid = heroId });

    public void ReqReliveSave(int heroId) => Send(new PBReliveSaveRequest { hid = heroId });

    public void ReqExpUp(int heroId, List<int> nums) => Send(new PBHeroExpUpRequest { hid = heroId, nums = nums });

    public void AwakeRequest(int heroId) => Send(new PBAwakeRequest { hid = heroId });

    public void SoulExchangeRequest(int userId, int targetId, int num) =>
        Send(new PBSoulExchangeRequest { useId = userId, targetId = targetId, num = num });
}
