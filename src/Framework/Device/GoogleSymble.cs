namespace Shopvane;

/// <summary>Tells which of the two editions is running. The program sets it, or a component of the scene.</summary>
public sealed class GoogleSymble : Component
{
    private static readonly PerRun<bool> abroad = new(static () => false);

    /// <summary>Whether this is the overseas edition.</summary>
    public bool configIsGoogle;

    public bool configIsDebug;

    /// <summary>A component whose object is only active in the overseas edition.</summary>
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
