using System.Numerics;

namespace Veloria.Client;

/// <summary>The training page: this level beside the next, the bar, and what a try takes.</summary>
public sealed class LeftPracticeInfo : Component
{
    const int FullyTrained = 18900, TrainingLevel = 1137, SkillLevel = 1055, Chance = 1141, ChanceWords = 1200;

    [FromLayout] UILabel currentLvLabel = null!, currentAttrLabel = null!, nextLvLabel = null!, nextAttrLabel = null!;
    [FromLayout] UILabel upgradeProbabilityLabel = null!, currentExpLabel = null!, crystalAmountLabel = null!, crystalExpendLabel = null!;
    [FromLayout] UIFilledSprite expProgressBar = null!;
    [FromLayout] SceneObject getItemBtn = null!, praciticeBtn = null!, flyAniObj = null!;

    /// <summary>What a try takes and may bring, and what stands in its place on the highest level.</summary>
    [FromLayout] SceneObject attempt = null!, fullyTrained = null!;
    [FromLayout] Vector3 flyTargetPostion = new(-14, -37, 0);
    [FromLayout] float flyTime = 0.5f;

    /// <summary>The player can pay for a try.</summary>
    [Fresh] public bool praciticeFlag = true;

    static GameClient Client => GameClient.Instance;

    public void SetPracticeInfo(int heroId)
    {
        var record = Client.HeroData[heroId].levels[1];
        if (RolePracticeTable.Instance.GetRolePractice(record.level) is not { } row) return;
        var next = record.level < HeroGrowth.MaxTraining ? RolePracticeTable.Instance.GetRolePractice(record.level + 1) : null;
        currentLvLabel.text = Dialogs.Text(TrainingLevel, ("$", record.level));
        currentAttrLabel.text = BonusLines(row) + SkillLine(row);
        nextLvLabel.text = next == null ? "" : Dialogs.Text(TrainingLevel, ("$", next.mID));
        nextAttrLabel.text = next == null ? Dialogs.Text(FullyTrained) : $"{BonusLines(next)}[cdcdcd]{SkillLine(next)}[-]";
        attempt.Active = next != null;
        fullyTrained.Active = next == null;
        record.maxExp = row.mMaxExp;
        currentExpLabel.text = $"{Digits(record.curExp)}/{Digits(record.maxExp)}";
        expProgressBar.fillAmount = record.Share();
        upgradeProbabilityLabel.text = Dialogs.Text(Chance, ("$", UpgradeProbability(record.curExp, record.maxExp)));

        var held = Client.GetItemNum(Global.rolePracticeItemId);
        crystalAmountLabel.text = Digits(held);
        crystalExpendLabel.text = Digits(row.mNeedMaterial);
        praciticeFlag = held >= row.mNeedMaterial;
        (praciticeBtn.Active, getItemBtn.Active) = (praciticeFlag, !praciticeFlag);
    }

    static string BonusLines(RolePractice row) => string.Concat(
        row.mPracticeInfoList.Select(static bonus => Client.GetAttrStr(bonus.PracticeType, bonus.PracticeValue, bAttrColor: true) + "\n"));

    static string SkillLine(RolePractice row) => Dialogs.Text(SkillLevel, ("$", row.mSkillLevel));

    public static string UpgradeProbability(int curExp, int maxExp) =>
        Dialogs.Text(ChanceWords + Math.Max(HeroGrowth.TrainingBand(curExp, maxExp), 0));

    public void PracticeSuccedAni()
    {
        var scroll = flyAniObj.Copy(flyAniObj.Parent);
        scroll.Active = true;
        TweenPosition.Begin(scroll, flyTime, flyTargetPostion with { Z = scroll.Position.Z });
        TweenScale.Begin(scroll, flyTime, Vector3.Zero);
        scroll.Destroy(flyTime);
    }
}

/// <summary>What a new training level has changed: each bonus and the skill level, before and after.</summary>
public sealed class RolePracticeLevel : Component
{
    const int AttributeNames = 2000, SkillLevel = 1057;

    /// <summary>Holds the labels "attrName", "preup" and "afterup".</summary>
    [FromLayout] SceneObject practiceUpItem = null!;
    [FromLayout] UIGrid practiceUpGrid = null!;

    public void SetPracticeGrid(int curLv)
    {
        if (RolePracticeTable.Instance.GetRolePractice(curLv) is not { } now) return;
        var before = RolePracticeTable.Instance.GetRolePractice(curLv - 1);
        var rows = now.mPracticeInfoList
            .Select((bonus, i) => (Name: AttributeNames + bonus.PracticeType, Before: Value(before?.mPracticeInfoList.ElementAtOrDefault(i)), After: Value(bonus)))
            .Append((Name: SkillLevel, Before: before == null ? "" : Digits(before.mSkillLevel), After: Digits(now.mSkillLevel)));
        practiceUpGrid.Fill(practiceUpItem, rows, static (cell, row) =>
        {
            cell.SetText("attrName", Dialogs.Text(row.Name));
            cell.SetText("preup", row.Before);
            cell.SetText("afterup", row.After);
        });
    }

    static string Value(PracticeInfo? bonus) =>
        bonus == null ? "" : GameClient.Instance.GetAttrStr(bonus.PracticeType, bonus.PracticeValue, true, 0, true);
}
