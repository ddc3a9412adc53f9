namespace Veloria.Server;

partial class Player
{
    const int PlainFrame = 1000;

    public bool HasBoughtFromTrader { get; set; }

    /// <summary>The first change of the name is free.</summary>
    public bool HasRenamed { get; set; }

    public void Rename(string wish, Func<string, bool> isTaken)
    {
        var name = PlayerText.Plain(wish);
        if (name == "") throw new Refusal("A name needs at least one letter.");
        if (name.Length > ProfileRules.MaxName) throw new Refusal($"A name has at most {ProfileRules.MaxName} letters.");
        // Asked again, since the answer was lost on its way.
        if (name == Name) return;
        if (isTaken(name)) throw new Refusal("Somebody else goes by this name.");
        if (HasRenamed) Pay(mMoneyType.MONEY_DIAMOND, ProfileRules.NamePrice);
        HasRenamed = Name != "";
        Name = name;
    }

    public void SetSignature(string sign)
    {
        var plain = PlayerText.Plain(sign);
        if (plain.Length > FriendRules.MaxSignature) throw new Refusal($"A signature has at most {FriendRules.MaxSignature} letters.");
        Sign = plain;
    }

    public void SetPortrait(int icon, int frame)
    {
        if (icon != Icon && !Heroes.ContainsKey(icon)) throw new Refusal("Only your own heroes lend you their face.");
        if (!Frames().Contains(frame)) throw new Refusal("You haven't earned this frame yet.");
        Icon = icon;
        Frame = frame;
    }

    /// <summary>The frames that the player has earned, as the frames' descriptions say.</summary>
    public List<int> Frames()
    {
        (int Frame, bool Earned)[] frames =
        [
            (PlainFrame, true),
            (1001, Stages.Count >= 20),
            (1002, HasWonChapter(104)),
            (1003, HasWonChapter(108)),
            (1004, HasWonChapter(112)),
            (1005, HasWonChapter(116)),
            (1006, HasReached(StandingKind.TowerFloor, 20)),
            (1007, HasReached(StandingKind.TowerFloor, 60)),
            (1008, Heroes.Count >= 20),
            (1009, Heroes.Count >= 50),
            (1010, Draws.LuxuryDraws >= 30),
            (1011, Draws.LuxuryDraws >= 100),
            (1012, Recharged > 0),
            (1013, HasReached(StandingKind.ArenaPlace, 500)),
            (1014, HasReached(StandingKind.ArenaPlace, 10)),
            (1015, ChipContest.Wins >= 50),
            (1016, TotalBossDamage >= FrameBossDamage),
            (1017, DragonsSlain > 0),
            (1018, HasBoughtFromTrader),
        ];
        return [.. frames.Where(frame => frame.Earned).Select(frame => frame.Frame)];
    }
}
