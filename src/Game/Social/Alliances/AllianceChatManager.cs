namespace Shopvane;

/// <summary>Keeps the player in the chat of his alliance.</summary>
public sealed class AllianceChatManager : Component
{
    private const int History = 50;

    private bool isReady, isBusy, wasCut;
    private double nextPoll;

    /// <summary>Raised when the player has joined another chat.</summary>
    public static event Action? ConversationChanged;

    /// <summary>The alliance's chat; null until the player has joined it.</summary>
    [Runtime] public static WQConversationInfo? Conversation { get; private set; }

    public override void Awake()
    {
        WQStartupManager.AddInitializer(StartupInitializer, typeof(WQNetStatus), typeof(AllianceManager), typeof(WQConversationManager));
        AllianceManager.CurrentAllianceChanged += PollSoon;
    }

    public override void OnDestroy()
    {
        AllianceManager.CurrentAllianceChanged -= PollSoon;
        WQConversationManager.RemoveOnDisconnect(OnCut);
        Conversation = null;
    }

    public override void Update()
    {
        if (!isReady || isBusy || Clock.RealTime < nextPoll || !SocialManager.FastConnectivityCheck())
            return;
        nextPoll = Clock.RealTime + 1.0;
        var wanted = AllianceManager.CurrentAlliance is { } alliance ? WQConversationInfo.Get(alliance.ChatConversationId) : null;
        if (!wasCut && wanted == Conversation)
            return;
        wasCut = false;
        Conversation?.Unsubscribe();
        Conversation = null;
        if (wanted is null)
            return;
        isBusy = true;
        wanted.JoinAndFetchHistory(null, History, isJoined =>
        {
            isBusy = false;
            if (this == null)
                return;
            if (!isJoined)
            {
                // A chat counts as joined even after a failure. Leave it, or the next try would not ask again.
                wanted.Unsubscribe();
                return;
            }
            Conversation = wanted;
            ConversationChanged?.Invoke();
        });
    }

    private IEnumerator StartupInitializer()
    {
        isReady = !WQGameManager.VisitMode;
        WQConversationManager.AddOnDisconnect(OnCut);
        yield break;
    }

    private void PollSoon() => nextPoll = 0.0;

    private void OnCut() => wasCut = true;
}
