using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

// Hero messages that a server may send and that change nothing here.
partial class TcpReceiveBuf
{
    [Receives(S2C_HeroStepResponse)]
    void ReceiveHeroStepResponse() { }

    [Receives(S2C_SkillPointResponse)]
    void ReceiveSkillPoint() { }

    [Receives(S2C_BuySkillResponse)]
    void ReceiveBuySkillResponse() { }
}
