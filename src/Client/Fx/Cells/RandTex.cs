namespace Veloria.Client;

/// <summary>A sprite to which <see cref="SetRand"/> deals a picture and a colour.</summary>
public sealed class RandTex : FxScript
{
    /// <summary>What the names of the pictures begin with; a number follows.</summary>
    [FromLayout] string SprName = "";
    public Color[] RandColor = [];
    public UISprite? spr;

    public void RandSpr(int SprNum, int ColorNum, UIAtlas? atlas)
    {
        spr ??= Get<UISprite>();
        if (spr == null) return;
        spr.atlas = atlas;
        spr.spriteName = SprName + SprNum;
        if (ColorNum >= 0 && ColorNum < RandColor.Length) spr.color = RandColor[ColorNum];
    }
}

/// <summary>Deals different pictures to its cells, and no colour to more than two, whenever a clip's event asks for it.</summary>
public sealed class SetRand : FxScript
{
    const int LastOfFirstAtlas = 8;

    public RandTex[] Rands = [];
    public int RandNum, RandColorNum;
    public UIAtlas? Atlas1, Atlas2;

    public void SetSprRand()
    {
        var numbers = Enumerable.Range(1, RandNum).ToList();
        var colors = Enumerable.Range(0, RandColorNum * 2).Select(i => i / 2).ToList();
        foreach (var cell in Rands.Take(Math.Min(numbers.Count, colors.Count)))
        {
            var number = Take(numbers);
            cell.RandSpr(number, Take(colors), number <= LastOfFirstAtlas ? Atlas1 : Atlas2);
        }
    }
}
