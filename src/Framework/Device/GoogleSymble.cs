namespace Shopvane;

/// <summary>Says which of the two editions runs. Its scene sets it; before that, both flags are off.</summary>
public sealed class GoogleSymble : Component
{
    /// <summary>The overseas edition.</summary>
    public bool configIsGoogle;

    public bool configIsDebug;

    /// <summary>Needed by the overseas edition only.</summary>
    public Component? payConfig;

    public static bool isGoogle { get; private set; }

    public static bool isDebug { get; private set; }

    public override void Awake()
    {
        isGoogle = configIsGoogle;
        isDebug = configIsDebug;
        if (payConfig != null)
            payConfig.Owner.Active = isGoogle;
    }
}
