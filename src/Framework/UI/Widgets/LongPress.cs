namespace Shopvane;

/// <summary>Calls back when a finger has rested here for a while, without dragging.</summary>
public class LongPress : Component
{
    public float seconds = 2f;
    public Callback? held;

    private bool isPressed;
    private float time;

    public override void Update()
    {
        if (!isPressed || !Pointer.IsStill || (time += Clock.Delta) < seconds)
            return;
        isPressed = false;
        held?.Invoke();
    }

    [Callable]
    public void OnPress(bool pressed) => (isPressed, time) = (pressed, 0f);
}
