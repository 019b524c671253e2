namespace Shopvane;

/// <summary>Shows a bubble for each lot that was sold over the sea, for as long as the player likes. A tap takes the money.</summary>
public class SoldLots : Component
{
    /// <summary>The objects over which the bubbles float.</summary>
    public SceneObject[] places = [];

    public SceneObject bubble;

    private readonly Dictionary<SeafarerOffer, WQGuitarPick> bubbles = [];

    public int Count => bubbles.Count;

    public void Show(IEnumerable<SeafarerOffer> lots)
    {
        var sold = lots.Where(static lot => lot.status == SeafarerOfferStatus.STATUS_SOLD).ToList();
        foreach (var (lot, shown) in bubbles.Where(pair => !sold.Contains(pair.Key)).ToList())
        {
            shown.Alive()?.Remove();
            bubbles.Remove(lot);
        }
        foreach (var lot in sold)
        {
            if (bubbles.ContainsKey(lot) || places.ElementAtOrDefault(lot.index) is not { } place)
                continue;
            if (WQGuitarPickManager.Instance?.SpawnPick(0, 0L, place, 0f, null, isConstruction: false, bubble) is { } pick)
                Fill(bubbles[lot] = pick, lot);
        }
    }

    private static void Fill(WQGuitarPick pick, SeafarerOffer lot)
    {
        pick.costLabel.Write("+" + LocaleFormatter.formatNumber(lot.Total));
        TradeSellPanel.ShowBuyer(lot, pick.tou!);
        pick.ClickHandler += () => lot.Market.Collect(lot, pick.Owner.Position, static () => { });
    }
}
