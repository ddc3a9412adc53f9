using static Veloria.Client.ClientRedPointType;
using static Veloria.Client.RedPointSprType;
using static Veloria.Protocol.RedPointType;

namespace Veloria.Client;

partial class RedPointManager
{
    [RedDotRule]
    public void SetRedPacketSpr() => Light(S(REDPACKET), RedPacket);

    [RedDotRule]
    public void SetTeamBuySpr() => Light(C(TEAM_BUY), TeamBuy);

    public void SetMonthFundSpr() => Light(C(MONTH_FUND), MonthFund);
}
