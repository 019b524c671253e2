using System.Text;

namespace Shopvane;

/// <summary>
/// The inbox. The server hands each message over only once, so they are kept in a file until the player reads them. Its page is
/// not open yet.
/// </summary>
public sealed class NotifyManager : Singleton<NotifyManager>
{
    public const int MAX_COUNT = 20;

    private readonly List<FmMessage> messages = [];

    public NotifyManager()
    {
        if (File.Exists(FilePath))
            messages.AddRange(File.ReadAllLines(FilePath).Select(FmMessage.Parse).OfType<FmMessage>());
        UnseenPrizes = GetAllRankMessages().Count;
    }

    /// <summary>Prizes are counted apart.</summary>
    public int unreadNum { get; private set; }

    public int UnseenPrizes { get; private set; }

    private static string FilePath => Path.Combine(Paths.Data, "notify");

    /// <summary>A new message; when there are too many, the oldest goes.</summary>
    public void Add(FmMessage message)
    {
        if (messages.Count >= MAX_COUNT)
            messages.RemoveAt(0);
        messages.Add(message);
        if (message.type == FmMessage.MSG_TYPE_RANK)
            UnseenPrizes++;
        else
            unreadNum++;
        WQEngineNotifications.RaiseAlertManagerUpdate();
        Save();
    }

    /// <summary>False for a message that is not there any more.</summary>
    public bool Remove(FmMessage message)
    {
        if (!messages.Remove(message))
            return false;
        WQEngineNotifications.RaiseAlertManagerUpdate();
        Save();
        return true;
    }

    /// <summary>The prizes that wait, the oldest first.</summary>
    public List<FmMessage> GetAllRankMessages() => messages.FindAll(static message => message.type == FmMessage.MSG_TYPE_RANK);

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
        return messages;
    }

    private void Save()
    {
        try
        {
            AtomicFile.Write(FilePath, Encoding.UTF8.GetBytes(string.Join('\n', messages)));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Exception(e, "The inbox could not be saved");
        }
    }
}
