namespace Shopvane;

/// <summary>Counts the goods that have just come into barn and silo, on the way to them.</summary>
public sealed class VaultResourceDisplay : WQHudResourceDisplay
{
    /// <summary>So long after the last one the count begins anew.</summary>
    private const float Seconds = 2f;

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

    /// <summary>What was used is not worth a word.</summary>
    public override void SetDisplayAmount(string resource, int totalAmount, int deltaAmount)
    {
        if (deltaAmount <= 0)
            return;
        left = Seconds;
        badge.Active = true;
        SetAmount(Total + deltaAmount);
        Pulse();
    }
}
