using System.Globalization;

namespace Veloria.Client;

/// <summary>A row of heroes who take turns to speak, and answer a tap.</summary>
public sealed class HeroPreview : Component
{
    /// <summary>In fixed steps: a bubble stays five seconds, and the next comes two seconds later.</summary>
    const int popoStayTime = 100, popoEnalbeTime = 40;
    const int AutomaticLines = 3;
    const float distanceOfPopo = 40;

    [FromLayout] UIGrid heroGrid = null!;
    [FromLayout] SceneObject heroTemplate = null!, popo = null!;
    [FromLayout] UILabel popoText = null!;

    /// <summary>The first digit of the first hero's lines in <see cref="StartGameActivityPopoTable"/>.</summary>
    [FromLayout] int firstSpeaker = 1;

    readonly List<SceneObject> tempHeroList = [];
    int indexOfHeroPopo, steps;

    public static int HeroOf(SceneObject button) => NumberInName(button, 2);

    public void Show(IEnumerable<(string Name, int Hero)> heroes)
    {
        tempHeroList.Clear();
        heroGrid.Fill(heroTemplate, heroes, (place, entry) =>
        {
            place.SetText("name", RoleTable.Instance.getRoleData(entry.Hero)?.mName ?? "");
            place.GetBelow<ShowModel>()?.AddShowModel(entry.Hero, "RoleUI/", 0);
            tempHeroList.Add(place);
        }, static entry => entry.Name);
        heroGrid.maxPerLine = Math.Max(tempHeroList.Count, 1);
        heroGrid.Reposition();
        popo.Active = false;
        SetPopoInfoAndPos(indexOfHeroPopo = 0, isClick: false);
    }

    public void Tickle(SceneObject button) => SetPopoInfoAndPos(NumberInName(button, 1), isClick: true);

    public void SetPopoInfoAndPos(int index, bool isClick)
    {
        steps = 0;
        if (tempHeroList.Count == 0) return;
        if (index >= tempHeroList.Count) index = 0;
        var line = isClick ? "11" : $"0{World.Current.Looks.Range(1, AutomaticLines + 1)}";
        popoText.text = StartGameActivityPopoTable.Instance.GetStartGameActivityPopoInfo($"{firstSpeaker + index}{line}")?.mContent ?? "";
        popo.Active = popoText.text != "";
        popo.WorldPosition = popo.WorldPosition with { X = tempHeroList[index].WorldPosition.X + distanceOfPopo };
    }

    protected override void FixedStep()
    {
        if (tempHeroList.Count == 0 || ++steps < (popo.Active ? popoStayTime : popoEnalbeTime)) return;
        steps = 0;
        if (popo.Active) popo.Active = false;
        else SetPopoInfoAndPos(indexOfHeroPopo = (indexOfHeroPopo + 1) % tempHeroList.Count, isClick: false);
    }

    static int NumberInName(SceneObject button, int part) => int.Parse(button.Parent!.Name.Split('_')[part], CultureInfo.InvariantCulture);
}
