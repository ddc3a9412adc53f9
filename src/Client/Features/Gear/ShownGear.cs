namespace Veloria.Client;

/// <summary>A piece of one of the player's heroes as it is now, and the texts of what it gives.</summary>
public readonly record struct ShownGear(int Hero, int Slot)
{
    const int AttributeNames = 2000;

    public bool Exists => GameClient.Instance.HeroData.GetValueOrDefault(Hero)?.props.ElementAtOrDefault(Slot) != null && GearMath.Piece(Hero, Slot) != null;

    public PBPropsInfo Piece => GameClient.Instance.HeroData[Hero].props[Slot];

    public EquipBase Row => GearMath.Piece(Hero, Slot)!;

    /// <summary>Stars and relic powers are open.</summary>
    public bool IsRed => Piece.step > GearMath.RedStep;

    public IEnumerable<RoleATTR> Attributes => from id in Row.mAttrList where id >= 0 select (RoleATTR)id;

    public IReadOnlyList<ActiveTaskReward> RelicPowers => EquipArtifactsTable.Instance.GetActivateListById(Slot + 1) ?? [];

    /// <summary>A step multiplies what was forged, so that it adds nothing before the first blows.</summary>
    public bool GrowsByStep => GetEquipAddition(Piece.strLevel, Piece.step) != GetEquipAddition(Piece.strLevel, Piece.step + 1);

    public Cost PriceOfLevel => new(0, mMoneyType.MONEY_GOLD, GearGrowth.PriceOfLevel(Hero, Piece.strLevel));

    /// <summary>The experience that leads to the next refining level.</summary>
    int MissingRefinement => Piece.refineMax - Piece.refineExp;

    /// <summary>The whetstones that one tap takes.</summary>
    public List<PBIntIntEntry> WhetstonesForLevel => GearGrowth.WhetstonesFor(MissingRefinement, GameClient.Instance.GetItemNum);

    public int WhetstonesLacking => GearGrowth.WhetstonesLacking(MissingRefinement, WhetstonesForLevel);

    public long GetAddition(int strlevel, RoleATTR roleAttr, int step) => GearMath.OfStrength(Hero, Slot, roleAttr, strlevel, step);

    public IReadOnlyList<RefineInfo> RefineAddition(int level) => EquipRefineTable.Instance.GetEquipRefine(level)?.mRefineInfoList[Slot] ?? [];

    /// <summary>Each attribute of the piece with its name and a value.</summary>
    public string Lines(Func<RoleATTR, long> value, string between = "\n") =>
        string.Join(between, Attributes.Select(attribute => $"{Dialogs.Text(AttributeNames + (int)attribute)}+{value(attribute)}"));

    public string GetEquipAddition(int level, int step)
    {
        var gear = this;
        return Lines(attribute => gear.GetAddition(level, attribute, step));
    }

    public string RefineLines(int level) => string.Join('\n',
        RefineAddition(level).Select(static bonus => GameClient.Instance.GetAttrStr(bonus.RefineType, bonus.RefineValue, bAttrColor: true)));
}
