namespace Veloria.Client;

/// <summary>The page of a pet's next step: its values before and after, what the step asks for, and the skills that steps unlock.</summary>
public sealed class PetStepUI : Component
{
    const int ThisStep = 2857, NextStep = 2858, LastStep = 24005;

    [FromLayout] UILabel curStepLv = null!, nextStepLv = null!, attrLabel = null!, appendLabel = null!;
    [FromLayout] UILabel expendMoneyLabel = null!, expendItemLabel = null!, needKeyNumLabel = null!, needLvLabel = null!;
    [FromLayout] SceneObject expend = null!, StepUpMessage = null!, keyButton = null!;
    [FromLayout] ItemBase keyCell = null!;
    [FromLayout] MobUIClickButton BtnStepUp = null!;
    [FromLayout] SceneObject skillPrefab = null!;
    [FromLayout] UITable skillTable = null!;
    [FromLayout] UIDraggablePanel skillDragPanel = null!;

    /// <summary>0 when the page has been left since.</summary>
    int shownPet;

    public void SetStepInfo(PetInfo pet, PBPetInfo own)
    {
        var level = own.Level();
        var step = own.Step();
        var next = PetGrowth.NextStep(step) is { } row && row.mQuitlyIds.Contains(pet.mQuilty) ? row : null;
        curStepLv.text = Dialogs.Text(ThisStep) + step;
        attrLabel.text = PetTexts.MainAttributes(pet, step, level);
        nextStepLv.text = next == null ? "" : Dialogs.Text(NextStep) + (step + 1);
        appendLabel.text = next == null ? "" : PetTexts.MainAttributes(pet, step + 1, level);
        expend.Active = next != null;
        BtnStepUp.Refuse(next == null ? Dialogs.Text(LastStep) : PetUI.ReasonOf(PetGrowth.StepObstacle(pet, level, step, GameClient.Instance.Holds)));
        StepUpMessage.Active = next == null;
        if (next != null) ShowPrice(pet, level, next);
        FillSkills(skillTable, skillPrefab, pet.mId, step);
        if (pet.mId != shownPet) skillDragPanel.ResetPosition();
        shownPet = pet.mId;
    }

    protected override void SwitchedOff() => shownPet = 0;

    void ShowPrice(PetInfo pet, int level, PetStepUp price)
    {
        expendMoneyLabel.text = PetTexts.GoldPrice(price.mExpendGold);
        GameClient.Instance.SetItemNumColor(expendItemLabel, price.mExpendProp, Global.PetStepUpId);
        needLvLabel.text = $"{GameClient.Instance.GetLabelEnoughColor(price.mNeedLevel, level)}{price.mNeedLevel}[-]";
        (keyButton.Active, keyButton.Name) = (price.mExpendKey != 0, $"itemBase{pet.mKeyId}");
        keyCell.ItemBaseInit(ItemInfoTable.Instance.getItemData(pet.mKeyId), 0, needTips: false, needDrag: false);
        GameClient.Instance.SetItemNumColor(needKeyNumLabel, price.mExpendKey, pet.mKeyId);
    }

    /// <param name="reached">The pet's step; below 0 for a pet that the player lacks.</param>
    internal static void FillSkills(UITable table, SceneObject template, int pet, int reached) => table.Fill(
        template, PetAttributes.Skills(pet),
        (row, skill) => row.Get<RoleInfoPassiveSkillItem>()!.SetSkillInfo(skill.Skill, skill.Step, reached >= skill.Step),
        static skill => $"skill{skill.Skill}");
}
