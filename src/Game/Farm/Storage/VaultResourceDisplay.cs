namespace Shopvane;

/// <summary>The counter of the HUD for goods that have just come in, on the way to barn and silo.</summary>
public sealed class VaultResourceDisplay : WQHudResourceDisplay
{
    private const float SecondsUntilNewCount = 2f;

    public SceneObject badge;

    private float left;

    public override void Awake()
    {
        ResourceName = "vault";
        badge.Active = false;
        base.Awake();
    }

    public override void Update()
    {
        if (left <= 0f || (left -= Clock.Delta) > 0f)
            return;
        badge.Active = false;
        SetAmount(0);
    }

    public override bool DisplaysResource(string resourceName) => base.DisplaysResource(resourceName) || FarmStorageManager.IsFarmStorageItem(resourceName);

    /// <summary>Only counts goods that come in, not those that are used.</summary>
    public override void SetDisplayAmount(string resource, int totalAmount, int deltaAmount)
    {
        if (deltaAmount <= 0)
            return;
        left = SecondsUntilNewCount;
        badge.Active = true;
        SetAmount(Total + deltaAmount);
        AmountLabel!.Text = "+" + AmountLabel.Text;
        Pulse();
    }
}
