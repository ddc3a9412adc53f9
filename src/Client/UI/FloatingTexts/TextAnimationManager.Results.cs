namespace Veloria.Client;

// Panels that tell what an action has brought. What they tell is also kept for the summary.
partial class TextAnimationManager
{
    const int StrongSuitTitle = 5853, StrongTitle = 5854, RefineTitle = 5857, StepSuitTitle = 5858, RefineSuitTitle = 5859;

    /// <summary>An attribute, by how much it has changed, and what the panel says of it.</summary>
    readonly record struct Gain(int Kind, float Change, string Text)
    {
        public Gain(int kind, int change, int hero = 0, bool coloured = false)
            : this(kind, change, kind < 0 ? "" : GameClient.Instance.GetAttrStr(kind, change, heroId: hero, bAttrColor: coloured)) { }
    }

    static string Yellow(string text) => $"[ffff00]{text}[-]";

    /// <param name="record">Whether the summary shall tell it too.</param>
    void PlayGains(SceneObject template, string name, AnimationType type, string title, IEnumerable<Gain> gains, int hero = 0, bool record = true) =>
        PlayPanel(template, name, type, panel =>
        {
            var lines = new List<string>();
            foreach (var (kind, change, text) in gains)
            {
                if (kind < 0) continue;
                if (record) CalculateRoleAttrList((RoleATTR)kind, change, hero);
                lines.Add($"[00ff00]{text}[-]");
            }
            Write(panel, title, string.Join('\n', lines));
        });

    static void Write(SceneObject panel, string title, string lines)
    {
        panel.SetText("title", title);
        panel.SetText("label", lines);
    }

    // --- equipment ---

    public void PlayArtifactsTextAnimation(List<ActiveTaskReward> bonuses, int heroId, int title = Texts.RelicPowers, bool record = true) => PlayGains(
        StrongPrefabs, "strongAni", AnimationType.Prefabs_Strong, Yellow(Dialogs.Text(title)),
        bonuses.Select(bonus => new Gain(bonus.mType, bonus.mNum, heroId, coloured: true)), heroId, record);

    public void PlayIntensifySuitPrefabsAnimation(IntensifySuit? suit, int heroID) =>
        PlayEquipSuit(StrongSuitTitle, suit, suit == null ? null : IntensifySuitTable.Instance.GetIntensifySuitByID(suit.mId - 1), heroID);

    public void PlayStepSuitPrefabsAnimation(StepSuit? suit, int heroID) =>
        PlayEquipSuit(StepSuitTitle, suit, suit == null ? null : StepSuitTable.Instance.GetStepSuitByID(suit.mId - 1), heroID);

    public void PlayRefineSuitPrefabsAnimation(RefineSuit? suit, int heroID) =>
        PlayEquipSuit(RefineSuitTitle, suit, suit == null ? null : RefineSuitTable.Instance.GetRefineSuitByID(suit.mId - 1), heroID);

    void PlayEquipSuit(int title, Suit? suit, Suit? before, int hero)
    {
        if (suit != null)
            PlayGains(SuitPrefabs, "suitAni", AnimationType.Prefabs_Strong, Dialogs.Text(title, ("N", suit.mLevel)),
                suit.mId < 0 ? [] : GainsOf(suit, before, hero), hero);
    }

    /// <summary>A suit's row tells all that it gives, so the one before is taken off.</summary>
    static IEnumerable<Gain> GainsOf(Suit suit, Suit? before, int hero) => suit.mSuitInfoList.Select((bonus, i) =>
    {
        var old = before != null && i < before.mSuitInfoList.Count ? before.mSuitInfoList[i].SuitValue : 0;
        // Each row's points are truncated by themselves, so the points between two rows may be worth less than the hero gains.
        return hero > 0 && HeroMath.BoundAttribute(bonus.SuitType) is { } attribute
            ? new Gain((int)attribute, (int)(HeroMath.OfPoints(hero, attribute, bonus.SuitValue) - HeroMath.OfPoints(hero, attribute, old)))
            : new Gain(bonus.SuitType, bonus.SuitValue - old, hero);
    });

    public void PlayUpStarTextAnimation(UpStarResult result) =>
        PlayPanel(UpStarPrefabs, "upStarAni", AnimationType.Prefabs_UpStar, panel => Write(panel, result.title, result.content));

    public void PlayNewStarAnimation() =>
        PlayPanel(NewStarPrefabs, "newStarAni", AnimationType.Prefabs_UpStar, panel => panel.Children[0].Active = true);

    // --- jewels ---

    /// <param name="before">The jewel as it was.</param>
    /// <param name="needRecord">Whether a hero wears it.</param>
    public void PlayJewelStrengthTextAnimation(PBJewelInfo jewel, PBJewelInfo before, bool needRecord)
    {
        if (JewelTable.Instance.GetJewelInfo(jewel.bid) is not { } row) return;
        var levels = jewel.strth - before.strth;
        PlayGains(StrongPrefabs, "strongAni", AnimationType.Prefabs_Strong, Yellow(Dialogs.Text(StrongTitle, ("Y", levels))),
            row.jewelStrongAttrs.Select(bonus => new Gain(bonus.key, levels * bonus.value)), record: needRecord);
    }

    public void PlayJewelRefineTextAnimation(PBJewelInfo jewel, PBJewelInfo before, bool needRecord)
    {
        if (JewelTable.Instance.GetJewelInfo(jewel.bid) is not { } row) return;
        var old = JewelTable.Instance.GetJewelInfo(before.bid)?.jewelRefineAttrs ?? [];
        PlayGains(StrongPrefabs, "strongAni", AnimationType.Prefabs_Strong, Yellow(Dialogs.Text(RefineTitle, ("Y", 1))),
            row.jewelRefineAttrs.Select((bonus, i) => new Gain(bonus.key, bonus.value * jewel.refine - (i < old.Count ? old[i].value * before.refine : 0))),
                record: needRecord);
    }

    public void PlayJewelStrenthSuitAnimation(JewelStrongSuit suit, JewelStrongSuit? before, int heroID) => PlayJewelSuit(StrongSuitTitle, suit, before, heroID);

    public void PlayJewelRefineSuitAnimation(JewelRefineSuit suit, JewelRefineSuit? before, int heroID) => PlayJewelSuit(RefineSuitTitle, suit, before, heroID);

    void PlayJewelSuit(int title, Suit suit, Suit? before, int hero) =>
        PlayGains(SuitPrefabs, "jewelStrenthSuit", AnimationType.Prefabs_Suit, Yellow(Dialogs.Text(title, ("N", suit.mLevel))), GainsOf(suit, before, hero), hero);

    /// <summary>Notes all that a jewel gives a hero, or no longer gives.</summary>
    /// <param name="dressornot">True when the hero takes it off.</param>
    public void InitJewelDressOrReloadAnimation(bool dressornot, PBJewelInfo jewel)
    {
        var sign = dressornot ? -1 : 1;
        foreach (var (type, value) in JewelMath.BonusesOf(jewel)) CalculateRoleAttrList((RoleATTR)type, value * sign, 0);
    }
}
