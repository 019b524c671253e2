using System.Collections.Concurrent;

namespace Shopvane;

/// <summary>Tells what other players are doing right now. Features subscribe here, and are called on the game's thread.</summary>
public sealed class WQVoomWrapper : Component
{
    private const float VOOM_CONNECT_RETRY = 60f;

    /// <summary>The friends whose presence the player wants to know.</summary>
    private readonly List<string> friends = [];

    private readonly ConcurrentQueue<Action> receiveQueue = [];

    private bool prerequisitesReady;
    private double nextTry;
    private QXUsersession? lastUserSession;
    private VoomClient? voomClient;

    public event VoomClient.OnMsgRecvedCallback? MessageReceived;
    public event VoomClient.OnMsgRecvedCallback? ChatMessageReceived;
    public event VoomClient.OnDisconnectCallback? Disconnected;
    public event VoomClient.OnPresenceEventRecvedCallback? PresenceEventReceived;
    public event VoomClient.OnUpdateNotifyEventRecvedCallback? UpdateNotifyEventReceived;

    public static WQVoomWrapper? Instance { get; private set; }

    private bool NeedsNewClient =>
        DaduClientV2.Singleton.CurrentSessionObject != lastUserSession
        || voomClient is null or { IsConnected: false } && Clock.RealTime >= nextTry;

    public override void Attached() => Instance = this;

    public override void Awake() => WQStartupManager.AddInitializer(StartupInitializer, typeof(WQQXAuthInitializer), typeof(WQNetStatus));

    public override void Update()
    {
        if (prerequisitesReady && NeedsNewClient)
        {
            nextTry = Clock.RealTime + VOOM_CONNECT_RETRY;
            RefreshVoomClient();
        }
        for (var count = receiveQueue.Count; count > 0 && receiveQueue.TryDequeue(out var news); count--)
            news();
    }

    public override void OnDestroy() => Disconnect();

    /// <summary>Begins to follow what this friend does.</summary>
    public void AddFriend(string sourceName)
    {
        if (!friends.Contains(sourceName))
            friends.Add(sourceName);
        voomClient?.AddFriend(sourceName, doNotQueue: false);
    }

    public void RemoveFriend(string sourceName)
    {
        friends.Remove(sourceName);
        voomClient?.RemoveFriend(sourceName);
    }

    public void SendMessageToFriend(string qid, string message) => voomClient?.SendChatMessage(qid, message);

    /// <summary>Connects the player who is signed in, unless that is already done.</summary>
    public void RefreshVoomClient()
    {
        var session = DaduClientV2.Singleton.CurrentSessionObject;
        if (session == lastUserSession && voomClient is { IsConnected: true })
            return;
        Disconnect();
        lastUserSession = session;
        if (session is not null)
            VoomManager.Singleton.Connect(friends, Attach);
    }

    /// <summary>Closes the connection. Subscribers and followed friends are kept for the next one.</summary>
    public void Disconnect()
    {
        if (voomClient is not { } client)
            return;
        voomClient = null;
        client.MessageReceived -= Messenger_OnMessageReceived;
        client.ChatMessageReceived -= Messenger_OnChatMessageReceived;
        client.Disconnected -= Messenger_OnDisconnected;
        client.PresenceEventReceived -= Messenger_OnPresenceEventReceived;
        client.UpdateNotifyEventReceived -= Messenger_OnUpdateNotifyEventReceived;
        if (!client.IsConnected)
            return;
        friends.ForEach(client.RemoveFriend);
        client.Disconnect();
    }

    private IEnumerator StartupInitializer()
    {
        prerequisitesReady = !WQGameManager.VisitMode;
        yield break;
    }

    private void Attach(VoomClient client)
    {
        voomClient = client;
        client.MessageReceived += Messenger_OnMessageReceived;
        client.ChatMessageReceived += Messenger_OnChatMessageReceived;
        client.Disconnected += Messenger_OnDisconnected;
        client.PresenceEventReceived += Messenger_OnPresenceEventReceived;
        client.UpdateNotifyEventReceived += Messenger_OnUpdateNotifyEventReceived;
    }

    private void Messenger_OnMessageReceived(string fromName, string msg) => receiveQueue.Enqueue(() => MessageReceived?.Invoke(fromName, msg));

    private void Messenger_OnChatMessageReceived(string fromName, string msg) => receiveQueue.Enqueue(() => ChatMessageReceived?.Invoke(fromName, msg));

    private void Messenger_OnDisconnected() => receiveQueue.Enqueue(() => Disconnected?.Invoke());

    private void Messenger_OnPresenceEventReceived(string fromQid, string gid, string connected, string? status) =>
        receiveQueue.Enqueue(() => PresenceEventReceived?.Invoke(fromQid, gid, connected, status));

    private void Messenger_OnUpdateNotifyEventReceived(string fromQid, string updateMsg) =>
        receiveQueue.Enqueue(() => UpdateNotifyEventReceived?.Invoke(fromQid, updateMsg));
}
