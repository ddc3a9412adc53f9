namespace Veloria.Client;

/// <summary>The full price of an offer, struck out, and what it costs in diamonds now.</summary>
public sealed class OfferPrice : Component
{
    [FromLayout] UILabel costPriceLab = null!, priceLab = null!;

    Cost price;

    public void Show(int full, int now)
    {
        costPriceLab.text = Digits(full);
        price = Cost.Of(Currencies.Diamonds, now);
        ShowWhetherPayable();
    }

    public void ShowWhetherPayable() => priceLab.text = price.Price();
}
