namespace Shopvane;

/// <summary>The usual notice.</summary>
public class InfoToaster : DescriptionToaster
{
    /// <summary>The latest one; features ask before they queue a second.</summary>
    public static InfoToaster? Instance { get; private set; }

    public override void Awake()
    {
        base.Awake();
        Instance = this;
    }
}
