namespace Shopvane;

/// <summary>The inbox. The server hands each message over only once, so they are kept with the game until the player has answered them.</summary>
public sealed class NotifyManager : Singleton<NotifyManager>
{
    /// <summary>How many messages are kept, and how many rewards besides them.</summary>
    public const int MAX_COUNT = 20, MostRewards = 100;

    private const string Kept = "Inbox";

    public NotifyManager()
    {
        // Older versions kept the messages in a file of their own.
        if (AtomicFile.Exists(OldFile))
        {
            Messages = [.. File.ReadAllLines(OldFile).Select(FmMessage.Parse).OfType<FmMessage>()];
            AtomicFile.Delete(OldFile);
        }
        UnseenPrizes = GetAllRankMessages().Count;
        unreadNum = Messages.Count(static message => message.type == FmMessage.MSG_TYPE_SYSTEM_REWARD);
    }

    /// <summary>How many messages the player hasn't read; after a restart, how many hold a present. Prizes are counted apart.</summary>
    public int unreadNum { get; private set; }

    public int UnseenPrizes { get; private set; }

    private static string OldFile => Path.Combine(Paths.Data, "notify");

    private static List<FmMessage> Messages
    {
        get => [.. Prefs.GetString(Kept).Split('\n').Select(FmMessage.Parse).OfType<FmMessage>()];
        set => Prefs.SetString(Kept, string.Join('\n', value));
    }

    /// <summary>Gets each new message except prizes. While it is set, they count as read.</summary>
    public Action<FmMessage>? addMsgCall { get; set; }

    /// <summary>Adds a message. When there are too many, the oldest one goes, but never a reward for another message, or the other way round.</summary>
    public void Add(FmMessage message)
    {
        var messages = Messages;
        // A new message from the same sender takes the place of an earlier invitation or answer.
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

    /// <summary>Removes a message. False if it isn't there any more.</summary>
    public static bool Remove(FmMessage message)
    {
        var messages = Messages;
        if (!messages.Remove(message))
            return false;
        Messages = messages;
        Instance.UnseenPrizes = Math.Min(Instance.UnseenPrizes, messages.Count(static kept => kept.type == FmMessage.MSG_TYPE_RANK));
        WQEngineNotifications.RaiseAlertManagerUpdate();
        return true;
    }

    /// <summary>The prizes that wait, the oldest first.</summary>
    public static List<FmMessage> GetAllRankMessages() => Messages.FindAll(static message => message.type == FmMessage.MSG_TYPE_RANK);

    /// <summary>Called when the player has looked at the rankings, where the prizes wait.</summary>
    public void SeePrizes()
    {
        if (UnseenPrizes == 0)
            return;
        UnseenPrizes = 0;
        WQEngineNotifications.RaiseAlertManagerUpdate();
    }

    /// <summary>All messages that are kept, the oldest first. From now on they count as read.</summary>
    public IReadOnlyList<FmMessage> GetAllMessages()
    {
        unreadNum = 0;
        WQEngineNotifications.RaiseAlertManagerUpdate();
        return Messages;
    }
}
