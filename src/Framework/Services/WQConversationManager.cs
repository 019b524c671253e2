namespace Shopvane;

/// <summary>Conversations with other players. There are none offline.</summary>
public class WQConversationManager : Component
{
    public override void Awake() => WQStartupManager.AddInitializer(StartupInitializer, typeof(WQQXAuthInitializer), typeof(WQVoomWrapper));

    private IEnumerator StartupInitializer()
    {
        yield break;
    }
}
