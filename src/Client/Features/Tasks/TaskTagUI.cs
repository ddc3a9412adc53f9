namespace Veloria.Client;

/// <summary>The frame around the two lists of tasks.</summary>
public sealed class TaskTagUI : UIBase<TaskTagUI>
{
    const int BarDepth = -700, SlideDepth = -730;

    /// <summary>The dots that <see cref="RedPointManager"/> switches.</summary>
    public UISprite DailyTaskSpr = null!, MainTaskSpr = null!;
    [FromLayout] RadioButtonGroup tagBtnGroup = null!;

    /// <summary>What the keeper says of each list.</summary>
    [FromLayout] SceneObject dailyWords = null!, journeyWords = null!;

    static readonly PressTable<TaskTagUI> releases = new PressTable<TaskTagUI>()
        .On("taskDayBtn", static ui => ui.OpenTask(1))
        .On("taskBtn", static ui => ui.OpenTask(2))
        .On("CloseUI", static ui =>
        {
            ui.Close();
            RecordUIManager.OpenRecord(ui.Name);
        });

    protected override RadioButtonGroup PageTabs => tagBtnGroup;

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        Client.IsShowPlayerInfoUI(true, PlayerType.P_MoyDiTi, BarDepth);
        SlideBtnUI.OpenFor(this, SlideDepth);
        OpenTask(1);
    }

    /// <param name="type">1 for the first tab, the tasks of the day; 2 for the main tasks.</param>
    public void OpenTask(int type)
    {
        var windows = UIManager.Instance;
        windows.CloseUI(UIName.TASK_UI);
        windows.CloseUI(UIName.ACTIVITY_TASK_UI);
        if (type is not (1 or 2)) return;
        windows.OpenUI(type == 1 ? UIName.ACTIVITY_TASK_UI : UIName.TASK_UI);
        tagBtnGroup.SelectIndex(type - 1);
        dailyWords.Active = type == 1;
        journeyWords.Active = type == 2;
    }

    public void Close()
    {
        CloseSelf();
        UIManager.Instance.CloseUI(UIName.SLIDE_BTN_UI);
    }

    public override void CloseWindow()
    {
        base.CloseWindow();
        UIManager.Instance.CloseUI(UIName.TASK_UI);
        UIManager.Instance.CloseUI(UIName.ACTIVITY_TASK_UI);
    }
}
