/*
 * Reads the pets and serves them by id or as a list of the open ones. Each PetInfo takes its cells
 * in the order in which its properties are declared, so a property may only be added or moved
 * together with its column. The table lists the pets that pass the mOpen filter, and both
 * spellings of the list and of its count read that one list.
 */
namespace Veloria.Tables;

public sealed class PetInfo(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public string mName { get; init; } = row.Text();
    public string mDes { get; init; } = row.Text();
    public string mHead { get; init; } = row.Text();
    public string mRes { get; init; } = row.Text();
    public string mFlag { get; init; } = row.Text();
    public int mType { get; init; } = row.Int();
    public int mQuilty { get; init; } = row.Int();
    /// <summary>The item that stands for the pet; its fragment is this + 200.</summary>
    public int mKeyId { get; init; } = row.Int(Link.Item);
    public int mComNum { get; init; } = row.Int();
    /// <summary>
    /// Any number above 0 opens the pet. A cell that is no number reads as 0 too, but also records
    /// a problem, which costs the whole row.
    /// </summary>
    public bool mOpen { get; init; } = row.Int() > 0;
    public int mAttrId { get; init; } = row.Int(Link.PetAttr);
    /// <summary>Its attack; below 0 none.</summary>
    public int mSkillId { get; init; } = row.Int(Link.Attack);
    public int mGuardId { get; init; } = row.Int();
    public int mAwakeId { get; init; } = row.Int();
    public int mAIRange { get; init; } = row.Int();
    public int mCenterOffer { get; init; } = row.Int();
    public int mFightOffset { get; init; } = row.Int();

    /// <summary>
    /// A quality outside 1 to 4 gives "" and does not throw.
    /// </summary>
    public string GetQualityName() => mQuilty switch { 1 => "b", 2 => "a", 3 => "s", 4 => "ss", _ => "" };
}

public sealed class PetTable() : ListedTable<PetTable, PetInfo>("PetTable", row => new(row), pet => pet.mOpen)
{
    /// <summary>The pets that players can get, in file order.</summary>
    public IReadOnlyList<PetInfo> OpenList => Listed;
    public IReadOnlyList<PetInfo> openList => Listed;
    public int OpenNum => Listed.Count;
    public int openNum => Listed.Count;

    public bool LoadPetTable(string text) => Load(text);

    public PetInfo? GetPetInfoById(int id) => Find(id);
}
