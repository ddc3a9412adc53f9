namespace Veloria.Client;

/// <summary>
/// Tabs of which one is selected: those that the layout lists, told apart by their place, or those registered at run
/// time, told apart by their index.
/// </summary>
public sealed class RadioButtonGroup : Component
{
    public RadioButton[] radioButtonGroup = [];
    public int selectIndex;

    /// <summary>A click on a listed tab selects it.</summary>
    public bool isAuto = true;

    [Fresh] public readonly List<RadioButton> radioButtonList = [];

    public int amount => radioButtonGroup.Length;

    protected override void FirstFrame()
    {
        if (!isAuto) return;
        foreach (var button in radioButtonGroup) ClickListener.Of(button.Owner).clicked = Select;
        SelectIndex(selectIndex);
    }

    /// <summary>Selects a listed tab by its place; the place after the last selects none.</summary>
    public void SelectIndex(int index)
    {
        if (index < 0 || index > amount) return;
        var changed = index != selectIndex;
        selectIndex = index;
        foreach (var button in radioButtonGroup) button.Selected(false, false);
        if (index < amount) radioButtonGroup[index].Selected(true, changed);
    }

    public void Select(SceneObject pressed)
    {
        var index = Array.FindIndex(radioButtonGroup, button => button.Owner == pressed);
        if (index >= 0) SelectIndex(index);
    }

    public void Add(RadioButton rd) => radioButtonList.Add(rd);

    public void ClearRadioButtonList() => radioButtonList.Clear();

    public void SelectRadioByList(int index)
    {
        foreach (var button in radioButtonList)
        {
            if (!button.Alive) continue;
            button.Selected(false, false);
            if (button.index != index) continue;
            var changed = index != selectIndex;
            selectIndex = index;
            button.Selected(true, changed);
        }
    }

    public RadioButton? GetRadioButtonByIndex(int index) => radioButtonList.Find(button => button.Alive && button.index == index);
}
