namespace Veloria.Client;

// The skill buttons of the steered hero and of the pet, their cool-downs, and the face that announces a skill.
partial class RoleControl
{
    const float LeastShade = 0.01f, FaceSeconds = 4;

    /// <summary>The attack button, then one for each skill.</summary>
    public List<MobUIClickButton> m_RoleAtkBtn = [];
    public List<UIFilledSprite> m_RoleCDBtn = [];
    public List<UILabel> m_RoleCDNum = [];
    public List<SceneObject> m_RoleCDReady = [];
    [FromLayout] List<Animation> m_RoleCDReadyAni = [];

    public MobUIClickButton petAtkBtn = null!;
    [FromLayout] UIFilledSprite petCDBtn = null!;
    public UILabel petCDNum = null!;
    public SceneObject petCDReady = null!;
    [FromLayout] Animation petCDReadyAni = null!;

    [FromLayout] SceneObject FaceAddObj = null!;

    SceneObject? FaceBase;

    /// <summary>What one button shows of its skill's rest.</summary>
    readonly record struct CoolDown(UIFilledSprite Shade, UILabel Seconds, SceneObject Ready, Animation ReadyAni)
    {
        public void Cover()
        {
            Ready.Active = false;
            Show(1, "");
        }

        /// <param name="barred">A state forbids the skill for a moment. A ready one keeps its glow meanwhile.</param>
        public void Show(int rested, int most, bool barred)
        {
            var left = most - rested;
            if (left > 0)
            {
                Ready.Active = false;
                Show(left / (float)most, Digits(left / FightRules.StepsPerSecond + 1));
                return;
            }
            Show(barred ? 1 : 0, "");
            if (Ready.Active) return;
            Ready.Active = true;
            ReadyAni.Play();
        }

        void Show(float share, string seconds)
        {
            Shade.fillAmount = share < LeastShade ? 0 : share;
            Shade.Enabled = share > 0;
            Seconds.text = seconds;
        }
    }

    CoolDown SkillCoolDown(int index) => new(m_RoleCDBtn[index], m_RoleCDNum[index], m_RoleCDReady[index], m_RoleCDReadyAni[index]);

    CoolDown PetCoolDown => new(petCDBtn, petCDNum, petCDReady, petCDReadyAni);

    static SkillDetailInfo? PetSkill =>
        Fight.PetPlayerCtrl?.GetPetSkill() is { } skill ? SkillDetailInfoTable.Instance.getSkillDetailData(skill.mId) : null;

    void ResetSkills()
    {
        for (var i = 0; i < m_RoleCDBtn.Count; i++) SkillCoolDown(i).Cover();
        PetCoolDown.Cover();
        LoadFace(Client.mControlID);
    }

    void LoadFace(int roleId)
    {
        // Who only trains wears no costume.
        var costume = HasNoClock ? 0 : Fight.FightHeroData.GetValueOrDefault(roleId)?.suits ?? 0;
        FaceBase = AssetStore.Find<SceneObject>(FightFace.PathOf(roleId, costume));
    }

    public void setHeroSkillIcon()
    {
        InitPlayerCtrlandNPC();
        UpdateRoleAtkBtn();
    }

    public void UpdateRoleAtkBtn()
    {
        if (Hero is not { } hero) return;
        for (var i = 0; i < m_RoleCDBtn.Count; i++)
        {
            var id = hero.RoleData.mSkillAtkInfo.ElementAtOrDefault(i);
            ShowSkill(m_RoleAtkBtn[i + 1], i < hero.SkillCDList.Count, SkillDetailInfoTable.Instance.getSkillDetailData(id));
        }
        ShowSkill(petAtkBtn, PetSkill != null, PetSkill);

        static void ShowSkill(MobUIClickButton button, bool shown, SkillDetailInfo? skill)
        {
            button.Owner.Active = shown;
            if (skill != null) button.mSprite!.SetPicture(skill.mAtlas, Digits(skill.mID));
        }
    }

    public void resetCDTime()
    {
        if (Hero is { } hero) ShowCoolDowns(hero);
        if (PetSkill == null) return;
        if (Fight.PetPlayerCtrl!.isDie()) PetCoolDown.Cover();
        else PetCoolDown.Show(Fight.PetSkillCD, Fight.PetSkillMaxCD, barred: false);
    }

    void ShowCoolDowns(Actor hero)
    {
        // A press during a skill is remembered for a second only, which most skills outlast.
        var barred = hero.m_StateManager.isNoSkill() || hero.m_State == RoleState.Role_SkillAttack;
        for (var i = 0; i < hero.SkillCDList.Count && i < m_RoleCDBtn.Count; i++)
        {
            if (hero.isDie()) SkillCoolDown(i).Cover();
            else SkillCoolDown(i).Show(hero.SkillCDList[i].mCDTime, hero.SkillCDList[i].mCDMaxTime, barred);
        }
    }

    static void UseSkill(int index)
    {
        if (Fight.isFight() && Hero is { } hero && index < hero.SkillCDList.Count) hero.UISetAtk(index);
    }

    static void UsePetSkill()
    {
        if (Fight.isFight()) Fight.PetPlayerCtrl?.PetAtk();
    }

    public void PlayFace() => FaceBase?.Copy(FaceAddObj).Destroy(FaceSeconds);
}
