using System.Numerics;

namespace Veloria.Client;

/// <summary>A piece of the wall, with rows of runes on it.</summary>
public sealed class WallItem : Component
{
    const int Rows = 3;
    const float RowWidth = 80;

    [FromLayout] UIGrid WordsGrid = null!;
    [FromLayout] SceneObject WordItem = null!;
    [FromLayout] UISprite WallSprite = null!;

    /// <summary>The number of runes on the piece, from 3 to 12.</summary>
    public int WordAmount = Rows;

    protected override void FirstFrame()
    {
        WordsGrid.maxPerLine = WordAmount / Rows;
        WordsGrid.cellWidth = RowWidth / WordsGrid.maxPerLine;
        WordsGrid.Fill(WordItem, Enumerable.Range(0, WordAmount), (cell, _) =>
        {
            var word = cell.Get<WordItemShader>()!;
            (word.Enabled, word.IsChange, word.AddNum) = (true, true, World.Looks.Range(0, word.NumMax));
        }, static index => "Word_" + Digits(index));
        WallSprite.Enabled = true;
    }

    /// <summary>Called by the piece's animation clip; false stops the runes from changing.</summary>
    public void WordsChangeStop(bool change)
    {
        foreach (var word in WordsGrid.Owner.AllBelow<WordItemShader>()) word.IsChange = change;
    }
}

/// <summary>A rune on a piece of the wall. It shows a glyph of the sheet, and changes to another every few steps.</summary>
public sealed class WordItemShader : Component
{
    const int GlyphsOfPiece = 12, Columns = 22, SheetRows = 21, LongestHeadStart = 5;

    public bool IsChange;
    [FromLayout] UITexture? tex;
    public int NumMax, AddNum;

    /// <summary>The width and height of a glyph, as a fraction of the sheet.</summary>
    [FromLayout] float Unit = 0.05f;

    /// <summary>The size at which a glyph is drawn.</summary>
    [FromLayout] Vector3 SelfScale = new(20, 20, 1);

    int WordNum;

    protected override void FirstFrame()
    {
        if (!IsChange || Owner.GetAbove<WallItem>() is not { } piece) return;
        WordNum = GlyphsOfPiece / piece.WordAmount;
        tex ??= Get<UITexture>();
        tex?.Enabled = true;
        tex?.material?.SetRepeats(Material.Main, new(WordNum * Unit, Unit));
        Owner.Scale = SelfScale with { X = WordNum * SelfScale.X };
    }

    protected override void FixedStep()
    {
        if (!IsChange || ++AddNum <= NumMax) return;
        var chance = World.Looks;
        AddNum = chance.Range(0, LongestHeadStart);
        tex?.material?.SetOffset(Material.Main, new Vector2(chance.Range(0, Columns - WordNum), chance.Range(0, SheetRows)) * Unit);
    }
}
