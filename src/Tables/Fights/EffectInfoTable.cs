using System.Numerics;

namespace Veloria.Tables;

public enum EffectDepth { Depth_Mine, Depth_Back, Depth_Front }

public enum EffectAddPos { Effect_None, Effect_Body, Effect_HitPoint, Effect_BodyHead, Effect_SceneMid }

public enum EffectBodyPos
{
    Body_Head, Body_RHand, Body_LHand, Body_RForearm, Body_LForearm, Body_Spine1, Body_RCalf, Body_LCalf, Body_RFoot, Body_LFoot,
    Body_BodyCount, Body_FootStep = 20, Body_AllBody, Body_BodyHead, Body_BodyMid,
}

public sealed class EffectInfo(RowReader row)
{
    public int mID { get; init; } = row.IntOrZero();
    public string mEffectRes { get; init; } = row.Text();
    public EffectDepth mEffectDepth { get; init; } = (EffectDepth)row.Int();
    public EffectAddPos mEffectAddPos { get; init; } = (EffectAddPos)row.Int();
    public IReadOnlyList<EffectBodyPos> mEffectBodyPosList { get; init; } = BodyPositions(row.Ints());
    public Vector3 mEffectBodyMove { get; init; } = row.Vector3();
    /// <summary>Steps to live; below 1 as long as the attack that made it.</summary>
    public int mEffectTime { get; init; } = row.Int();
    public int mAddAni { get; init; } = row.Int();
    public bool mBreak { get; init; } = row.UnlessZero();
    /// <summary>0 for any attacker, 1 only for the unit that the player steers, 2 for all but that one.</summary>
    public int mCreateType { get; init; } = row.Int();

    static IReadOnlyList<EffectBodyPos> BodyPositions(IReadOnlyList<int> cells)
    {
        if (cells.Count == 0) return [];
        var positions = new List<EffectBodyPos>();
        foreach (var cell in cells)
            if (cell != (int)EffectBodyPos.Body_AllBody) positions.Add((EffectBodyPos)cell);
            else for (var each = EffectBodyPos.Body_Head; each < EffectBodyPos.Body_BodyCount; each++) positions.Add(each);
        return positions;
    }
}

public sealed class EffectInfoTable() : KeyedTable<EffectInfoTable, EffectInfo>("effectinfoTable", row => new(row))
{
    public IReadOnlyDictionary<int, EffectInfo> mEffectInfoData => mData;

    public bool loadEffectInfoTable(string text) => Load(text);

    public EffectInfo? getEffectInfo(int id) => Find(id);
}
