namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveHeroFullResponse(PBHeroFullResponse reply) => RoleInfoUI.Existing?.HeroFullResponse(reply);

    [Receives]
    void ReceiveSkillUpResponse(PBSkillUpResponse reply) => RoleInfoUI.Existing?.SkillUpResponse(reply);

    [Receives]
    void ReceiveHeroExpUpReponse(PBHeroExpUpResponse reply) => RoleInfoUI.Existing?.HeroExpUpReponse(reply);

    [Receives]
    void ReceiveStepUpResponse(PBStepUpResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) RoleInfoUI.Existing?.StepUpResponse(reply);
    }

    [Receives]
    void ReceivePracticeUpResponse(PBPracticeUpResponse reply)
    {
        CloseWaiting();
        RoleInfoUI.Existing?.PracticeUpResponse(reply);
    }

    [Receives]
    void ReceiveEducateHomeResponse(PBEducateHomeResponse reply)
    {
        if (!IsRefused(reply.result)) RoleInfoUI.Opened?.EducateHomeResponse(reply);
    }

    [Receives]
    void ReceiveEducateUpResponse(PBEducateUpResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) RoleInfoUI.Opened?.EducateUpResponse(reply);
    }

    [Receives]
    void ReceiveEducateSaveResponse(PBEducateSaveResponse reply) =>
        RoleInfoUI.Existing?.EducateSaveResponse(reply);
}
