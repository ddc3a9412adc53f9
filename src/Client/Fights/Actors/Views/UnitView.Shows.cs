using System.Numerics;

namespace Veloria.Client;

// Entrance, overlays of hits, death, the final blow and the result poses.
partial class UnitView
{
    const string EntranceClip = "BirthModelAni", Die = "die00", Win = "win00", Fail = "fail00";
    const int OwnEntranceSteps = 60;
    const float EntranceLingers = 6, FinalBlowSeconds = 1;

    sealed record ExModelInfo(SceneObject mObj, Animation? mAni, string Clip);
    sealed record DieModelInfo(SceneObject mObj, Animation? mModelAni, SceneObject? mMeshlObj, string Clip);
    sealed record BirthModelInfo(SceneObject mObj, SceneObject? mMeshlObj, string mPlayAni);

    readonly Dictionary<int, ExModelInfo> mExModelDic = [];
    readonly Dictionary<int, DieModelInfo> mDieModelDic = [];
    BirthModelInfo? mBirthModelInfo;
    SceneObject? m_FinalObj;
    int m_ExAniType, m_ExAniShowTime, m_ExAniTime;

    /// <summary>The kind of its entrance; 0 none.</summary>
    public int BirthType { get; private set; }

    /// <summary>Steps that the entrance lasts.</summary>
    public int BirthOverTime { get; private set; }

    void AddEntrance(int kind)
    {
        var own = role.mBirthType != 0;
        if (kind < 1 || !own && kind > Global.BirthOverTime.Length) return;
        if (DownloadManager.Instance.getObj($"ModelBirth_{kind}") is not SceneObject asset) return;
        var entrance = asset.Copy(root);
        entrance.Name = $"ModelBirth_{kind}";
        entrance.Active = false;
        foreach (var director in entrance.AllBelow<DrakmorBorn>(inactive: true)) director.ani ??= RoleAni;
        AddClip($"Animation/BirthModelAni/BirthModel_ani_{kind}", EntranceClip);
        BirthType = kind;
        BirthOverTime = own ? Global.WorldBirthOverTime.GetValueOrDefault(role.mID, OwnEntranceSteps) : Global.BirthOverTime[kind - 1];
        var clip = own ? Global.WorldBirthPlayAni.GetValueOrDefault(role.mID, Stand) : Global.BirthPlayAni[kind - 1];
        mBirthModelInfo = new(entrance, entrance.Child("MeshAni"), clip);
    }

    /// <summary>One with an entrance of its own stays out of sight until that begins.</summary>
    public void openBirth()
    {
        if (mBirthModelInfo is not { } entrance) return;
        entrance.mObj.Active = true;
        if (role.mBirthType != 0) holder?.Scale = default;
    }

    public void ShowBirth()
    {
        if (mBirthModelInfo is { } entrance)
        {
            openBirth();
            holder?.Scale = Vector3.One;
            m_ExModelAni?.Play(EntranceClip);
            if (entrance.mMeshlObj != null) AddMeshAni(entrance.mMeshlObj);
        }
        Play(mBirthModelInfo?.mPlayAni ?? Stand);
    }

    public void OverBirth()
    {
        if (mBirthModelInfo == null) return;
        LeaveBehind(mBirthModelInfo.mObj, EntranceLingers);
        mBirthModelInfo = null;
        m_ExModelAni?.Stop();
        StopMeshAni();
        RestoreFigure();
    }

    // Below the holder and not at the top of the scene, so that it can't outlive its fight.
    void LeaveBehind(SceneObject effect, float seconds)
    {
        effect.SetParent(effectHolder, keepWorld: true);
        effect.Destroy(seconds);
    }

    void RestoreFigure()
    {
        ResetModel();
        MeshRender?.Enabled = true;
        m_ShadowManager?.Scale = Vector3.One;
        m_ShadowManager?.Position = Vector3.Zero;
    }

