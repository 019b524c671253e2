namespace Shopvane;

/// <summary>A meter on a notice: once the notice has slid in, it counts from the old amount to the new one, and lets the notice leave.</summary>
public abstract class CountingToaster : Component
{
    private const float CountSeconds = 0.5f;

    /// <summary>Shows at once how full the storage will be.</summary>
    public Slider? preemptiveProgress;

    /// <summary>Follows the count.</summary>
    public Slider? followupProgress;

    public Label? amountLabel;
    public WQToaster? toaster;

    /// <summary>Seconds from the end of the count until the notice leaves.</summary>
    public float delayBeforeDismiss = 1f;

    private Sequence? counting;
    private int limit, tweenedAmount;

    [Runtime]
    public int startValue, targetValue;

    public int TweenedAmount
    {
        get => tweenedAmount;
        set
        {
            tweenedAmount = value;
            amountLabel.Write(VLoc.T2("Dialogs", LocKey, "current", value, "max", limit) ?? "");
            Fill(followupProgress, value);
        }
    }

    /// <summary>Whether this notice still waits for another one to leave.</summary>
    protected bool IsWaiting => toaster != null && !toaster.Owner.Active;

    /// <summary>The key of the text in the package "Dialogs", which gets "current" and "max".</summary>
    protected abstract string LocKey { get; }

    public abstract int GetLimit();

    public override void Awake()
    {
        limit = GetLimit();
        if (toaster != null)
            toaster.DeployComplete += Count;
    }

    public override void Start() => ShowStart();

    public override void OnDestroy()
    {
        counting?.Kill();
        if (toaster != null)
            toaster.DeployComplete -= Count;
    }

    protected void ShowStart()
    {
        TweenedAmount = startValue;
        ShowTarget();
    }

    protected void ShowTarget() => Fill(preemptiveProgress, targetValue);

    protected void Count()
    {
        counting?.Kill();
        counting = new Sequence(this, realTime: true)
            .Append(Tween.Value(() => TweenedAmount, amount => TweenedAmount = (int)MathF.Round(amount), targetValue, CountSeconds, this))
            .Wait(delayBeforeDismiss)
            .Then(() => toaster.Alive()?.Dismiss());
    }

    private void Fill(Slider? bar, int amount)
    {
        if (bar != null)
            bar.Value = limit == 0 ? 0f : amount / (float)limit;
    }
}
