using System.Globalization;
using System.Text;

namespace Shopvane;

/// <summary>
/// Each conversation has a file, named by the other player's number: seven values about the player, then five for each message, with "|" between all. What was
/// said to everybody is in one file, a line for each message.
/// </summary>
public sealed partial class ChatManager
{
    /// <summary>The most messages that are kept of a conversation.</summary>
    private const int MostKept = 100;

    private const int Header = 7, PerMessage = 5;

    private const float SecondsToNextTry = 15f;

    private const string Everybody = "everybody";

    /// <summary>Conversations in which a red packet was opened on a visit. They are written once the player is at home.</summary>
    private static readonly PerRun<HashSet<ChatMsgData>> waitForHome = new(static () => []);

    /// <summary>Conversations that have changed in this frame. Each is written once at its end, however often it has changed.</summary>
    private static readonly PerRun<HashSet<ChatMsgData>> changed = new(static () => []);

    /// <summary>Whether the disk has refused to read the conversations. They aren't overwritten then: they may be readable again at the next start.</summary>
    private static readonly PerRun<bool> areOutOfReach = new(static () => false);

    /// <summary>Conversations that the disk has refused to write. They are written again a little later.</summary>
    private static readonly PerRun<HashSet<ChatMsgData>> refused = new(static () => []);

    private static string Folder => PrivateFolders.Conversations;

    private static void Save(ChatMsgData conversation)
    {
        if (waitForHome.Value.Contains(conversation))
            return;
        if (!App.IsInFrame)
            Write(conversation);
        else if (changed.Value.Add(conversation))
            App.AtFrameEnd(() =>
            {
                changed.Value.Remove(conversation);
                Save(conversation);
            });
    }

    private static void Write(ChatMsgData conversation)
    {
        if (conversation.msgs.Count > MostKept)
            conversation.msgs.RemoveRange(0, conversation.msgs.Count - MostKept);
        Write(conversation.otherId.ToString(CultureInfo.InvariantCulture), TextOf(conversation), conversation);
    }

    private static string TextOf(ChatMsgData conversation)
    {
        var text = new StringBuilder().AppendJoin(
            '|', conversation.otherId, ChatMsg.Clean(conversation.name), ChatMsg.Clean(conversation.icon),
            conversation.level, conversation.unreadNum, conversation.face, conversation.vip);
        foreach (var message in conversation.msgs)
            text.Append(CultureInfo.InvariantCulture, $"|{message.srcUserId}|{message.type}||{ChatMsg.Clean(message.content)}|0");
        return text.ToString();
    }

    private static void Write(string file, string text, ChatMsgData? conversation = null)
    {
        if (areOutOfReach.Value)
            return;
        var (folder, bytes) = (Folder, Encoding.UTF8.GetBytes(text));
        DiskQueue.Add(() =>
        {
            try
            {
                Directory.CreateDirectory(folder);
                AtomicFile.Write(Path.Combine(folder, file), bytes, onlyForThisUser: true);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException && conversation is not null)
            {
                App.Post(() => TryAgainLater(conversation, folder));
                throw;
            }
        });
    }

    private static void TryAgainLater(ChatMsgData conversation, string folder)
    {
        if (refused.Value.Add(conversation))
            CoroutineHelper.StartYieldWaitSecondsCallback(SecondsToNextTry, () =>
            {
                refused.Value.Remove(conversation);
                // Meanwhile another player may have signed in.
                if (folder == Folder)
                    SaveAfterGame(conversation);
            });
    }

    /// <summary>
    /// Writes a conversation after the game was saved: a packet must not count as opened while its gems can still be lost. On a visit nothing is saved, so
    /// this waits for the way home.
    /// </summary>
    private static void SaveAfterGame(ChatMsgData conversation)
    {
        if (WQGameManager.Instance.Alive()?.SaveUserBlob(saveImmediate: true) != false)
            App.AtFrameEnd(() => Save(conversation));
        else if (waitForHome.Value.Add(conversation))
            CoroutineHelper.Instance.StartRoutine(SaveAtHome(conversation));
    }

    private static IEnumerator SaveAtHome(ChatMsgData conversation)
    {
        try
        {
            while (WQGameManager.Instance.Alive()?.SaveUserBlob(saveImmediate: true) == false)
                yield return null;
        }
        finally
        {
            waitForHome.Value.Remove(conversation);
            // A player who closes the game on a visit is taken home first, and the game saved there.
            if (App.QuitRequested && !WQGameManager.VisitMode)
                Save(conversation);
        }
        App.AtFrameEnd(() => Save(conversation));
    }

    private static bool Number<T>(string text, out T number) where T : INumberBase<T> =>
        T.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out number!);

    private static ChatMsgData? Read(string text)
    {
        var parts = text.Split('|');
        if (parts.Length < Header
            || !Number(parts[0], out ulong other)
            || !Number(parts[3], out int level)
            || !Number(parts[4], out int unread)
            || !Number(parts[5], out int face)
            || !Number(parts[6], out int vip))
            return null;
        var conversation = new ChatMsgData { otherId = other, name = parts[1], icon = parts[2], level = level, unreadNum = unread, face = face, vip = vip };
        for (var i = Header; i + PerMessage <= parts.Length; i += PerMessage)
            if (Number(parts[i], out ulong from) && Number(parts[i + 1], out int type))
                conversation.msgs.Add(new ChatMsgContent(from, type, parts[i + 3]));
        return conversation;
    }

    private void LoadAll()
    {
        DiskQueue.Finish();
        // Another game may have begun since, with other conversations.
        areOutOfReach.Value = false;
        try
        {
            ReadFolder();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            areOutOfReach.Value = true;
            Log.Warning($"Conversations cannot be read, and are left alone: {e.Message}");
        }
    }

    private void ReadFolder()
    {
        var files = AtomicFile.List(Folder);
        foreach (var file in files)
        {
            if (!Number(Path.GetFileName(file), out ulong other))
                continue;
            var text = Encoding.UTF8.GetString(AtomicFile.ReadBytes(file));
            if (text.Split('|').Length < Header)
                File.Delete(file);
            else if (Read(text) is { } conversation && conversation.otherId == other)
            {
                // After a restart, only messages that come from now on count as unread, and red packets that the player hasn't opened.
                conversation.unreadNum = conversation.msgs.Count(said => said is { IsPacket: true, IsOpened: false } && said.srcUserId == other);
                ChatMsgDatas[other] = conversation;
            }
        }
        if (Array.Find(files, static file => Path.GetFileName(file) == Everybody) is not { } square)
            return;
        var lines = Encoding.UTF8.GetString(AtomicFile.ReadBytes(square)).Split('\n');
        WorldMsgDatas.AddRange(lines.Select(Read).OfType<ChatMsgData>().Where(static said => said.msgs.Count > 0));
    }
}
