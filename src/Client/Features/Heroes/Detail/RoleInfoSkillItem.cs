namespace Veloria.Client;

/// <summary>The row of an active skill. Pressed, it describes the skill in a tip that all rows of a list share.</summary>
public sealed class RoleInfoSkillItem : Component
{
    const int LevelWord = 1358, Cooldown = 1533, FromTraining = 1056, ShortensCooldowns = 8;

    [FromLayout] UILabel? SkillName, skillCdLabel;
    [FromLayout] UISprite? SkillSprite, typeIcon;

    /// <summary>Stands outside the list, which would clip it; its label takes the text.</summary>
    [FromLayout] SceneObject? ParentTips;

    int heroId, skillIndex;
    string tip = "";

    static readonly PressTable<RoleInfoSkillItem> releases = new PressTable<RoleInfoSkillItem>()
        .OnPrefix<string>("SkillAddBtn", static (row, _) => ReqSkillUpRequest(row.skillIndex, row.heroId))
        .OnPrefix<string>("SkillItem", static (row, _) => row.ReleaseTips());

    public void OnGetChildrenMessage(SceneObject pressed) => ShowTips(pressed == Owner);

    public void OnGetPressMessageOver(SceneObject pressed) => releases.Run(this, pressed);

    public void OnPress(bool down)
    {
        // Also after a drag, which ends without a release message.
        if (!down) ReleaseTips();
    }

    protected override void SwitchedOff() => ShowTips(false);

    /// <param name="skilllvl">The level that the skill starts at; 0 shows no level value.</param>
    /// <param name="practiceAddLv">The level that training has raised it to.</param>
    public void SetSkillInfo(int id, int skilllvl, int index, int hid, int practiceAddLv)
    {
        heroId = hid;
        skillIndex = index;
        if (SkillDetailInfoTable.Instance.getSkillDetailData(id) is not { } skill) return;
        var wordFirst = GameClient.Instance.Platform is { IsLomen: true } or { IsNeva: true };
        var word = Dialogs.Text(LevelWord);
        var level = Digits(practiceAddLv);
        SkillName?.text = $"{skill.mSkillName} {(wordFirst ? word + level : level + word)}";
        SkillSprite?.SetPicture(skill.mAtlas, Digits(id));
        if (AttackInfoTable.Instance.getAttackInfo(id)?.mAtkInfo.mAtkAttriBute is (0 or 1) and var kind) typeIcon?.spriteName = $"Jn{kind + 1}";
        skillCdLabel?.text = Dialogs.Text(Cooldown, ("$", CooldownOf(skill, hid)));
        tip = skilllvl == 0 ? skill.mSkillDescript : $"{skill.mSkillDescript}\n{LevelValue(skill, skilllvl, practiceAddLv)}";
    }

    static int CooldownOf(SkillDetailInfo skill, int hid)
    {
        var step = GameClient.Instance.HeroData.GetValueOrDefault(hid)?.Step() ?? 0;
        return HeroGrowth.PassiveSkills(hid).Take(step)
            .Where(static passive => SkillDetailInfoTable.Instance.getSkillDetailData(passive)?.mSkillAutoType == ShortensCooldowns)
            .Aggregate(skill.mSkillCD, static (cooldown, passive) => cooldown * (ValueAt(passive, 1) + 100) / 100);
    }

    static string LevelValue(SkillDetailInfo skill, int first, int trained)
    {
        if (trained < 2) return HeroTexts.SkillBonus(skill, first);
        // "Level bonus: +_% of attack" also holds the unit.
        var unit = skill.mSkillLvlDes[(skill.mSkillLvlDes.IndexOf('_') + 1)..];
        var extra = HeroTexts.Hundredths(ValueAt(skill.mID, trained) - ValueAt(skill.mID, first)) + unit;
        return $"{HeroTexts.SkillBonus(skill, trained)}\n{Dialogs.Text(FromTraining, ("$", extra))}";
    }

    static int ValueAt(int skill, int level) => SkillLevelInfoTable.Instance.getSkillLevelData(skill, level);

    void ReleaseTips() => HeldTips.Release(() => ShowTips(false));

    public void ShowTips(bool shown)
    {
        if (ParentTips is not { Alive: true }) return;
        ParentTips.Active = shown;
        if (shown) TipsReposition();
    }

    /// <summary>Below a row in the upper half of the screen, else above it.</summary>
    void TipsReposition()
    {
        if (ParentTips?.GetBelow<UILabel>() is not { } label) return;
        label.text = tip;
        var away = (label.relativeSize.Y * label.Owner.WorldScale.Y + (Get<BoxCollider>()?.size.Y ?? 0)) / 2 + label.Owner.WorldScale.Y;
        var y = Owner.WorldPosition.Y;
        ParentTips.WorldPosition = ParentTips.WorldPosition with { Y = y > 0 ? y - away : y + away };
    }

    public static void ReqSkillUpRequest(int skillIndex, int heroId)
    {
        RoleInfoUI.Existing?.ExpectSkillUp(heroId, skillIndex);
        TcpSendBuf.Instance.ReqSkillUpRequest(heroId, skillIndex);
    }
}

/// <summary>The line of a passive skill, of a hero or a pet.</summary>
public sealed class RoleInfoPassiveSkillItem : Component
{
    const int Learned = 388, OpensAtStep = 1181;
    const string Pale = "[d8d0c8]";

    [FromLayout] UILabel skillDesLabel = null!;

    public void SetSkillInfo(int skillId, int openLv, bool isOpen)
    {
        if (SkillDetailInfoTable.Instance.getSkillDetailData(skillId) is not { } skill) return;
        var state = isOpen ? Dialogs.Text(Learned) : Dialogs.Text(OpensAtStep, ("$", openLv));
        skillDesLabel.text = $"{(isOpen ? Cost.Enough : Pale)}{skill.mSkillName}{state}\n{skill.mSkillDescript}[-]";
    }
}
