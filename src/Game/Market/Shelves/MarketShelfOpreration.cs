namespace Shopvane;

/// <summary>The menu of an empty shelf: hot sale, restock, upgrade.</summary>
public class MarketShelfOpreration : Component
{
    public SceneObject btnUpgrade;

    public Action? hotSell;
    public Action? restock;
    public Action? upgrade;

    public static MarketShelfOpreration? Instance { get; private set; }

    public override void Awake() => Instance = this;

    public override void Start()
    {
        WQEngineNotifications.UIFrozen += OnUIFrozen;
        MarketNotifications.RaiseMarketProgressEvt(false);
    }

    public override void OnDestroy()
    {
        hotSell = restock = upgrade = null;
        WQEngineNotifications.UIFrozen -= OnUIFrozen;
        MarketNotifications.RaiseMarketProgressEvt(true);
    }

    [Callable]
    public void OnHotSell() => hotSell?.Invoke();

    [Callable]
    public void OnRestock() => RunAndClose(restock);

    [Callable]
    public void OnUpgrade() => RunAndClose(upgrade);

    private void RunAndClose(Action? action)
    {
        if (action is null)
            return;
        action();
        Destroy(Owner);
    }

    private void OnUIFrozen(bool frozen)
    {
        if (!frozen)
            Destroy(Owner);
    }
}
