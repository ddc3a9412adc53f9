namespace Veloria.Client;

/// <summary>The states of one unit as a row of icons, ordered by their rows' ids.</summary>
public sealed class StateInfoAction
{
    readonly UIGrid stateGrid;
    readonly SceneObject stateItem;
    readonly List<StateInfo> stateInfoList = [];

    // Icons are kept and used again: states come and go several times a second.
    readonly List<SceneObject> icons = [];

    public StateInfoAction(UIGrid grid, SceneObject template)
    {
        stateGrid = grid;
        stateItem = template;
        template.Active = false;
    }

    public void Add(StateInfo value)
    {
        var place = 0;
        while (place < stateInfoList.Count && CompareByMID(stateInfoList[place], value) <= 0) place++;
        stateInfoList.Insert(place, value);
        Refresh();
    }

    /// <summary>Shows the states that a unit already has.</summary>
    public void AddAll(IEnumerable<StateInfo> states)
    {
        foreach (var state in states)
            if (state.mIconID > 0) Add(state);
    }

    public static int CompareByMID(StateInfo state1, StateInfo state2) => state1.mID.CompareTo(state2.mID);

    /// <summary>Lets the state take over the icons of its row, or gives it one.</summary>
    public void CoverState(StateInfo newInfo)
    {
        var shown = false;
        for (var i = 0; i < stateInfoList.Count; i++)
            if (stateInfoList[i].mID == newInfo.mID)
            {
                stateInfoList[i] = newInfo;
                shown = true;
            }
        if (!shown) Add(newInfo);
    }

    /// <summary>Drops the icons of states that have ended.</summary>
    public void Update()
    {
        if (stateInfoList.RemoveAll(static state => state.mSurplusTime < 1) > 0) Refresh();
    }

    public void Remove(StateInfo delstate)
    {
        if (stateInfoList.Remove(delstate)) Refresh();
    }

    /// <summary>Drops one icon of this row: each of several stacked states ends by itself.</summary>
    public void RemoveStateById(int id)
    {
        if (stateInfoList.Find(state => state.mID == id) is { } shown) Remove(shown);
    }

    public void RemoveAllState()
    {
        stateInfoList.Clear();
        Refresh();
    }

    public void Refresh()
    {
        while (icons.Count < stateInfoList.Count) icons.Add(stateGrid.AddChildFromTemplate(stateItem, $"state{icons.Count}"));
        for (var i = 0; i < icons.Count; i++)
        {
            icons[i].Active = i < stateInfoList.Count;
            if (icons[i].Active) icons[i].GetBelow<UISprite>()?.spriteName = $"BUFF-{stateInfoList[i].mIconID}";
        }
        stateGrid.Reposition();
    }
}
