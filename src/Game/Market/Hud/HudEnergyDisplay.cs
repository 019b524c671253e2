namespace Shopvane;

/// <summary>The market's energy on its way to a rush hour.</summary>
public class HudEnergyDisplay : WQHudResourceDisplay
{
    public Slider? XpProgressBar;
    public ProgressTextType proTextType;

    /// <summary>Shown while a rush hour can be started.</summary>
    public SceneObject? boxCollider;

    public override int tweenedAmount
    {
        get => Amount;
        set
        {
            var cap = MarketConst.burstNeedEnergy;
            Amount = Math.Min(value, cap);
            if (AmountLabel == null)
                return;
            AmountLabel.Text = LocaleFormatter.formatNumber(value, "number");
            if (!ShowMax)
                return;
            if (proTextType == ProgressTextType.BAIFENBI)
                AmountLabel.Text = (int)(Amount * 100f / cap) + "%";
            else
                AmountLabel.Text += "/" + cap;
            if (XpProgressBar != null && SuperMarket.Mode() != MarketMode.Burst)
                XpProgressBar.Value = Amount / (float)cap;
        }
    }

    public override void Update()
    {
        if (boxCollider != null)
            boxCollider.Active = Amount >= MarketConst.burstNeedEnergy;
    }

    protected override void Register() { }
}
