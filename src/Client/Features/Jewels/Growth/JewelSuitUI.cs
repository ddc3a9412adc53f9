namespace Veloria.Client;

/// <summary>The set bonuses of a hero's two jewels. No button leads here; the jewel window opens <see cref="EquipIntensifyInfoUI"/>.</summary>
public sealed class JewelSuitUI : UIBase<JewelSuitUI>
{
    [FromLayout] JewelSuitPage strongPanel = null!, refinePanel = null!;

    /// <summary>The page of the next filling: <see cref="SuitIntensifyType.Strong"/> or <see cref="SuitIntensifyType.Refine"/>.</summary>
    [Fresh] public SuitIntensifyType Type;

    static readonly PressTable<JewelSuitUI> releases = new PressTable<JewelSuitUI>().On("CloseBtn", static ui => ui.CloseSelf());

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public void SetEquipsInfo(int heroId)
    {
        List<PBJewelInfo> jewelList =
            Client.HeroData.GetValueOrDefault(heroId) is { } hero ? [.. SuitMeasure.Jewels(hero).OfType<PBJewelInfo>()] : [];
        (strongPanel.Owner.Active, refinePanel.Owner.Active) = (Type == SuitIntensifyType.Strong, Type == SuitIntensifyType.Refine);
        if (strongPanel.Owner.Active) strongPanel.Show(SuitMeasure.JewelStr, jewelList, static jewel => jewel.strth, lowest: 1);
        if (refinePanel.Owner.Active) refinePanel.Show(SuitMeasure.JewelRefine, jewelList, static jewel => jewel.refine, lowest: 0);
    }
}

/// <summary>The bonus that two jewels have reached, and how far each is from the next.</summary>
public sealed class JewelSuitPage : Component
{
    [FromLayout] UILabel additionLabel = null!, nextAdditionLabel = null!, tipsLabel = null!;
    [FromLayout] UIGrid equipGrid = null!;
    [FromLayout] SceneObject jewelTemplete = null!, noJewelsHint = null!, noBonusHint = null!, highestBonus = null!;

    /// <param name="lowest">The level that counts while a slot is empty.</param>
    public void Show(SuitMeasure measure, List<PBJewelInfo> jewels, Func<PBJewelInfo, int> levelOf, int lowest)
    {
        var level = jewels.Count < JewelMath.Slots ? lowest : jewels.Min(levelOf);
        var next = measure.NextLevel(level);
        additionLabel.text = measure.BonusText(level, heroId: 0);
        nextAdditionLabel.text = measure.BonusText(next, heroId: 0);
        noBonusHint.Active = additionLabel.text == "";
        highestBonus.Active = next == level;
        tipsLabel.text = Dialogs.Text(measure.Need, ("$", next));
        noJewelsHint.Active = jewels.Count == 0;
        equipGrid.Fill(jewelTemplete, jewels.Where(static jewel => jewel.Row() != null), (cell, jewel) =>
        {
            var icon = cell.Get<JewelBase>()!;
            icon.Init(jewel, jewel.Row()!, needTips: false, needDrag: false);
            icon.SetSpecialLabelText(SuitMeasure.Progress(levelOf(jewel), next));
        });
    }
}
