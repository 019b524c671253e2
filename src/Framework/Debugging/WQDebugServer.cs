namespace Shopvane;

/// <summary>What developers' tools know of the scene: the numbers of its things.</summary>
public class WQDebugServer : Component
{
    /// <summary>The last number that was given to a thing.</summary>
    [Runtime]
    public int guidCounter;

    [Runtime]
    public List<SceneObject> sceneObjects = [];

    /// <summary>New things get a number at once.</summary>
    [Runtime]
    public bool m_isLoadComplete;

    public static WQDebugServer? Instance { get; private set; }

    public override void Attached() => Instance ??= this;

    public override void Awake() => WQStartupManager.AddInitializer(StartupInitializer);

    /// <summary>Accepted from whoever offers a command. The console has the commands that work.</summary>
    public static void registerCall(string call, string helpStr, DebugCall del) { }

    public static void registerCall(string call, string arguments, string helpStr, DebugCall del) { }

    /// <summary>Marks it as started for whoever waits for it.</summary>
    private IEnumerator StartupInitializer()
    {
        yield break;
    }
}