    /// <summary>Shows overlay <paramref name="type"/> for some steps, in place of the one before.</summary>
    public void addExAni(int type, string aniname, int AniTime)
    {
        if (!mExModelDic.TryGetValue(type, out var overlay)) return;
        if (type != m_ExAniType) clearExAni();
        m_ExAniType = type;
        m_ExAniShowTime = AniTime;
        m_ExAniTime = 0;
        m_ExModelAni?.Play(overlay.Clip);
        overlay.mObj.Active = true;
        if (overlay.mAni?.IsPlaying(aniname) == false) overlay.mAni.Play(aniname);
    }

    /// <summary>One fixed step.</summary>
    public void checkExAni()
    {
        if (m_ExAniType != 0 && ++m_ExAniTime >= m_ExAniShowTime) clearExAni();
    }

    public void clearExAni()
    {
        if (m_ExAniType == 0 || !mExModelDic.TryGetValue(m_ExAniType, out var overlay)) return;
        m_ExModelAni?.Stop();
        overlay.mAni?.Stop();
        overlay.mObj.Active = false;
        m_ExAniType = 0;
        // The overlay's clip may have been stopped in mid-shiver.
        if (holder != null)
        {
            holder.Position = default;
            holder.Rotation = default;
            holder.Scale = Vector3.One;
        }
    }

    /// <summary>Whether this role's death depends on the blow that kills it.</summary>
    public bool DiesByKind => role.mRoleType != RoleFightType.RoleFight_WorldBoss && role.mDieType < 1;

    /// <summary>The kind of death that is shown.</summary>
    public int DieType { get; private set; }

    /// <summary>Shows a death of a kind and answers the steps that the body stays.</summary>
    public int setDieAni(int type)
    {
        if (type < 0 || type >= Global.DieRemoveTime.Length) type = 0;
        if (!DiesByKind || !mDieModelDic.TryGetValue(type, out var death)) return DiePlainly();
        DieType = type;
        death.mObj.Active = true;
        m_ExModelAni?.Play(death.Clip);
        var pose = Global.DieAni[type] < 0 ? null : hitClips[Global.DieAni[type]];
        if (pose != null) death.mModelAni?.Play(pose);
        if (death.mMeshlObj != null) PlayOnMesh(death.mMeshlObj, Flash);
        Play(pose ?? Die);
        return Global.DieRemoveTime[type];
    }

    int DiePlainly()
    {
        Play(Die);
        if (role.mRoleType == RoleFightType.RoleFight_WorldBoss || role.mDieType < 1) return Global.DieRemoveTime[0];
        addDamEffect(role.mDieEffectList, place, bCheckBreak: false);
        // The glow that follows a flash would bring the faded figure back.
        MeshAni?.Stop(BossGlow);
        return role.mDieType;
    }

    /// <summary>A unit that died in the air has come down: it fades as in death kind 0.</summary>
    public void ShowDeathOnLanding()
    {
        DieType = 0;
        if (mDieModelDic.GetValueOrDefault(0)?.mMeshlObj is { } fade) PlayOnMesh(fade, Flash);
    }

    public void HideDeathModel()
    {
        m_ExModelAni?.Stop();
        mDieModelDic.GetValueOrDefault(DieType)?.mObj.Active = false;
        RestoreFigure();
    }

    /// <summary>The burst of the blow that decides a fight against a boss.</summary>
    public void PlayFinal()
    {
        if (m_FinalObj == null) return;
        LeaveBehind(m_FinalObj, FinalBlowSeconds);
        m_FinalObj.Active = true;
        m_FinalObj = null;
    }

    /// <summary>Steps of the victory pose.</summary>
    public int GetWinTime() => (int)((RoleAni?.Length(Win) ?? 0) * 20);

    public void PlayWin() => ShowResult(won: true);

    public void PlayFail() => ShowResult(won: false);

    void ShowResult(bool won)
    {
        ShowBody();
        ShowHalo(false);
        clearExAni();
        HideDeathModel();
        KeepShadowsOn(place.Y);
        RestoreScale();
        StopMeshAni();
        Objects.delAtkObj();
        Objects.ClearAllTimeObj();
        if (RoleAni?.Play(won ? Win : Fail) == true) RoleAni.PlayQueued(won ? "win01" : "fail01");
        else if (!won) Play(Die);
        addResultEffect(won);
    }
}
