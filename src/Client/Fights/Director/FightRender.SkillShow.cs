using static Veloria.Client.FightState;

namespace Veloria.Client;

// A great skill stops time for a moment and puts its caster before a dark stage.
partial class FightRender
{
    const float ShowSkillSeconds = 0.5f;
    const string ShowSkillMaskPath = "Effect/general/ShowSkillMask", PlayerShowSkillPath = "Effect/general/PlayerShowSkill";

    readonly List<Actor> mShowSkillList = [];
    Pet? mShowPetSkill;
    SceneObject? ShowSkillMask;

    /// <summary>Real seconds, since game time stands still.</summary>
    float ShowSkillTime;

    static void AddSkillShow(LoadList list)
    {
        foreach (var effect in (string[])[ShowSkillMaskPath, PlayerShowSkillPath]) list.TryAdd(effect, Loader.addRoleResInfo(effect, true));
    }

    public void SetShowSkill(Actor SkillActor, int SkillID)
    {
        if (!isFight()) return;
        SkillActor.SetShowSkill(Copy(PlayerShowSkillPath), SkillID);
        mShowSkillList.Add(SkillActor);
        BeginShowSkill();
    }

    public void SetShowPetSkill(Pet skillPet)
    {
        if (!isFight()) return;
        skillPet.SetShowSkill(Copy(PlayerShowSkillPath));
        mShowPetSkill = skillPet;
        BeginShowSkill();
    }

    SceneObject? Copy(string effect) =>
        AssetStore.Find<SceneObject>(effect) is { } asset ? EffectCopies.Make(asset, EffectManager!, asset.Position) : null;

    void BeginShowSkill()
    {
        m_FightState = FightState_ShowSkill;
        ShowSkillTime = 0;
        ShowSkillMask = Copy(ShowSkillMaskPath);
        ShowSkillMask?.Position = ShowSkillMask.Position with { Z = MidPoint };
        Time.Scale = 0;
    }

    void RunShowSkill()
    {
        ShowSkillTime += Time.RealDelta;
        if (ShowSkillTime >= ShowSkillSeconds) EndShowSkill();
    }

    /// <summary>
    /// Also called before every other change of state: the step that starts a skill show can end the wave or the fight as well.
    /// </summary>
    void EndShowSkill()
    {
        if (m_FightState != FightState_ShowSkill) return;
        m_FightState = FightState_Fight;
        foreach (var caster in mShowSkillList) caster.SetBasePos();
        mShowPetSkill?.SetBasePos();
        ForgetShowSkill();
        Time.Scale = Bar.GameSpeed;
    }

    void ForgetShowSkill()
    {
        mShowSkillList.Clear();
        mShowPetSkill = null;
        EffectCopies.Remove(ShowSkillMask);
        ShowSkillMask = null;
    }
}
