namespace Shopvane;

/// <summary>Says which of the two editions runs: whoever puts the game together, or a component of the scene.</summary>
public sealed class GoogleSymble : Component
{
    private static readonly PerRun<bool> abroad = new(static () => false);

    /// <summary>The overseas edition.</summary>
    public bool configIsGoogle;

    public bool configIsDebug;

    /// <summary>Needed by the overseas edition only.</summary>
    public Component? payConfig;

    public static bool isGoogle
    {
        get => abroad.Value;
        set => abroad.Value = value;
    }

    public static bool isDebug { get; private set; }

    public override void Awake()
    {
        isGoogle |= configIsGoogle;
        isDebug = configIsDebug;
        if (payConfig != null)
            payConfig.Owner.Active = isGoogle;
    }
}
