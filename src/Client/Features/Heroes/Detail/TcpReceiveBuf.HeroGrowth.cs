using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives(S2C_HeroFullResponse)]
    void ReceiveHeroFullResponse(byte[] content) => RoleInfoUI.Existing?.HeroFullResponse(Program.GetInfo<PBHeroFullResponse>(content));

    [Receives(S2C_SkillUpResponse)]
    void ReceiveSkillUpResponse(byte[] content) => RoleInfoUI.Existing?.SkillUpResponse(Program.GetInfo<PBSkillUpResponse>(content));

    [Receives(S2C_HeroExpUpResponse)]
    void ReceiveHeroExpUpReponse(byte[] content) => RoleInfoUI.Existing?.HeroExpUpReponse(Program.GetInfo<PBHeroExpUpResponse>(content));

    [Receives(S2C_StepUpResponse)]
    void ReceiveStepUpResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBStepUpResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) RoleInfoUI.Existing?.StepUpResponse(reply);
    }

    [Receives(S2C_PracticeUpResponse)]
    void ReceivePracticeUpResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBPracticeUpResponse>(content);
        CloseWaiting();
        RoleInfoUI.Existing?.PracticeUpResponse(reply);
    }

    [Receives(S2C_EducateHomeResponse)]
    void ReceiveEducateHomeResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBEducateHomeResponse>(content);
        if (!IsRefused(reply.result)) RoleInfoUI.Opened?.EducateHomeResponse(reply);
    }

    [Receives(S2C_EducateUpResponse)]
    void ReceiveEducateUpResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBEducateUpResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) RoleInfoUI.Opened?.EducateUpResponse(reply);
    }

    [Receives(S2C_EducateSaveResponse)]
    void ReceiveEducateSaveResponse(byte[] content) =>
        RoleInfoUI.Existing?.EducateSaveResponse(Program.GetInfo<PBEducateSaveResponse>(content));
}
