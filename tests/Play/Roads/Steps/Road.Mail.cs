using Veloria.Tables;

namespace Veloria.Play;

partial class Road
{
    /// <summary>From the home screen: takes the gifts of the one mail with this title, which must hold so much of a currency.</summary>
    public void CollectMail(string title, mMoneyType money, int amount)
    {
        var (id, before) = ReadPlayer(player => (player.Mails.Single(mail => mail.Title == title).Id, player.Owns(money)));
        TapAtHome("MailBtnObj");
        WaitFor("MailNewUI/rewardPage");
        ScrollTo($"Item_{id}");
        ScrollTo($"Item_{id}/GetBtn");
        Picture("mail");
        Tap($"Item_{id}/GetBtn");
        WaitUntil(() => ReadPlayer(player => player.Owns(money)) == before + amount);
        Wait(3);
        if (Sees("ShowRewardUI")) Tap("ShowRewardUI/CloseRewardPanel");
        Tap("MailNewUI/CloseBtn");
    }
}
