namespace Veloria.Client;

/// <summary>A hero's experience bar on its way from before a fight to after it.</summary>
public sealed class AddExpInfo(PBLevelInfo before, PBRewardExp after)
{
    const float Seconds = 2;

    readonly float LastAmount = Share(after.curExp, after.maxExp);

    /// <summary>Seconds for a whole bar: many levels take no longer than one.</summary>
    readonly float AddSpeed = Seconds / (Math.Max(after.level - before.level, 0) + 1);

    int AddLevel = after.level - before.level;

    public float AddAmount { get; private set; } = Share(before.curExp, before.maxExp);
    public bool bAddOver { get; private set; }

    /// <summary>The hero could learn nothing more.</summary>
    public bool bFullExp { get; } = before.curExp == before.maxExp && after.level == before.level;

    /// <summary>The level that the bar has come to.</summary>
    public int Level => after.level - Math.Max(AddLevel, 0);

    static float Share(int exp, int most) => most < 1 ? 1 : MathF.Min(exp / (float)most, 1);

    /// <summary>Answers whether the bar ran over into a new level.</summary>
    public bool Advance(float seconds)
    {
        if (bAddOver) return false;
        AddAmount += seconds / AddSpeed;
        if (AddLevel <= 0 && AddAmount > LastAmount)
        {
            AddAmount = LastAmount;
            bAddOver = true;
        }
        if (AddAmount <= 1) return false;
        AddAmount = 0;
        AddLevel--;
        return true;
    }
}
