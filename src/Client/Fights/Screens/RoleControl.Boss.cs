namespace Veloria.Client;

// The life bar of bosses and elites.
partial class RoleControl
{
    const int GuildBossLayer = 1_000_000;

    /// <summary>Steps that the bar of a beaten boss stays.</summary>
    const int BossBarLingers = 40;

    /// <summary>What the right side of the bar shows: the other team's portraits, nothing, or a boss's life.</summary>
    enum BossType { Heroes = -1, None, Boss }

    public BossInfoSet bossInfoSet = new();

    readonly List<Actor> BossList = [];
    BossType mBossType;

    /// <summary>Steps since the boss fell; -1 while none has.</summary>
    int hideBossTime = -1;

    Actor? ShownBoss => mBossType == BossType.Boss && BossList.Count > 0 ? BossList[0] : null;

    public void AddBoss(Actor boss)
    {
        if (ShowDam) return;
        BossList.Add(boss);
        mBossType = BossType.Boss;
        // The one bar stays with whoever came first: an elite that follows its boss doesn't take it over.
        if (BossList[0] == boss || BossList[0].NowHP <= 0) ShowBoss(boss);
    }

    void ShowBoss(Actor boss)
    {
        BossList.Remove(boss);
        BossList.Insert(0, boss);
        hideBossTime = -1;
        bossInfoSet.root.Active = true;
        bossInfoSet.BGSprite.color = boss.RoleData.mRoleType == RoleFightType.RoleFight_Elite ? new(0, 0, 1) : new(1, 0, 0);
        bossInfoSet.splitNumber = Fight.FightType == eFightType.FightType_Guild
            ? GuildBossLayer : HpBarValueTable.Instance.GetHpBarValue(boss.MaxHP);
        bossInfoSet.Begin(boss.RoleData);
        bossInfoSet.action!.AddAll(boss.m_StateManager.StateList);
        bossInfoSet.SetInfo(boss.NowHP);
    }

    public void AddBossState(int tmpId, StateInfo sinfo)
    {
        if (ShownBoss?.TmpID == tmpId) bossInfoSet.action?.Add(sinfo);
    }

    /// <summary>A boss or an elite has fallen. If it was the shown one, the bar passes to the next, or goes after a while.</summary>
    public void HideBossInfo()
    {
        if (ShownBoss is not { NowHP: <= 0 } fallen) return;
        // A boss's fall ends the wave, whoever else still stands.
        if (!fallen.isBoss() && BossList.Find(static unit => unit.NowHP > 0) is { } next) ShowBoss(next);
        else hideBossTime = 0;
    }

    void ResetBossBar()
    {
        BossList.Clear();
        hideBossTime = -1;
        bossInfoSet.action?.RemoveAllState();
        bossInfoSet.root.Active = false;
    }

    void StepBossBar()
    {
        if (ShownBoss is { } boss)
        {
            bossInfoSet.SetInfo(boss.NowHP);
            bossInfoSet.UpdateStates();
        }
        if (hideBossTime < 0 || ++hideBossTime < BossBarLingers) return;
        hideBossTime = -1;
        bossInfoSet.root.Active = false;
    }

    /// <summary>Life in layers of changing colour, with a pale bar that trails the latest blows.</summary>
    [LayoutRecord]
    public sealed class BossInfoSet
    {
        const int UnknownHead = 996;
        const float TrailPace = 3;

        public SceneObject root = null!, beaten = null!;
        [FromLayout] SceneObject stateTemplate = null!;
        public UIFilledSprite hpBar = null!, hpBgBar = null!;
        [FromLayout] UIFilledSprite hpLerpBar = null!;
        public UILabel numText = null!;
        [FromLayout] UILabel bossName = null!;
        public UISprite BGSprite = null!, headIcon = null!;
        [FromLayout] UIGrid bossStates = null!;
        public List<Color> barColors = [];

        /// <summary>Life in one layer.</summary>
        [Fresh] public long splitNumber = 5000;

        internal StateInfoAction? action;

        long currentNum;
        bool isFirst;

        public void Begin(RoleData boss)
        {
            isFirst = true;
            currentNum = 0;
            hpBar.fillAmount = hpLerpBar.fillAmount = 0;
            bossName.text = boss.mName;
            headIcon.SetLargeHead(boss.mHeadID, "Clip");
            if (headIcon.spriteName != "L-" + Digits(boss.mHeadID) || headIcon.sprite == null)
                headIcon.SetPicture("ClipLHeadAtlas1", "L-" + Digits(UnknownHead));
            action?.RemoveAllState();
            action = new(bossStates, stateTemplate);
        }

        /// <summary>The layers that some life reaches into; no life is one empty layer.</summary>
        public long getNum(long hp) => Math.Max(hp - 1, 0) / splitNumber + 1;

        public float getHpbarFillAmount(long hp) => (hp - (getNum(hp) - 1) * splitNumber) / (float)splitNumber;

        public void SetInfo(long hp)
        {
            hpBar.fillAmount = getHpbarFillAmount(hp);
            headIcon.color = hp > 0 ? Color.White : UnitPortrait.Fallen;
            beaten.Active = hp <= 0;
            if (hp <= 0) BGSprite.color = UnitPortrait.Fallen;
            if (getNum(hp) == currentNum) return;
            currentNum = getNum(hp);
            numText.Owner.Parent!.Active = hpBgBar.Owner.Active = currentNum > 1;
            numText.text = "x " + Digits(currentNum);
            hpBar.color = ColourOf(currentNum);
            if (currentNum > 1) hpBgBar.color = ColourOf(currentNum - 1);
        }

        Color ColourOf(long layer) => barColors[(int)((layer - 1) % barColors.Count)];

        public void LerpHpbar(float seconds)
        {
            var trail = hpLerpBar.fillAmount;
            var goal = hpBar.fillAmount;
            if (trail < goal)
            {
                trail = isFirst ? goal : 1;
                isFirst = false;
            }
            hpLerpBar.fillAmount = MathF.Max(goal, float.Lerp(trail, goal, MathF.Min(TrailPace * seconds, 1)));
        }

        public void UpdateStates() => action?.Update();
    }
}
