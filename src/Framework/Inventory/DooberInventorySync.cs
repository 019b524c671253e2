namespace Shopvane;

/// <summary>Pays out the rewards that were still on their way to the counters when the game ended.</summary>
public sealed class DooberInventorySync : Component
{
    public override void Start() => WQEngineNotifications.GameDidLoad += OnGameDidLoad;

    public override void OnDestroy() => WQEngineNotifications.GameDidLoad -= OnGameDidLoad;

    private void OnGameDidLoad()
    {
        if (InventoryHelper.Doobers is { } pending)
            foreach (var (item, amount) in pending.Items.ToArray())
            {
                InventoryHelper.Currency?.Add(item, amount, "dooberInventorySync");
                pending.RemoveSilently(item, amount);
            }
        Destroy(this);
    }
}
