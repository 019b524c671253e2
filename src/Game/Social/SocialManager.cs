namespace Shopvane;

/// <summary>Friends of social networks. None is connected yet.</summary>
public class SocialManager : Component
{
    /// <summary>"FriendInvite" or "FriendLiked".</summary>
    public static event Action<string>? SocialEvent;

    public static SocialManager? Instance { get; private set; }

    /// <summary>The player's friends are known.</summary>
    public static bool IsConnected => Instance != null && Instance.IsFacebookAuthenticated;

    /// <summary>Signed in to the network that friends are found through.</summary>
    [Runtime]
    public bool IsFacebookAuthenticated { get; set; }

    public static void RaiseSocialEvent(string eventId) => SocialEvent?.Invoke(eventId);

    public override void Attached() => Instance = this;

    public override void Awake() => WQStartupManager.AddInitializer(StartupInitializer, typeof(WQVDKInitializer), typeof(WQQXAuthInitializer), typeof(WQNetStatus));

    private IEnumerator StartupInitializer()
    {
        yield break;
    }
}
