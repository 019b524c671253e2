namespace Shopvane;

/// <summary>The energy that the market has collected for the next rush hour.</summary>
public class HudEnergyDisplay : WQHudResourceDisplay
{
    public Slider? XpProgressBar;
    public ProgressTextType proTextType;

    /// <summary>Shown while a rush hour can be started.</summary>
    public SceneObject? boxCollider;

    /// <summary>This display appears later than the others, and has missed what was gained before.</summary>
    public override void Start() => SetAmount(SuperMarketMgr.Instance.mEnergy);

    public override void Update()
    {
        var isFull = Amount >= MarketConst.burstNeedEnergy;
        if (isFull && XpProgressBar != null)
            XpProgressBar.Value = 1f;
        boxCollider.Show(isFull);
    }

    protected override void Register() { }

    protected override void ShowRoom()
    {
        if (Inventory is not { } inventory)
            return;
        var cap = MarketConst.burstNeedEnergy;
        Amount = Math.Min(Amount, cap);
        if (proTextType == ProgressTextType.BAIFENBI)
            AmountLabel!.Text = (int)(Amount * 100f / cap) + "%";
        else
            AmountLabel!.Text += "/" + cap;
        ShowOverflow(inventory);
        ShowPlus(Amount < WQInventory.GetMaxValue(ResourceName));
        if (XpProgressBar != null && Owner.ActiveInHierarchy && Enabled && SuperMarket.Mode() != MarketMode.Burst)
            XpProgressBar.Value = Amount / (float)cap;
    }
}
