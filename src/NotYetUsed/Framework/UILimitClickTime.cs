namespace Shopvane;

/// <summary>Ignores further taps on a button for a moment, so that hurried fingers don't ask twice.</summary>
public class UILimitClickTime : Component
{
    [Authored]
    private float _chickInterval = 1f;

    [Callable]
    public void OnClick()
    {
        if (Get<BoxCollider>() is not { } box)
        {
            Destroy(this);
            return;
        }
        box.Enabled = false;
        Invoke(nameof(TakeTaps), _chickInterval);
    }

    [Callable]
    public void TakeTaps() => Get<BoxCollider>()!.Enabled = true;
}
