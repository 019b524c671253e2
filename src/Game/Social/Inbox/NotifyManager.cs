namespace Shopvane;

/// <summary>The inbox. The server hands each message over only once, so they are kept with the game until the player has answered them.</summary>
public sealed class NotifyManager : Singleton<NotifyManager>
{
    /// <summary>So many messages are kept, and besides them so many rewards.</summary>
    public const int MAX_COUNT = 20, MostRewards = 100;

    private const string Kept = "Inbox";

    public NotifyManager()
    {
        // They once had a file of their own.
        if (File.Exists(OldFile))
        {
            Messages = [.. File.ReadAllLines(OldFile).Select(FmMessage.Parse).OfType<FmMessage>()];
            File.Delete(OldFile);
        }
        UnseenPrizes = GetAllRankMessages().Count;
    }

    /// <summary>Prizes are counted apart.</summary>
    public int unreadNum { get; private set; }

    public int UnseenPrizes { get; private set; }

    private static string OldFile => Path.Combine(Paths.Data, "notify");

    private static List<FmMessage> Messages
    {
        get => [.. Prefs.GetString(Kept).Split('\n').Select(FmMessage.Parse).OfType<FmMessage>()];
        set => Prefs.SetString(Kept, string.Join('\n', value));
    }

    /// <summary>Gets each new message but prizes, which then counts as read.</summary>
    public Action<FmMessage>? addMsgCall { get; set; }

    /// <summary>A new message. When there are too many, the oldest goes: no reward for a word, and no word for a reward.</summary>
    public void Add(FmMessage message)
    {
        var messages = Messages;
        // Whoever writes again has thought it over.
        messages.RemoveAll(old => old.type is FmMessage.MSG_TYPE_FAMILY_INVITE or FmMessage.MSG_TYPE_FAMILY_INVITE_RESULT && old.srcId == message.srcId);
        var alike = messages.FindAll(old => old.HoldsReward == message.HoldsReward);
        if (alike.Count >= (message.HoldsReward ? MostRewards : MAX_COUNT))
            messages.Remove(alike[0]);
        Messages = [.. messages, message];
        if (message.type == FmMessage.MSG_TYPE_RANK)
            UnseenPrizes++;
        else if (addMsgCall is null)
            unreadNum++;
        else
            addMsgCall(message);
        WQEngineNotifications.RaiseAlertManagerUpdate();
    }

    /// <summary>False for a message that is not there any more.</summary>
    public static bool Remove(FmMessage message)
    {
        var messages = Messages;
        if (!messages.Remove(message))
            return false;
        Messages = messages;
        WQEngineNotifications.RaiseAlertManagerUpdate();
        return true;
    }

    /// <summary>The prizes that wait, the oldest first.</summary>
    public static List<FmMessage> GetAllRankMessages() => Messages.FindAll(static message => message.type == FmMessage.MSG_TYPE_RANK);

    /// <summary>The player has looked at the lists, where prizes wait.</summary>
    public void SeePrizes()
    {
        if (UnseenPrizes == 0)
            return;
        UnseenPrizes = 0;
        WQEngineNotifications.RaiseAlertManagerUpdate();
    }

    /// <summary>All that are kept, the oldest first. They count as read now.</summary>
    public IReadOnlyList<FmMessage> GetAllMessages()
    {
        unreadNum = 0;
        WQEngineNotifications.RaiseAlertManagerUpdate();
        return Messages;
    }
}
