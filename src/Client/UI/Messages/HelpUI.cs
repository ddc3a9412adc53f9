namespace Veloria.Client;

/// <summary>The rules of the feature that <see cref="GameClient.Help"/> names.</summary>
public sealed class HelpUI : UIBase<HelpUI>
{
    public UITable ruleTable = null!;

    /// <summary>A rule, with the labels "title" and "content".</summary>
    [FromLayout] SceneObject ruleItem = null!;
    [FromLayout] UILabel helpTitle = null!;
    [FromLayout] UIDraggablePanel dragPanel = null!;

    public FittingPanel panel = null!;

    static readonly PressTable<HelpUI> presses = new PressTable<HelpUI>().On("CloseUI", ui => ui.Close());

    public static void Show(HelpType topic)
    {
        Client.Help = topic;
        UIManager.Instance.OpenUI(UIName.HELP_UI);
    }

    public override void OnGetPressMessageOver(SceneObject pressed) => presses.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        var rules = HelpInfoTable.Instance.GetHelpInfoListByType((int)Client.Help) ?? [];
        if (rules.Count > 0) helpTitle.text = rules[0].mMainTitle;
        ruleTable.Fill(ruleItem, rules, (row, rule) =>
        {
            row.SetText("title", rule.mTitle);
            row.SetText("content", rule.mContent);
        });
        panel.GiveUp(dragPanel.ShowFromStart());
    }

    void Close()
    {
        ruleTable.ClearActivedChild();
        UIManager.Instance.CloseUI(UIName.HELP_UI);
    }
}
