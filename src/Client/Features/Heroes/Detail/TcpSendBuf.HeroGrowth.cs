namespace Veloria.Client;

partial class TcpSendBuf
{
    public void ReqRoleInfo(int heroID) => Send(new PBHeroFullRequest { pid = OwnId, hid = heroID });

    public void ReqSkillUpRequest(int hid, int sid) => Send(new PBSkillUpRequest { pid = OwnId, hid = hid, sid = sid });

    public void ReqExpUp(int heroId, List<int> nums) => Send(new PBHeroExpUpRequest { hid = heroId, nums = nums });

    public void ReqStepUp(int heroId) => Send(new PBStepUpRequest { hid = heroId });

    public void ReqPracticeUp(int heroId) => Send(new PBPracticeUpRequest { hid = heroId });

    public void ReqEducateHome(int heroId) => Send(new PBEducateHomeRequest { hid = heroId });

    public void ReqEducateUp(int heroId, int type, int num) =>
        Buy(new PBEducateUpRequest { hid = heroId, type = type, num = num });

    public void ReqEducateSave(int heroId, int type) => Send(new PBEducateSaveRequest { hid = heroId, save = type });
}
