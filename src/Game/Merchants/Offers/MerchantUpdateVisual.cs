/*
 * Switches flag i on while the merchant is found, the player's level reaches levelUnlock and offer
 * i passes its check. The same recount runs at the start, on each resource change and every five
 * seconds of real time, so a change that raises no such event still shows soon. OnDestroy must
 * undo the subscription made in Start, as the static event would go on calling a destroyed
 * component.
 */
namespace Shopvane;

/// <summary>Little flags on a merchant's place, one for each offer that can be sold now.</summary>
public class MerchantUpdateVisual : Component
{
    private const float CheckSeconds = 5f;

    public List<SceneObject> canSellFlags = [];
    public bool IsEnabled = true;

    protected MerchantMangerComponent? _merchantManager;

    private double nextCheck;

    public override void Start()
    {
        _merchantManager = Get<MerchantMangerComponent>();
        WQEngineNotifications.ResourceChanged += OnResourceChanged;
        CheckAndUpdateVisual();
        nextCheck = Clock.RealTime + CheckSeconds;
    }

    public override void OnDestroy() => WQEngineNotifications.ResourceChanged -= OnResourceChanged;

    public override void Update()
    {
        if (Clock.RealTime < nextCheck)
            return;
        nextCheck = Clock.RealTime + CheckSeconds;
        CheckAndUpdateVisual();
    }

    public virtual void CheckAndUpdateVisual()
    {
        // While disabled, the flags keep their last state.
        if (!IsEnabled || _merchantManager == null)
            return;
        var isOpen = _merchantManager.GetMerchant("") is { } merchant && WQLevelManager.CurLevel >= merchant.levelUnlock;
        var offers = _merchantManager.GetOffers();
        // With three flags and two offers, flag 2 goes off before offers[2] is read.
        for (var i = 0; i < canSellFlags.Count; i++)
            ChangeFlagState(i, isOpen && i < offers.Count && offers[i].check());
    }

    public void ChangeFlagState(int index, bool state)
    {
        if (index < canSellFlags.Count)
            canSellFlags[index].Active = state;
    }

    private void OnResourceChanged(string inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow) => CheckAndUpdateVisual();
}
