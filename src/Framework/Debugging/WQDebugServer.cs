namespace Shopvane;

/// <summary>What developers' tools know of the scene: its objects and their numbers.</summary>
public class WQDebugServer : Component
{
    /// <summary>The last number that was given to an object.</summary>
    [Runtime]
    public int guidCounter;

    [Runtime]
    public List<SceneObject> sceneObjects = [];

    /// <summary>Whether new objects get a number at once.</summary>
    [Runtime]
    public bool m_isLoadComplete;

    public static WQDebugServer? Instance { get; private set; }

    public override void Attached() => Instance ??= this;

    public override void Awake() => WQStartupManager.AddInitializer(StartupInitializer);

    /// <summary>Does nothing: the commands that work are those of the console. Components may still offer theirs here.</summary>
    public static void registerCall(string call, string helpStr, DebugCall del) { }

    public static void registerCall(string call, string arguments, string helpStr, DebugCall del) { }

    /// <summary>Does nothing, but lets other start-up routines wait for this component.</summary>
    private IEnumerator StartupInitializer()
    {
        yield break;
    }
}
