namespace Veloria.Client;

/// <summary>A picture of a material as a sheet of equal cells, of which the surface shows one.</summary>
readonly struct CellSheet
{
    readonly Material material;
    readonly string picture;
    readonly int columns, rows;

    /// <summary>Makes one cell fill the surface.</summary>
    public CellSheet(Material material, int columns, int rows, string picture = Material.Main)
    {
        this.material = material;
        this.columns = columns;
        this.rows = rows;
        this.picture = picture;
        material.SetRepeats(picture, new(1f / columns, 1f / rows));
    }

    public void Show(int column, int row) => material.SetOffset(picture, new((float)column / columns, (float)row / rows));

    /// <summary>An extra column or row lies one whole sheet away, and so shows the first again.</summary>
    public void ShowAny(Chance chance, int extraColumns = 0, int extraRows = 0) =>
        Show(chance.Range(0, columns + extraColumns), chance.Range(0, rows + extraRows));

    /// <summary>Never the first column or row, unless it is the only one.</summary>
    public void ShowAnyButFirst(Chance chance) => Show(chance.Range(1, columns) % columns, chance.Range(1, rows) % rows);
}
