namespace Veloria.Client;

partial class GameClient
{
    [On(SessionEvent.LoggedOut)]
    void ForgetBranchGuide()
    {
        brachGuidId = 0;
        SweepGuid.Instance.GuidOver();
        GuidFight.Instance.Stop();
    }
}
