namespace Veloria.Client;

/// <summary>The list from which a rebirth window's candidate is chosen. Its cells report to that window.</summary>
public sealed class RoleSelectUI : Component
{
    [FromLayout] VirtualGrid roleGrid = null!;
    [FromLayout] SceneObject nobody = null!;

    /// <summary>The template for heroes, in the windows that take them.</summary>
    [FromLayout] SceneObject? headObj;

    string? usualNote;

    public void SetRoleList(List<PBBaseHeroInfo> heroes) =>
        Show(headObj!, heroes, static (cell, hero) => cell.GetBelow<RoleHeadBase>(inactive: true)!.SetHead(hero),
            static hero => (hero.hid, RoleTable.Instance.getRoleData(hero.hid)?.mName));

    /// <param name="none">What an empty list says, if not what the layout has.</param>
    public void Show<T>(
        SceneObject template, List<T> entries, Action<SceneObject, T> fill, Func<T, (int Id, string? Name)> identify, string? none = null)
    {
        var note = nobody.GetBelow<UILabel>(inactive: true)!;
        usualNote ??= note.text;
        note.text = none ?? usualNote;
        (Owner.Active, nobody.Active) = (true, entries.Count == 0);
        headObj?.Active = false;
        roleGrid.Fill(template, entries, (cell, entry) =>
        {
            fill(cell, entry);
            cell.SetText("candidateName", identify(entry).Name ?? "");
        }, entry => template.Name + identify(entry).Id);
    }
}
