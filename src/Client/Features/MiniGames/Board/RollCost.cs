namespace Veloria.Client;

/// <summary>What a roll takes: the tickets at hand, and diamonds for those that are missing.</summary>
public sealed class RollCost : Component
{
    [FromLayout] UIGrid parts = null!;
    [FromLayout] UILabel tickets = null!, diamonds = null!;

    public void Show(int dice, int held, int price)
    {
        tickets.text = Digits(Math.Min(dice, held));
        tickets.Owner.Parent!.Active = held > 0;
        diamonds.text = Digits(price);
        diamonds.Owner.Parent!.Active = held < dice;
        parts.maxPerLine = held > 0 && held < dice ? 2 : 1;
        // Not at once: the plate may be hidden, and a hidden grid counts all its children.
        parts.repositionNow = true;
    }
}
