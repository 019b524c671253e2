using Shopvane.Engine;

namespace Shopvane.Bench;

/// <summary>Where the player's coins come from and where they go.</summary>
internal sealed class Ledger
{
    private const int Shown = 12;

    /// <summary>The game's own reason for all coins that fly to their counter. Here, those of sales and the street have names of their own.</summary>
    private const string FlyingCoins = "dooberNormal";

    private readonly Dictionary<string, long> changes = [];

    public Ledger(GameDriver game)
    {
        Listen();
        game.Restarted += Listen;
    }

    /// <summary>The largest sums since the last call.</summary>
    public string Describe()
    {
        var largest = changes.OrderByDescending(static one => Math.Abs(one.Value)).Take(Shown);
        var text = string.Join(", ", largest.Select(static one => $"{one.Key} {one.Value:+#;-#;0}"));
        changes.Clear();
        return text;
    }

    private void Listen()
    {
        WQEngineNotifications.InventoryCurrencyChangedEvent += (reason, item, amount) =>
        {
            if (item == InventoryHelper.SoftCurrency)
                Book(reason, amount);
        };
        WQEngineNotifications.DeedDone += (kind, amount, _) =>
        {
            if (kind is not (DeedKind.Income or DeedKind.StreetCoins))
                return;
            Book(kind == DeedKind.Income ? "shop" : "street", amount);
            Book(FlyingCoins, -amount);
        };
    }

    private void Book(string reason, long amount) => changes[reason] = changes.GetValueOrDefault(reason) + amount;
}
