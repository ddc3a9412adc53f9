using System.Numerics;

namespace Veloria.Client;

/// <summary>What is seen of a pet in a fight or a recording. Without a loaded figure it shows only its effects.</summary>
public sealed class PetView(SceneObject root, SceneObject effectHolder)
{
    /// <summary>
    /// A pet often has its master's place on the fight line. It is seen this much lower on the screen, before the team, so that it
    /// hides nobody.
    /// </summary>
    const float BelowTeam = 70;

    Animation? mPetAni;

    public AttackObjects Objects { get; } = new();
    public SkillStage Stage { get; } = new(root);

    /// <summary>Faces towards growing z.</summary>
    public bool Left { get; private set; } = true;

    public void Build(PetInfo row)
    {
        if (DownloadManager.Instance.getObj(row.mRes) is not SceneObject asset) return;
        var ground = new SceneObject("ground", root) { Position = new(0, -BelowTeam, 0) };
        var figure = asset.Copy(ground);
        figure.Name = "pet";
        figure.Position = new(0, row.mFightOffset, 0);
        mPetAni = figure.Get<Animation>();
        AssetStore.Find<SceneObject>("Effect/general/pet_shadow")?.Copy(ground);
    }

    public void setLeft(bool bLeft) => EffectCopies.Face(root, Left = bLeft);

    public void PlayStand() => mPetAni?.Play("stand00");
    public void PlayRun(float fade) => mPetAni?.CrossFade("run00", fade);
    public void PlaySkill() => mPetAni?.Play("att00");

    public void addStartEffects(IReadOnlyList<int> ids)
    {
        for (var i = 0; i < ids.Count; i++)
        {
            if (!EffectCopies.Find(ids[i], out var row, out var asset)) continue;
            var at = new Vector3(EffectCopies.Depth(row, root.Position.X), root.Position.Y - BelowTeam, root.Position.Z);
            var effect = EffectCopies.Make(asset, effectHolder, at);
            EffectCopies.Face(effect, Left);
            Objects.AddStartEffect(effect, row);
        }
    }
}
