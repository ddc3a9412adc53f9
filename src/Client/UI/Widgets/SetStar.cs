namespace Veloria.Client;

/// <summary>A row of stars; the part Kit/Heroes/Stars holds one.</summary>
public sealed class SetStar : Component
{
    public UIGrid grid = null!;
    public SceneObject[] StarGroup = [];

    /// <summary>Shows the first stars as they are.</summary>
    public void SetHeroStar(int star)
    {
        for (var i = 0; i < StarGroup.Length; i++) StarGroup[i].Active = i < star;
        Arrange(star);
    }

    /// <summary>Shows <paramref name="maxStar"/> stars, the first of them lit.</summary>
    public void SetHeroStar(int star, int maxStar)
    {
        Light(star, maxStar, "X-liang", "X-an");
        Arrange(maxStar);
    }

    /// <summary>The same with the small stars of gear, which keep their places.</summary>
    public void SetEquipStrongStar(int star, int maxStar) => Light(star, maxStar, "X1-liang", "X1-an");

    public void SetWidth(int width) => grid.cellWidth = width;

    void Light(int star, int maxStar, string lit, string unlit)
    {
        for (var i = 0; i < StarGroup.Length; i++)
        {
            StarGroup[i].Active = i < maxStar;
            if (i < maxStar) StarGroup[i].GetBelow<UISprite>(inactive: true)?.spriteName = i < star ? lit : unlit;
        }
    }

    void Arrange(int count)
    {
        grid.maxPerLine = count;
        grid.Reposition();
    }
}
