using System.Globalization;
using System.Numerics;
using static Veloria.Tables.RoleFightType;

namespace Veloria.Client;

// Puts a unit together. Only a missing figure fails; every other missing asset is left out.
partial class UnitView
{
    /// <summary>Higher figures would have their heads behind the clock where the view is nearest, or leap out of it when they enter.</summary>
    const float Tallest = 385;

    const float NominalHeight = 200, BarAboveHead = 50, BarNearer = 99;
    const string General = "Effect/general/";

    static readonly string[][] bodyPaths =
    [
        Global.BodyBipPos1, Global.BodyBipPos2, Global.BodyBipPos3, Global.BodyBipPos4, Global.BodyBipPos5,
        Global.BodyBipPos6, Global.BodyBipPos7, Global.BodyBipPos8, Global.BodyBipPos9, Global.BodyBipPos10,
    ];

    /// <summary>Plays the clips that move overlays, death models, the entrance and the figure's holder.</summary>
    Animation? m_ExModelAni;

    /// <summary>The ten points of the body, by <see cref="EffectBodyPos"/>; null where the figure has none.</summary>
    public List<SceneObject?> BodyPosList { get; } = [];

    /// <summary>The figure itself.</summary>
    public SceneObject? Model => model;

    /// <summary>How much larger than its figure a unit of this class is.</summary>
    float Enlargement => role.mRoleType switch
    {
        RoleFight_Boss or RoleFight_WorldBoss or RoleFight_TowerBoss => BossScale,
        RoleFight_Elite or RoleFight_TowerElite => EliteScale,
        _ => 1,
    };

    bool IsGreat => role.mRoleType is RoleFight_Elite or RoleFight_Boss or RoleFight_WorldBoss or RoleFight_TowerElite or RoleFight_TowerBoss;

    /// <param name="roleData">The unit's role.</param>
    /// <param name="bLeft">It belongs to the left side, the player's.</param>
    /// <param name="bControl">The player steers it.</param>
    /// <param name="birthtype">Its entrance, unless the role has one of its own; below 1 none.</param>
    /// <param name="fashionId">Its costume; 0 none.</param>
    /// <param name="onlyDeath">Its kind of death, where that is known beforehand: the other models are not made.</param>
    /// <returns>False when the figure is not loaded.</returns>
    public bool Build(RoleData roleData, bool bLeft, bool bControl, int birthtype, int fashionId, int? onlyDeath = null)
    {
        role = roleData;
        OfLeftSide = bLeft;
        if (role.mRoleType is RoleFight_Boss or RoleFight_WorldBoss && Packaged(General + "final_show", root) is { } final)
        {
            final.Position = new(0, role.mBodyHight / 2, 0);
            final.Active = false;
            m_FinalObj = final;
        }
        var name = (fashionId == 0 ? null : FashionTable.Instance.GetFashionById(fashionId)?.mRes) ?? role.mModelRes;
        if (DownloadManager.Instance.getObj(name) is not SceneObject figure) return false;

        AddFigure(figure);
        if (role.mRoleType is RoleFight_Normal or RoleFight_TowerElite) AddHealthBar();
        size *= Enlargement;
        setLeft(bLeft);
        if (IsGreat && AssetStore.Find<AnimationClip>("Animation/Boss") is { } glow) MeshAni?.AddClip(glow, BossGlow);
        Height = MeshRender == null ? role.mBodyHight : MeshRender.Top - root.WorldPosition.Y;
        KeepOnScreen();
        PlayBossAni();
        AddShadows(bLeft, bControl);
        m_ExModelAni = AddPlayer(root);
        if (role.mRoleType != RoleFight_WorldBoss)
        {
            AddOverlays();
            AddDeathModels(DownloadManager.Instance.getObj(name + "Tex") as Texture, onlyDeath);
        }
        AddEntrance(role.mBirthType > 0 ? role.mBirthType : birthtype);
        return true;
    }

    void KeepOnScreen()
    {
        if (model == null || Height <= Tallest) return;
        FlashScale = model.Scale *= Tallest / Height;
        Height = Tallest;
    }

