namespace Veloria.Client;

// The result panels of gear. The piece's record has changed before the reply comes.
partial class TextAnimationManager
{
    const int TriesMade = 1106, CriticalTries = 5855, StepTitle = 5856, PlainNames = 3300, FullBatch = 5, NowGives = 21005;

    public void PlayStrongTextAnimation(PBPropsStrengthResponse reply)
    {
        var gear = new ShownGear(reply.hid, reply.pos);
        var tries = reply.levels.Count;
        var sum = reply.levels.Sum();
        var level = gear.Piece.strLevel;
        var cutShort = tries is > 1 and < FullBatch && level < GearGrowth.MaxLevel(GameClient.Instance.PlayerInfo.level);
        var title = (cutShort ? Dialogs.Text(Texts.NotEnoughGold) + " " : "") + string.Join("  ", Dialogs.Text(TriesMade, ("5", tries)),
            Dialogs.Text(StrongTitle, ("Y", sum)), Dialogs.Text(CriticalTries, ("#", reply.levels.Count(static levels => levels > 1))));
        PlayGearGains(title, GainsSince(gear, level - sum, gear.Piece.step));
    }

    public void PlayStepTextAnimation(PBPropsStepUpResponse reply)
    {
        var gear = new ShownGear(reply.hid, reply.pos);
        PlayGearGains(Dialogs.Text(StepTitle, ("Y", 1)), GainsSince(gear, gear.Piece.strLevel, gear.Piece.step - 1));
    }

    /// <summary>The lines tell the new totals; the summary gets the gains. One good whetstone can bring several levels.</summary>
    public void PlayRefineTextAnimation(PBPropsRefineResponse reply, int levelBefore)
    {
        var gear = new ShownGear(reply.hid, reply.pos);
        PlayGearGains(Dialogs.Text(RefineTitle, ("Y", reply.level - levelBefore)) + Dialogs.Text(NowGives),
            gear.RefineAddition(reply.level).Zip(gear.RefineAddition(levelBefore), static (now, old) =>
                new Gain(now.RefineType, now.RefineValue) with { Change = now.RefineValue - old.RefineValue }));
    }

    void PlayGearGains(string title, IEnumerable<Gain> gains) =>
        PlayGains(StrongPrefabs, "strongAni", AnimationType.Prefabs_Strong, Yellow(title), gains);

    static IEnumerable<Gain> GainsSince(ShownGear gear, int level, int step) =>
        from attribute in gear.Attributes
        let change = gear.GetAddition(gear.Piece.strLevel, attribute, gear.Piece.step) - gear.GetAddition(level, attribute, step)
        select new Gain((int)attribute, change, $"{Dialogs.Text(PlainNames + (int)attribute)} + {change}");
}
