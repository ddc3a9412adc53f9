using static Veloria.Client.ClientRedPointType;
using static Veloria.Client.RedPointSprType;
using static Veloria.Protocol.RedPointType;

namespace Veloria.Client;

partial class RedPointManager
{
    [RedDotRule]
    public void SetMailSpr() => Light(S(MAIL_RECEIVE), MainMail);

    [RedDotRule]
    public void SetChatSpr() => Light(S(CHAT_RECEIVE), MainChat, ChatPrivate);

    [RedDotRule]
    public void SetFriendSpr() => Light(S(FRIEND), Friend);

    public void SetWeixinSpr() => Light(C(WEIXIN), Weixin);
}
