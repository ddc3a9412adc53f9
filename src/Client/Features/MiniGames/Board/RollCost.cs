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
        // Laid out in the next frame: the plate may still be hidden, and a hidden grid would count its hidden children too.
        parts.repositionNow = true;
    }
}
