namespace Shopvane;

/// <summary>Friends of social networks. None is connected yet.</summary>
public class SocialManager : Component
{
    public override void Awake() => WQStartupManager.AddInitializer(StartupInitializer, typeof(WQVDKInitializer), typeof(WQQXAuthInitializer), typeof(WQNetStatus));

    private IEnumerator StartupInitializer()
    {
        yield break;
    }
}
