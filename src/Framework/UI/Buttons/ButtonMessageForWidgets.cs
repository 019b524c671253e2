namespace Shopvane;

/// <summary>Repeats a call while the button is held.</summary>
public class ButtonMessageForWidgets : Component
{
    public Callback? ClickEvent, HoldEvent;

    /// <summary>Seconds until the calls begin; from then on there are 60 in a second.</summary>
    public float delay = 0.8f;

    private float delayC;
    private bool isPress;

    public override void OnDisable() => isPress = false;

    [Callable]
    public void OnClick() => ClickEvent?.Invoke();

    [Callable]
    public void OnPress(bool pressed) => (isPress, delayC) = (pressed, delay);

    public override void Update()
    {
        if (isPress && (delayC -= Clock.UnscaledDelta) <= 0f)
            for (var call = Clock.Sixtieths; call > 0; call--)
                HoldEvent?.Invoke();
    }
}
