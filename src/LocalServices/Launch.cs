using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Begins the game in this process, with everything but a window.</summary>
public static class Launch
{
    public static void Begin()
    {
        TypeRegistry.Add(typeof(WQEngineNotifications).Assembly);
        App.Begin();
        Assets.Open(Assets.FindFolder());
        Prefs.Open(Path.Combine(Paths.Data, "settings.json"));
        Secrets.Open(Path.Combine(Paths.Data, "secrets.json"));
        StandIns.Start();
        Scenes.Load("Bootstrap");
    }
}
