using static Veloria.Tables.ActivityType;

namespace Veloria.Client;

partial class HalfMonthActiveUI
{
    public void AfterGetReward()
    {
        followsToday = false;
        ActivityLRequest();
        ShowGain(claim.Granted());
        claim.ShowHeroGetEffect();
    }

    void ClaimReward(string name)
    {
        if (ClaimName.Parse(name) is not var (key, id, type, page)) return;
        if (Rows().FirstOrDefault(row => row.Page == page && row.Award.id == id) is not { } row) return;
        // In the rows of counted deeds, the award's number is the goal and says nothing about a choice.
        var mayChoose = key is "singleRecharge" or "sumRecharge" or "diamondCost" or "login";
        claim.Take(ActivityClaim.Gains(row.Award), mayChoose ? row.Award.extint : 0, most: 1, SenderOf(row, (ActivityType)type));
    }

    void Exchange(string name)
    {
        if (ClaimName.Parse(name) is ("exchange", var id, _, _) && Rows().FirstOrDefault(row => row.Award.id == id) is { } row)
            claim.Exchange(row.Award, row.Fund.times, SenderOf(row, TYPE_EXCHANGESHOP));
    }

    void BuyHalfPrice()
    {
        if (Rows().FirstOrDefault() is not { Award.gains: [_, ..] } offer) return;
        var gains = ActivityClaim.Gains(offer.Award);
        // Now, since a new day may change the page behind the question.
        var send = SenderOf(offer, TYPE_HALFPRICE);
        AskForHalfPrice(gains[0], () => claim.Take(gains, choose: 0, most: 1, send));
    }

    ActivityClaim.Sender SenderOf(Row row, ActivityType type)
    {
        var aid = currentActivityInfo?.aid ?? 0;
        return (choice, count) =>
        {
            if (choice >= 0) UIManager.Instance.CloseUI(UIName.SHOW_REWARD_UI);
            Dialogs.Ask(server => server.ActivityGetRequest(aid, (int)type, row.Award.id, choice, count));
        };
    }
}
