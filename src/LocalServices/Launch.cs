using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Begins the game in this process, with everything but a window.</summary>
public static class Launch
{
    public static void Begin() => Begin(isDebug: false);

    /// <param name="isDebug">With the developers' tools.</param>
    public static void Begin(bool isDebug)
    {
        TypeRegistry.Add(typeof(WQEngineNotifications).Assembly);
        App.Begin();
        Assets.Open(Assets.FindFolder());
        Prefs.Open(Path.Combine(Paths.Data, "settings.json"));
        Secrets.Open(Path.Combine(Paths.Data, "secrets.json"));
        StandIns.Start();
        if (isDebug)
            EngineObject.Instantiate(Assets.Load<SceneObject>("debug-tools")!).KeepAcrossLoads = true;
        Scenes.Load("Bootstrap");
    }
}
