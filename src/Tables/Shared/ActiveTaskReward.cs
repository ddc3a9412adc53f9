namespace Veloria.Tables;

/// <summary>One reward: what kind of thing, which one, how many. Some rows keep other triples in it and say so.</summary>
/// <remarks>Name the arguments: several callers think of the type first.</remarks>
public sealed record ActiveTaskReward(int mId, int mType, int mNum);
