namespace Shopvane;

/// <summary>The usual notice.</summary>
public class InfoToaster : DescriptionToaster
{
    /// <summary>The latest one. Features check it before they queue another.</summary>
    public static InfoToaster? Instance { get; private set; }

    public override void Awake()
    {
        base.Awake();
        Instance = this;
    }
}
