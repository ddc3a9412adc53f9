using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

sealed partial class ArenaRoad : Road
{
    [Leg]
    void Rankings()
    {
        // The strongest on the server, with the longest name and seven digits of power.
        Veteran.Create(Simulation.Server, "bea", name: "[ff0000]WWWWWWW");
        Simulation.Server.Edit("bea", player =>
        {
            player.Sign = "first_player[-]";
            foreach (var hero in player.Heroes.Values) hero.Foster = [900_000, 900_000, 900_000];
        });
        TapAtHome("smallMenuBtn");
        Tap("RankBtn");
        WaitFor("top10Item10");
        Picture("top-ten", after: 2.5f);
        Check(Sees("nodeBtn0/redPoint") && Sees("top10Item1/popo"), "praises are left, and the first one talks");

        var gold = ReadPlayer(player => player.Owns(mMoneyType.MONEY_GOLD));
        Tap("top10Item1");
        Strip("praise", count: 6);
        CheckEqual(("1", "Left today: 2"), (TextOf("top10Item1/praiseNum"), TextOf("surplusPraiseNumLabel")));
        foreach (var rank in (int[])[2, 7, 3])
        {
            Tap($"top10Item{rank}");
            Wait(1);
        }
        CheckEqual(gold + 3 * 7500, ReadPlayer(player => player.Owns(mMoneyType.MONEY_GOLD)));
        Check(!Sees("nodeBtn0/redPoint"), "the dot goes with the last praise");
        Wait(3);

        foreach (var node in (RankTreeTag[])[RankTreeTag.PlayerLevel, RankTreeTag.Power, RankTreeTag.PVP, RankTreeTag.Guild,
            RankTreeTag.Tower, RankTreeTag.DungeonStar, RankTreeTag.FriendBoss])
        {
            Tap($"nodeBtn{(int)node}");
            WaitFor("RankUI/selfRankInfo");
            Picture(node.ToString());
            if (node == RankTreeTag.Power) CheckEqual(Client.GetNumeral(Client.teamPower), TextOf("RankUI/selfRankInfo/dataLabel"));
        }
        LoseReplyTo(() => Tap("childNodeBtn8:6"));
        WaitUntil(() => TextOf("rankTypeLabel") == "Best hit" && Sees("normalRankItemGo0"));
        ScrollTo("normalRankItemGo49");
        Picture("best-hit-end");
        var last = TextOf("normalRankItemGo49/nameLabel");
        Tap("normalRankItemGo49");
        WaitUntil(() => ShowPlayerDetailUI.Opened != null && TextOf("playerName") == last, what: "the card of the player in that row");
        Picture("card");
        PressKey(Key.Escape);
        WaitUntil(() => ShowPlayerDetailUI.Opened == null);
        Tap("RankUI/CloseBtn");
        Tap("smallBtnGroupPanel");
        WaitForHome();
    }
}
