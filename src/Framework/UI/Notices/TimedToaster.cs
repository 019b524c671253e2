namespace Shopvane;

/// <summary>What every kind of toaster shares: it leaves by itself after its time.</summary>
public abstract class TimedToaster : Component
{
    /// <summary>Seconds from the start of the slide in.</summary>
    public float dismissTimeout = 1f;

    private float _timeElapsed;
    private bool _dismissed;

    protected WQToaster? Toaster { get; private set; }

    /// <summary>It stays at least so long.</summary>
    protected virtual float ReadingSeconds => 0f;

    public override void Awake() => Toaster = Get<WQToaster>();

    public override void Update()
    {
        if (_dismissed || Toaster == null)
            return;
        _timeElapsed += Clock.UnscaledDelta;
        if (_timeElapsed < MathF.Max(dismissTimeout, ReadingSeconds))
            return;
        _dismissed = true;
        Toaster.Dismiss();
    }

    /// <summary>A toaster slides away, a dialog closes.</summary>
    protected void Leave()
    {
        if (Toaster != null)
            Toaster.Dismiss();
        else
            WQUIManager.CloseDialog(Owner);
    }
}
