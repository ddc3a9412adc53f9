/*
 * Loads the full description of each fighter, from looks and attributes to attacks, effects and
 * death. One reader passes through the row, and each initializer takes the next cell, so the
 * property order has to match the column order. Several cells are only ids, which lead to rows in
 * other tables. Callers take one fighter by id or go through the exposed dictionary.
 */
namespace Veloria.Tables;

public enum RoleFightType
{
    /// <summary>
    /// The table stores these as numbers from 0, so RoleFight_Boss is 2 and RoleFight_TowerBoss is
    /// 6; new members belong at the end to keep existing rows valid.
    /// </summary>
    RoleFight_Normal, RoleFight_Elite, RoleFight_Boss, RoleFight_Player, RoleFight_WorldBoss, RoleFight_TowerElite, RoleFight_TowerBoss,
}

/// <summary>Everything that can fight: heroes (below 1000), monsters, bosses and summons.</summary>
public sealed class RoleData(RowReader row)
{
    public int mID { get; init; } = row.IntOrZero();
    public string mInfo { get; init; } = row.Text();
    public string mName { get; init; } = row.Text();
    public int mHeroType { get; init; } = row.Int();
    public int mHeadID { get; init; } = row.Int(Link.Head);
    public string mModelRes { get; init; } = row.Text();
    public int mCreateMove { get; init; } = row.Int();
    public int mBoneNum { get; init; } = row.Int();
    public int mExModelType { get; init; } = row.Int();
    public RoleFightType mRoleType { get; init; } = (RoleFightType)row.Int();
    public int mBirthType { get; init; } = row.Int();
    public int mRecommend { get; init; } = row.Int();
    /// <summary>1 male, 0 female.</summary>
    public int mSex { get; init; } = row.Int();
    /// <summary>Traits, separated by ';'.</summary>
    public string mIntroduceIds { get; init; } = row.Text();
    public int mStar { get; init; } = row.Int(Link.Star);
    public int mStepID { get; init; } = row.Int();
    public int mQualityID { get; init; } = row.Int(Link.Quality);
    public int mGrow { get; init; } = row.Int();
    public int mAwakeID { get; init; } = row.Int();
    public int mSPID { get; init; } = row.Int(Link.Item);
    public int mIsShow { get; init; } = row.Int();
    /// <summary>
    /// Leads to the attribute set in RoleAttrTable.
    /// </summary>
    public int mAttrID { get; init; } = row.Int(Link.RoleAttr);
    /// <summary>
    /// Stands here because RoleAttrInfo leaves ATTR_MOVE_SPEED out of its set.
    /// </summary>
    public float mMoveSpeed { get; init; } = row.Float();
    public int mHP { get; init; } = row.Int();
    public int mHPAdd { get; init; } = row.Int();
    public int mAtk { get; init; } = row.Int();
    public int mAtkAdd { get; init; } = row.Int();
    public int mDef { get; init; } = row.Int();
    public int mDefAdd { get; init; } = row.Int();
    public int mCri { get; init; } = row.Int();
    public int mCriAdd { get; init; } = row.Int();
    public int mPhyResis { get; init; } = row.Int();
    public int mPhyResisAdd { get; init; } = row.Int();
    public int mPolResis { get; init; } = row.Int();
    public int mPolResisAdd { get; init; } = row.Int();
    public int mCriDam { get; init; } = row.Int();
    public int mHurt { get; init; } = row.Int();
    public int mInjured { get; init; } = row.Int();
    public int mCureX { get; init; } = row.Int();
    public int mCureY { get; init; } = row.Int();
    /// <summary>
    /// Keeps its zeros, unlike the other id lists of a role, so positions here match those in the
    /// cell.
    /// </summary>
    public IReadOnlyList<int> mNorAtkInfo { get; init; } = row.Ints(Link.Attack);
    /// <summary>
    /// Without zeros the later ids move up: 5, 0, 7 becomes 5, 7, so an index is not the position
    /// in the cell.
    /// </summary>
    public IReadOnlyList<int> mSkillAtkInfo { get; init; } = WithoutZeros(row.Ints(Link.Attack));
    public int mPassiveID { get; init; } = row.Int(Link.PassiveSkill);
    public float mBodyWidth { get; init; } = row.Float();
    public float mBodyHight { get; init; } = row.Float();
    public int mDamResist { get; init; } = row.Int();
    public float mFlyResist { get; init; } = row.Float();
    public float mKeepDis { get; init; } = row.Float();
    public int mAtkPre { get; init; } = row.Int();
    public int mMinAtkTime { get; init; } = row.Int();
    public int mUseSkillPre { get; init; } = row.Int();
    public int mRandMove { get; init; } = row.Int();
    public IReadOnlyList<int> mWinEffectList { get; init; } = WithoutZeros(row.Ints(Link.Effect));
    public IReadOnlyList<int> mFailEffectList { get; init; } = WithoutZeros(row.Ints(Link.Effect));
    public IReadOnlyList<int> mDamEffectList { get; init; } = WithoutZeros(row.Ints(Link.Effect));
    /// <summary>Steps of the plain death; 0 and less leave the death to the killing hit.</summary>
    public int mDieType { get; init; } = row.Int();
    /// <summary>
    /// Read after mDieType and apart from it, so the effects are present whatever that value is.
    /// </summary>
    public IReadOnlyList<int> mDieEffectList { get; init; } = WithoutZeros(row.Ints(Link.Effect));

    /// <summary>
    /// Drops only zeros and keeps negative ids. A list without zeros is returned as it came, not
    /// copied. It is static because property initializers can't call instance methods.
    /// </summary>
    static IReadOnlyList<int> WithoutZeros(IReadOnlyList<int> ids) => ids.Contains(0) ? [.. ids.Where(id => id != 0)] : ids;
}

public sealed class RoleTable() : KeyedTable<RoleTable, RoleData>("roleTable", row => new(row))
{
    public IReadOnlyDictionary<int, RoleData> mRoleData => mData;

    public bool loadRoleTable(string text) => Load(text);

    public RoleData? getRoleData(int id) => Find(id);
}
