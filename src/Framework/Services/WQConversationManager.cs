using System.Globalization;

namespace Shopvane;

/// <summary>Hands messages that come from the realtime server to their conversations.</summary>
public sealed class WQConversationManager : Component
{
    private const string MessageLine = "idarwin from:conversation msg:";

    private static readonly PerRun<WQVoomWrapper?> Wrapper = new(static () => null);

    /// <summary>The player's id in conversations.</summary>
    public static string ConversationCompatibleUserId => WQGameManager.PlayerID.ToString(CultureInfo.InvariantCulture);

    public override void Awake() => WQStartupManager.AddInitializer(StartupInitializer, typeof(WQQXAuthInitializer), typeof(WQVoomWrapper));

    public override void OnDestroy()
    {
        if (Wrapper.Value.Alive() is { } wrapper)
            wrapper.MessageReceived -= Messenger_OnMessageReceived;
    }

    /// <summary>Only works once this manager's start-up routine has run.</summary>
    public static void AddOnDisconnect(VoomClient.OnDisconnectCallback messenger)
    {
        if (Wrapper.Value.Alive() is { } wrapper)
            wrapper.Disconnected += messenger;
    }

    public static void RemoveOnDisconnect(VoomClient.OnDisconnectCallback messenger)
    {
        if (Wrapper.Value.Alive() is { } wrapper)
            wrapper.Disconnected -= messenger;
    }

    private IEnumerator StartupInitializer()
    {
        if (this == null || WQGameManager.VisitMode || WQVoomWrapper.Instance is not { } wrapper)
            yield break;
        Wrapper.Value = wrapper;
        wrapper.MessageReceived += Messenger_OnMessageReceived;
    }

    private static void Messenger_OnMessageReceived(string fromId, string message)
    {
        if (!message.StartsWith(MessageLine, StringComparison.Ordinal))
            return;
        try
        {
            if (Json.ReadMap(message[MessageLine.Length..]) is { } json && WQConversationMessage.FromVoomJSON(json) is { ConversationID: not null } said)
                WQConversationInfo.VoomMessageReceived(said);
        }
        catch (Exception e)
        {
            Log.Exception(e, "A message that was just said");
        }
    }
}
