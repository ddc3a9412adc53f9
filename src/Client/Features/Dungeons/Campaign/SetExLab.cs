namespace Veloria.Client;

/// <summary>Spreads a title over a row of labels, a character each, and centres the row.</summary>
public sealed class SetExLab : Component
{
    [FromLayout] UILabel[] FontLab = [];
    [FromLayout] float letterGap = 1, blankWidth = 9;

    public void setLab(string info)
    {
        for (var i = 0; i < FontLab.Length; i++) FontLab[i].text = i < info.Length ? info[i].ToString() : "";
        var x = -FontLab.Sum(Width) / 2;
        foreach (var letter in FontLab)
        {
            letter.Owner.Position = letter.Owner.Position with { X = x + Width(letter) / 2 };
            x += Width(letter);
        }
    }

    float Width(UILabel letter) => letter.text switch
    {
        "" => 0,
        " " => blankWidth,
        _ => letter.relativeSize.X * letter.Owner.Scale.X + letterGap,
    };
}
