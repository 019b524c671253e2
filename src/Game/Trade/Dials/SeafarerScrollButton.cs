namespace Shopvane;

/// <summary>Takes a step when touched. While it is held, the steps go on and get larger.</summary>
public class SeafarerScrollButton : Component
{
    private const float holdDuration = 0.33f, Repeat = 0.1f;

    private int step = 1;
    private float coolDown;
    private bool held;

    /// <summary>Takes a step of this size, and returns whether it was possible.</summary>
    [Runtime] public Func<int, bool>? OnActivateMethod { get; set; }

    public override void OnDisable() => held = false;

    [Callable]
    public void OnPress(bool isPressed)
    {
        held = isPressed;
        step = 1;
        coolDown = holdDuration;
        if (isPressed)
            PerformAction(1);
    }

    public override void Update()
    {
        if (!held || (coolDown -= Clock.Delta) > 0f)
            return;
        coolDown += Repeat;
        PerformAction(step++);
    }

    private void PerformAction(int delta)
    {
        if (OnActivateMethod?.Invoke(delta) == true)
            WQEngineNotifications.RaiseSound("sndTap");
    }
}
