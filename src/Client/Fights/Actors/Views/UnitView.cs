using System.Numerics;

namespace Veloria.Client;

/// <summary>
/// All that is seen of one unit: figure, shadows, health bar, effects, entrance, death and result poses. It knows no
/// rules and is told what to show, by a fighting unit or by a recording.
/// </summary>
/// <param name="root">The unit's own object: z runs along the fight line, y is the height, x the drawing depth.</param>
/// <param name="effectHolder">Takes the effects that don't move with the unit; it stands at the origin.</param>
public sealed partial class UnitView(SceneObject root, SceneObject effectHolder)
{
    public const float BossScale = 1.4f, EliteScale = 1.4f;

    const float Fade = 0.1f;

    /// <summary>How much faster than elsewhere a standing figure breathes, so that a pause between attacks looks like one.</summary>
    const float FightingBreath = 1.8f;

    const string Stand = "stand00";

    static readonly string[] hitClips = ["bruise00", "bruise01", "bruise02"];

    RoleData role = null!;
    SceneObject? holder, model, m_ShadowManager, m_ShadowObj, m_ShadowObj2;
    SkinnedMeshRenderer? MeshRender;
    EnemyHpBar? MyHpBar;
    Vector3 FlashScale = Vector3.One, ModelPos;
    float size = 1;

    public SceneObject Root => root;
    public SceneObject EffectHolder => effectHolder;
    public AttackObjects Objects { get; } = new();
    public SkillStage Stage { get; } = new(root);

    /// <summary>Plays the figure's own clips.</summary>
    public Animation? RoleAni { get; private set; }

    /// <summary>It belongs to the player's side.</summary>
    public bool OfLeftSide { get; private set; }

    /// <summary>Faces towards growing z, as the left side does.</summary>
    public bool Left { get; private set; } = true;

    public Vector3 LeftRoleScale => new(size * Lanes.SizeOn(Lane));
    public Vector3 RightRoleScale => EffectCopies.RightScale * size * Lanes.SizeOn(Lane);

    public void setLeft(bool bLeft)
    {
        Left = bLeft;
        root.Rotation = bLeft ? default : EffectCopies.RightRota;
        RestoreScale();
        // Mirrored once more, so that it empties to the left whichever way the unit faces.
        MyHpBar?.Owner.Scale = bLeft ? Vector3.One : EffectCopies.RightScale;
    }

    /// <summary>Units farther back on the ground are smaller.</summary>
    public void Shrink(float factor)
    {
        size *= factor;
        Height *= factor;
        root.Scale *= factor;
    }

    /// <summary>Forgets enlargement and shrinking, but for a figure that is too tall to pose; the next turn shows it.</summary>
    public void ResetScale() =>
        size = role.mRoleType == RoleFightType.RoleFight_Player ? MathF.Min(1, ShowModel.TallestPose / FlashScale.Y) : 1;

    public void RestoreScale() => root.Scale = Left ? LeftRoleScale : RightRoleScale;

    /// <summary>Undoes what an entrance, an overlay, a death or a hiding attack did to the figure.</summary>
    public void ResetModel()
    {
        if (holder == null || model == null) return;
        holder.Position = default;
        holder.Rotation = default;
        holder.Scale = Vector3.One;
        model.Position = ModelPos;
        model.Rotation = default;
        model.Scale = FlashScale;
    }

    public bool HasClip(string clip) => RoleAni?.HasClip(clip) == true;
    public void Play(string clip) => RoleAni?.Play(clip);
    public void CrossFade(string clip) => RoleAni?.CrossFade(clip, Fade);
    public void StopClip() => RoleAni?.Stop();

    /// <summary>Answers whether the clip was started.</summary>
    public bool PlayUnlessPlaying(string clip) => RoleAni is { } player && !player.IsPlaying(clip) && player.Play(clip);

    /// <summary>Plays hit clip <paramref name="act"/>, below 0 any of the three. Answers its name, or "" when it runs already.</summary>
    public string PlayHitClip(int act)
    {
        var clip = act < 0 ? hitClips[root.World.Looks.Range(0, hitClips.Length)] : act < hitClips.Length ? hitClips[act] : $"bruise0{act}";
        if (act >= 0) return PlayUnlessPlaying(clip) ? clip : "";
        Play(clip);
        return clip;
    }

    /// <param name="what">1 the whole unit, 2 only its shadow, anything else only the figure.</param>
    public void Hide(int what, bool hidden)
    {
        if (what == 2)
        {
            m_ShadowManager?.Active = !hidden;
            return;
        }
        model?.Scale = hidden ? default : FlashScale;
        if (what != 1) return;
        if (hidden) StopMeshAni();
        root.Active = !hidden;
    }

    /// <summary>Ends every kind of <see cref="Hide"/>, also that of an attack that was broken off.</summary>
    public void ShowBody()
    {
        model?.Scale = FlashScale;
        m_ShadowManager?.Active = true;
        root.Active = true;
    }

    public void Banish(bool banished)
    {
        if (banished) root.Scale = default;
        else RestoreScale();
        m_ShadowManager?.Active = !banished;
    }

    /// <summary>
    /// The unit that the player steers stands on the golden ring, its companions on the green one. Its halo is seen where another unit
    /// stands before the ring.
    /// </summary>
    public void SetPoint(bool led)
    {
        ShowHalo(led);
        m_ShadowObj?.Active = led;
        m_ShadowObj2?.Active = !led;
    }

    public void KeepShadowsOn(float groundY)
    {
        var at = new Vector3(0, root.Scale.Y == 0 ? 0 : (groundY - place.Y) / root.Scale.Y, 0);
        m_ShadowObj?.Position = at;
        m_ShadowObj2?.Position = at;
    }

    public void SetHp(float share) => MyHpBar?.SetHp(share);
}
