namespace Shopvane;

/// <summary>Messages in real time. Nobody is connected yet.</summary>
public class WQVoomWrapper : Component
{
    public override void Awake() => WQStartupManager.AddInitializer(StartupInitializer, typeof(WQQXAuthInitializer), typeof(WQNetStatus));

    private IEnumerator StartupInitializer()
    {
        yield break;
    }
}
