namespace Shopvane;

/// <summary>A short line and an OK that leads to where gems can be had. Only one is open at a time.</summary>
public class BuyoutToaster_Small : Component
{
    public Label? label_desc;

    private string statsClass = "", statsFamily = "";
    private int hardCost;
    private Action? callback;

    public static BuyoutToaster_Small? Instance { get; private set; }

    public override void Awake() => Instance = this;

    public void Setup(string desc, string statsClass, string statsFamily, int hardCost, Action? callback)
    {
        label_desc.Write(desc);
        this.statsClass = statsClass;
        this.statsFamily = statsFamily;
        this.hardCost = hardCost;
        this.callback = callback;
    }

    [Callable]
    public void OnClickOK()
    {
        WQEngineNotifications.RaiseNeedMorePremiumCurrency(statsClass, statsFamily, hardCost, callback, closeAllDialog: false);
        close();
    }

    [Callable]
    public void close() => WQUIManager.CloseDialog(Owner);
}
