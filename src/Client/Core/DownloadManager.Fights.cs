using Veloria.Rules;

namespace Veloria.Client;

// What a fight or a replay must have loaded: figures and every effect that their attacks, bullets and states can show.
partial class DownloadManager
{
    /// <summary>Sets of hit overlays and of death models.</summary>
    const int ModelSets = 4;

    /// <summary>Against a world boss fought with so many tickets the lead hero carries a state.</summary>
    const int DoubledFightTickets = 2;

    /// <summary>So many copies of one effect are seen at once when a busy fight hits several units.</summary>
    const int HitsAtOnce = 12;

    public void AddRoleRes(LoadList DownloadList, IEnumerable<int> roleList, IEnumerable<int>? fashionList = null)
    {
        foreach (var id in fashionList ?? [])
        {
            if (FashionTable.Instance.GetFashionById(id) is not { } costume) continue;
            Request(DownloadList, "Role/", costume.mRes);
            addRoleTex(DownloadList, costume.mRes);
        }
        // Summons join at the end, each role once, however they call each other.
        var roles = roleList.Distinct().ToList();
        for (var i = 0; i < roles.Count; i++)
        {
            if (RoleTable.Instance.getRoleData(roles[i]) is not { } role) continue;
            AddRole(DownloadList, role);
            roles.AddRange([.. SummonsOf(role).Except(roles)]);
        }
        AddSharedRes(DownloadList);
    }

    public void AddPetRes(LoadList DownloadList, int petId)
    {
        if (PetTable.Instance.GetPetInfoById(petId) is not { } pet) return;
        Request(DownloadList, "Spirit/", pet.mRes);
        addAtkRes(DownloadList, pet.mSkillId);
    }

    public void addAtkRes(LoadList DownloadList, int Atkid)
    {
        if (AttackInfoTable.Instance.getAttackInfo(Atkid)?.mAtkInfo is not { } attack) return;
        AddEffects(DownloadList, attack.mEffectInfoList);
        foreach (var id in attack.mAtkCountInfoList)
            switch (attack.mAtkType)
            {
                case AtkType.Atk_Far when FlyInfoTable.Instance.getFlyInfo(id) is { } bullet:
                    addFlyRes(DownloadList, bullet);
                    break;
                case AtkType.Atk_AddState:
                    foreach (var state in AtkCountInfoTable.Instance.getAttackCountInfo(id)?.mDamInfo.mAddStateList ?? []) addStateRes(DownloadList, state);
                    break;
                case AtkType.Atk_Near or AtkType.Atk_MovePos or AtkType.Atk_MovePosFar or AtkType.Atk_ChangePos:
                    addAtkCountRes(DownloadList, id);
                    break;
            }
    }

    public void addAtkCountRes(LoadList DownloadList, int countid)
    {
        if (AtkCountInfoTable.Instance.getAttackCountInfo(countid)?.mDamInfo is not { } hit) return;
        AddEffects(DownloadList, hit.mDamModelResList, HitsAtOnce);
        foreach (var state in hit.mAddStateList) addStateRes(DownloadList, state);
    }

    public void addFlyRes(LoadList DownloadList, FlyInfo fly) => AddBullet(DownloadList, fly, []);

    public void addStateRes(LoadList DownloadList, int stateid) =>
        AddEffects(DownloadList, SkillStateInfoTable.Instance.getSkillStateInfo(stateid)?.mAddStateInfo.mStateResList ?? []);

    public void addEffect(LoadList DownloadList, int effectid, int copies = 1)
    {
        if (EffectInfoTable.Instance.getEffectInfo(effectid)?.mEffectRes is { } name)
            DownloadList.TryAdd(name, addRoleResInfo("Effect/" + name, !name.Contains("_Sound", StringComparison.Ordinal), copies));
    }

    public void addRoleTex(LoadList DownloadList, string TexName) => DownloadList.TryAdd(TexName + "Tex", addRoleResInfo("RolePNG/" + TexName, false));

    void AddRole(LoadList list, RoleData role)
    {
        Request(list, "Role/", role.mModelRes);
        foreach (var attack in role.mNorAtkInfo.Concat(role.mSkillAtkInfo)) addAtkRes(list, attack);
        AddEffects(list, [.. role.mWinEffectList, .. role.mFailEffectList, .. role.mDieEffectList]);
        AddEffects(list, role.mDamEffectList, HitsAtOnce);
        if (role.mRoleType != RoleFightType.RoleFight_WorldBoss) addRoleTex(list, role.mModelRes);
        if (role.mBirthType >= 1) AddEntrance(list, role.mBirthType);
    }

    static IEnumerable<int> SummonsOf(RoleData role) =>
        from skill in role.mSkillAtkInfo
        let attack = AttackInfoTable.Instance.getAttackInfo(skill)?.mAtkInfo
        where attack?.mAtkType == AtkType.Atk_Call
        from id in attack!.mAtkCountInfoList
        let call = CallInfoTable.Instance.getCallInfo(id)
        where call != null
        select call.mCallID;

    void AddSharedRes(LoadList list)
    {
        if (FightRender.Instance.FightType == eFightType.FightType_WORLDBOSS && GameClient.Instance.FightTarget.BossTickets == DoubledFightTickets)
            addStateRes(list, Global.WorldBossBeResistID);
        addStateRes(list, Global.BossBeResistID);
        addEffect(list, Global.AddHPEffectID);
        addAtkRes(list, Global.BossBeResistAtkID);
        for (var set = 1; set <= ModelSets; set++)
        {
            Request(list, "Effect/rolebruise/", $"ModelEx{set}");
            Request(list, "Effect/roledeath/", $"ModelDie{set}");
        }
        for (var kind = 1; kind <= Global.BirthOverTime.Length; kind++) AddEntrance(list, kind);
    }

    void AddBullet(LoadList list, FlyInfo fly, HashSet<int> seen)
    {
        if (!seen.Add(fly.mID)) return;
        AddEffects(list, fly.mFlyModelResList);
        foreach (var hit in fly.mAtkCountInfoList) addAtkCountRes(list, hit);
        AddEffects(list, fly.mEffectInfoList);
        foreach (var id in fly.mBombInfoList)
            if (FlyInfoTable.Instance.getFlyInfo(id) is { } bomb) AddBullet(list, bomb, seen);
    }

    void AddEffects(LoadList list, IReadOnlyList<int> ids, int copies = 1)
    {
        foreach (var id in ids) addEffect(list, id, copies);
    }

    void AddEntrance(LoadList list, int kind) => Request(list, "Effect/rolebirth/", $"ModelBirth_{kind}");

    void Request(LoadList list, string folder, string key) => list.TryAdd(key, addRoleResInfo(folder + key, false));
}
