/*
 * Keeps the farm's name label and resource totals up to date and sends the player to the market.
 * Start writes the present totals, then subscribes to changes, and enters the market last. From
 * then on a change runs from ResourceChanged through OnResourceChanged to SetResourceAmount, which
 * finds the matching display in WQHud. OnDestroy takes back each subscription made in Start.
 */
namespace Shopvane;

/// <summary>
/// The farm's HUD. The game starts in the supermarket: as soon as this HUD stands it sends the player there, and shows itself when
/// the player comes back to the farm.
/// </summary>
public class HUD : Component
{
    /// <summary>
    /// Item names that are fixed, unlike those of the two currencies, which Start reads from the
    /// settings.
    /// </summary>
    private static readonly string[] Shown = ["energy", "xp", "speedseed"];

    public Label? NameLabel;

    /// <summary>
    /// True from a tap on the market button until GoToMarket runs, so that a second tap starts no
    /// second transition.
    /// </summary>
    private bool isLeaving;

    public static HUD? Instance { get; private set; }

    public override void Attached() => Instance = this;

    public override void Start()
    {
        WQTimers.SetMilestone("HUD");
        // Each setting holds the name of a currency item, not an amount; ShowTotal then looks up
        // how much of it there is.
        foreach (var setting in new[] { "SoftCostCurrency", "HardCostCurrency" })
            ShowTotal(WQProtoDatabase.GetSetting(setting));
        foreach (var item in Shown)
            ShowTotal(item);
        // These events belong to classes that outlive the HUD. Whatever is added here must be
        // removed in OnDestroy, or a destroyed HUD would still be called.
        WQEngineNotifications.ResourceChanged += OnResourceChanged;
        WQUIManager.hudActive += OnDisperse;
        GiveNameDialog.UpdatePlayerName += UpdateIcon;
        UpdateIcon();
        GoToMarket();
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.ResourceChanged -= OnResourceChanged;
        WQUIManager.hudActive -= OnDisperse;
        GiveNameDialog.UpdatePlayerName -= UpdateIcon;
        // Another HUD may have taken Instance in its Attached before this one is destroyed; it
        // must not be cleared then.
        if (ReferenceEquals(Instance, this))
            Instance = null;
    }

    /// <summary>The HUD's button of that name, for the guide arrow.</summary>
    public static SceneObject? getHUDElementByName(string elementName) =>
        WQUIManager.Instance?.CurrentHud.Alive()?.Owner.GetAllInChildren<Collider>(true).Find(c => c.Owner.Name == elementName)?.Owner;

    /// <summary>
    /// Does nothing when there is no WQHud beside this component or when it has no display for the
    /// item, so callers may pass any name.
    /// </summary>
    public void SetResourceAmount(string resourceName, int amount, int delta) =>
        Get<WQHud>()?.GetHudDisplayForResourceName(resourceName)?.SetDisplayAmount(resourceName, amount, delta);

    [Callable]
    public void OnSuperMarketClick()
    {
        if (isLeaving)
            return;
        isLeaving = true;
        CloudTransition.Cover(GoToMarket);
    }

    [Callable]
    public void OnNameClick() => WQUIManager.Instance?.OpenCustomDialog<GiveNameDialog>()?.Setup();

    [Callable]
    public void OnSettings() => WQUIManager.Instance?.OpenDialogByName("GameSettings");

    private void GoToMarket()
    {
        // Start also calls this directly, without clouds; the flag is then false already.
        isLeaving = false;
        HUDTween.RaiseTween(HUDTweenType.disperse);
        // Without a market state, or when the push returns null, the visit is not counted.
        if (MarketHudState.Instance is not { } market || WQGameStateManager.Instance?.PushGameState(market) == null)
            return;
        SuperMarketMgr.Instance.mGameTimes++;
    }

    private void OnDisperse()
    {
        // The event can arrive while the HUD is hidden, as during a stay in the market; its parts
        // come back only if it is really on view.
        if (Owner.ActiveInHierarchy)
            HUDTween.RaiseReset(HUDTweenType.disperse);
    }

    /// <summary>
    /// A delta of 0 says that nothing was just won or spent. Without a currency inventory the total
    /// reads 0.
    /// </summary>
    private void ShowTotal(string item) => SetResourceAmount(item, InventoryHelper.Currency?.GetCount(item) ?? 0, 0);

    private void OnResourceChanged(string? inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        // A change without an inventory name is taken as currency. Other inventories are ignored,
        // because the totals come from the currency inventory alone.
        if (inventoryName is null or "currency")
            SetResourceAmount(itemName, amount, delta);
    }

    private void UpdateIcon()
    {
        if (NameLabel != null)
            NameLabel.Text = GameRegister.getPlayerName();
    }
}