    void AddFigure(SceneObject figure)
    {
        holder = new("model", root);
        model = figure.Copy(holder);
        model.Name = "model";
        model.Position = ModelPos = new(0, 0, role.mCreateMove);
        FlashScale = model.Scale;
        RoleAni = model.Get<Animation>();
        RoleAni?.SetSpeed(Stand, FightingBreath);
        MeshRender = model.AllBelow<SkinnedMeshRenderer>(inactive: true).FindLast(static skin => skin.Owner.Name == "rolemesh");
        if (MeshRender != null)
        {
            mRoleAnimation = MeshRender.Owner.Add<RoleAnimation>();
            MeshAni = AddPlayer(MeshRender.Owner);
        }
        foreach (var path in bodyPaths[role.mBoneNum is >= 2 and <= 10 ? role.mBoneNum - 1 : 0]) BodyPosList.Add(model.Find(path));
    }

    // The bar is laid out like a window; here it is turned to the fight camera.
    void AddHealthBar()
    {
        if (Packaged("Prefabs/HPBar", root) is not { } bar) return;
        bar.SetLayer(root.Layer);
        bar.Position = new(BarNearer, role.mBodyHight + BarAboveHead, 0);
        bar.Rotation = new(0, 270, 0);
        MyHpBar = bar.Get<EnemyHpBar>();
    }

    void AddShadows(bool bLeft, bool bControl)
    {
        m_ShadowManager = new("Shadow", root);
        var main = bLeft ? "mycontrol_shadow" : role.mRoleType == RoleFight_WorldBoss ? null : IsGreat ? "boss_shadow" : "actor_shadow";
        m_ShadowObj = main == null ? null : Packaged(General + main, m_ShadowManager);
        if (m_ShadowObj != null && bLeft)
        {
            m_ShadowObj2 = Packaged(General + "player_shadow", m_ShadowManager);
            m_ShadowObj2?.Name = "Shadow2";
            SetPoint(bControl);
        }
        m_ShadowObj ??= new("", m_ShadowManager);
        m_ShadowObj.Name = "Shadow";
    }

    void AddOverlays()
    {
        foreach (var (key, overlay) in NumberedParts("ModelEx", "exmodel"))
        {
            var clip = AddClip($"Animation/ExModelAni/ExModel_ani_{key}", $"ExModelAni{key}");
            overlay.Scale = new(role.mBodyHight / NominalHeight);
            mExModelDic[key] = new(overlay, WithHitClips(overlay), clip);
        }
    }

    void AddDeathModels(Texture? skin, int? only)
    {
        foreach (var (key, death) in NumberedParts("ModelDie", "diemodel", only))
        {
            var clip = AddClip($"Animation/DieModelAni/DieModel_ani_{key}", $"DieModelAni{key}");
            if (death.GetBelow<RandDieAni>(inactive: true) is { } pace)
                m_ExModelAni?.SetSpeed(clip, root.World.Looks.Range(pace.minSpeed, pace.maxSpeed));
            if (skin != null && death.Child("CUT_Plane") is { } pieces)
                foreach (var piece in pieces.AllBelow<Visual>(inactive: true)) piece.OwnMaterial?.MainTexture = skin;
            mDieModelDic[key] = new(death, WithHitClips(death.Child("Model")), death.Child("MeshAni"), clip);
        }
    }

    /// <summary>Copies the role's set of an asset whose children are called like "ModelEx_3", and hides each of them.</summary>
    IEnumerable<(int Key, SceneObject Part)> NumberedParts(string asset, string name, int? only = null)
    {
        if (DownloadManager.Instance.getObj($"{asset}{role.mExModelType}") is not SceneObject set) yield break;
        var copy = only == null ? set.Copy(root) : new(name, root);
        copy.Name = name;
        if (only != null) set.Child($"{asset}_{only}")?.Copy(copy);
        foreach (var part in copy.Children)
        {
            part.Active = false;
            if (int.TryParse(part.Name.Replace(asset + "_", "", StringComparison.Ordinal), CultureInfo.InvariantCulture, out var key))
                yield return (key, part);
        }
    }

    string AddClip(string path, string name)
    {
        if (AssetStore.Find<AnimationClip>(path) is { } clip) m_ExModelAni?.AddClip(clip, name);
        return name;
    }

    /// <summary>Gives a part with its own animation player the figure's hit clips, so that both flinch together.</summary>
    Animation? WithHitClips(SceneObject? part)
    {
        if (part?.Get<Animation>() is not { } player) return null;
        foreach (var name in hitClips)
            if (RoleAni?.GetClip(name) is { } clip) player.AddClip(clip, name);
        return player;
    }

    static SceneObject? Packaged(string path, SceneObject parent) => AssetStore.Find<SceneObject>(path)?.Copy(parent);

    static Animation AddPlayer(SceneObject on) => (Animation)on.Add(new Animation { playAutomatically = false });
}
