using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Begins the game in this process, with everything but a window.</summary>
public static class Launch
{
    /// <summary>For tests and journeys, whose players know the game already. The step "lessons" makes them newcomers.</summary>
    public static void Begin() => BeginKnown(isDebug: false);

    /// <summary>The same with the developers' tools, if wanted.</summary>
    public static void BeginKnown(bool isDebug)
    {
        Begin(isDebug);
        if (!Prefs.HasKey("skipQuest"))
            Prefs.SetInt("skipQuest", 1);
        WQEngineNotifications.GameWillLoad += static () =>
            WQProtoDatabase.GetDataByTypeAndId<ProtoMapZone>("Everything")!.content = WQProtoDatabase.GetDataByTypeAndId<ProtoMapZone>("SettledFarm")!.content;
    }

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
