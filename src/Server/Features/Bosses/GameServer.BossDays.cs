using System.Globalization;

namespace Veloria.Server;

// At midnight the scores begin anew, and those who took part get the rewards of their ranks by mail, with those that they didn't claim.
partial class GameServer
{
    [OnCatchUp]
    void TurnBossDay()
    {
        var ended = Realm.BossDay;
        if (ended.Date == Today) return;
        (Realm.FormerBossDay, Realm.BossDay) = (ended, new() { Date = Today });
        MailUnclaimed(ended);
        if (ended.Scores.Count == 0 || ended.Date > Today || ended.Date <= Realm.BossRanksPaid) return;
        Realm.BossRanksPaid = ended.Date;
        var rankings = new BossRankings(this, ended);
        MailBossRanks(ended, rankings, "Friend boss", WorldBossRewardRuleTable.Instance.GetRuleList(),
            BOSS_RANK_TYPE.BOSS_MARK_RANK, BOSS_RANK_TYPE.BOSS_HURT_RANK, "best hit");
        MailBossRanks(ended, rankings, "Dragon", DragonPlayerRewardTable.Instance.GetRuleList(),
            BOSS_RANK_TYPE.DRAGON_MARK_RANK, BOSS_RANK_TYPE.DRAGON_HURT_RANK, "damage");
        MailDragonGuildRanks(ended, rankings);
    }

    /// <summary>Unlike ranks also when the clock is set back, since the day's scores are gone then.</summary>
    void MailUnclaimed(BossDay ended)
    {
        foreach (var id in ended.Scores.Keys)
        {
            if (Population.Find(id)?.Real is { } player && ended.Unclaimed(id) is { Count: > 0 } rewards)
                SendMail(player, "Bosses: left behind", "Your blows had earned these, and you left them behind. Here they are.", rewards);
        }
    }

    void MailBossRanks(BossDay day, BossRankings rankings, string mode, IReadOnlyList<BossRankRule> rules,
        BOSS_RANK_TYPE byMarks, BOSS_RANK_TYPE byDamage, string damageName)
    {
        var marks = rankings.Players(byMarks);
        var damage = rankings.Players(byDamage);
        foreach (var (id, score) in day.Scores)
        {
            var markRank = marks.RankOf(score.Figure(byMarks));
            var damageRank = damage.RankOf(score.Figure(byDamage));
            var coins = (RuleOf(markRank)?.mPointReward ?? 0) + (RuleOf(damageRank)?.mHurtReward ?? 0);
            if (coins == 0 || Population.Find(id)?.Real is not { } player) continue;
            SendMail(player, $"{mode} ranking",
                $"The bruises have been counted. You came in at rank {markRank} by marks and at rank {damageRank} by {damageName}.",
                [new(Currencies.Items[mMoneyType.MONEY_BOSS], (int)RewardItemType.BossM, coins)]);
        }

        BossRankRule? RuleOf(int rank) => rank < 1 ? null : rules.FirstOrDefault(rule => rank <= rule.mMinRank);
    }

    void MailDragonGuildRanks(BossDay day, BossRankings rankings)
    {
        foreach (var (id, score) in day.Scores)
        {
            if (!score.FoughtDragon || Population.Find(id) is not { Real: { } player } member) continue;
            if (rankings.GuildRank(member) is not (> 0 and var rank)) continue;
            if (DragonGuildRewardTable.Instance.GetRuleList().FirstOrDefault(rule => rank <= LastRankOf(rule)) is not { } reward) continue;
            SendMail(player, "Dragon guild ranking", $"Your guild came in at rank {rank} against the dragons. Here is your share.",
                reward.mRewardList);
        }

        // The table has its ranks only in the form "4 - 10".
        static int LastRankOf(DragonGuildReward rule) =>
            int.TryParse(rule.mRank.Split('-')[^1], CultureInfo.InvariantCulture, out var rank) ? rank : 0;
    }
}
