namespace Shopvane;

/// <summary>Gives the player something: what was bought, won, earned or sent.</summary>
public static class Prizes
{
    private const float WayApart = 150f;

    /// <summary>
    /// Gives everything at once. What flies to the counters afterwards is only to be looked at, and may be missed. Things for the farm have no counter.
    /// </summary>
    /// <param name="reason">Noted with each change.</param>
    /// <param name="from">Where the rewards come out.</param>
    public static void Give(IReadOnlyList<Currency.Item> goods, string reason, Vector3 from)
    {
        foreach (var item in goods)
            Give(item.key, item.amount, reason);
        List<Currency.Item> flying = [.. goods.Where(static item => !Prize.IsForFarm(item.key))];
        for (var i = 0; i < flying.Count && WQUIManager.Instance is { } ui; i++)
        {
            var pickup = ui.CreateDooberForResource(flying[i].key, flying[i].amount, from, 0f, inMarketHud: true);
            pickup.Position = from + new Vector3(WayApart * (i - (flying.Count - 1) / 2f), 0f, 0f) * pickup.WorldScale.X;
            var doober = pickup.Get<WQDoober>()!;
            doober.addInventory = false;
            doober.PauseTime = 1f;
            doober.DisperseOnMap = false;
            doober.TextColor = Color.White;
        }
    }

    /// <summary>Gives items with their amounts.</summary>
    public static void Give(IEnumerable<KeyValuePair<string, int>> goods, string reason, Vector3 from) =>
        Give([.. goods.Select(static one => new Currency.Item { key = one.Key, amount = one.Value })], reason, from);

    /// <summary>Gives one item, or nothing if the amount is 0.</summary>
    public static void Give(string item, int amount, string reason, Vector3 from)
    {
        if (amount > 0)
            Give([new Currency.Item { key = item, amount = amount }], reason, from);
    }

    /// <summary>
    /// Gives an item without showing it. Energy and praise aren't in the purse, as the market counts them itself, and what stands on the farm waits in the
    /// build store to be placed.
    /// </summary>
    public static void Give(string item, int amount, string reason)
    {
        if (item == "market_energy")
            SuperMarketMgr.AddEnergy(amount, excuteCallback: true);
        else if (item == "market_prise")
            SuperMarketMgr.AddPrise(amount, excuteCallback: true);
        else if (Prize.IsForFarm(item))
            InventoryHelper.GrantedMarketItems?.Add(item, amount, reason);
        else
            InventoryHelper.AddItem("currency", item, amount, reason);
    }
}
