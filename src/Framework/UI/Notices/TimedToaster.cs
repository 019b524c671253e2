namespace Shopvane;

/// <summary>The base of all notices: it makes them leave after their time.</summary>
public abstract class TimedToaster : Component
{
    /// <summary>Seconds until it leaves, from the start of the slide in.</summary>
    public float dismissTimeout = 1f;

    private float _timeElapsed;
    private bool _dismissed;

    protected WQToaster? Toaster { get; private set; }

    /// <summary>The least time that it stays.</summary>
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

    /// <summary>Slides a notice away, or closes a dialog.</summary>
    protected void Leave()
    {
        if (Toaster != null)
            Toaster.Dismiss();
        else
            WQUIManager.CloseDialog(Owner);
    }
}
