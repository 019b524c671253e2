/*
 * Checks what ChatManager stores and restores of private and public chat. A second new ChatManager
 * reads what the first one stored, and so plays the part of a game that has been restarted.
 * Messages arrive as text split by "|" through ChatMsg.Parse, or are built by hand for the
 * player's own. Tests that read the files themselves call DiskQueue.Finish first, so that waiting
 * writes are done.
 */
namespace Shopvane.SocialTests;

/// <summary>Private conversations between the player and one other person.</summary>
public sealed class ChatTests : PlayerFolderTest
{
    /// <summary>
    /// The id is also the name of her file and the first field in it: text that begins with 6 is
    /// rejected below, while the same text with 5 loads.
    /// </summary>
    private const ulong Ann = 5;

    public ChatTests()
    {
        Prefs.Open(null);
        // Messages from 42 are the player's own, private ones to 42 are received.
        SocialNet.UserID = 42;
        Prefs.SetString(GameRegister.PLAYERKEY_NAME, "Me");
    }

    private static string File => Path.Combine(Paths.Data, "chat", $"{Ann}");

    [Fact]
    public void AConversationSurvivesSavingAndLoading()
    {
        // The text comes back as "a/b [b]c[/b]": a "|" would split the fields of the file, so it
        // becomes "/", and the line break becomes a space.
        new ChatManager().AddChat(ChatMsg.FromPlayer(Ann, "a|b\n[b]c[/b]"), new FriendInfo($"{Ann}", "A|nn", 3, 12, canSteal: false));
        // This answer brings the name Ann, level 13 and face 4, which replace those given above.
        // Its sixth field, 7, comes back behind the text as "#7".
        new ChatManager().AddChat(ChatMsg.Parse($"0|{Ann}|42|13|4|7|Ann|[表情]|0")!);
        var known = new ChatManager().ChatMsgDatas[Ann];
        Assert.Equal(["a/b [b]c[/b]", "[表情]#7"], known.msgs.Select(static one => one.content));
        Assert.Equal(("Ann", 13, 4, 0), (known.name, known.level, known.face, known.unreadNum));
    }

    [Fact]
    public void PresentsThatWaitForThePlayerAreStillMarkedAfterARestart()
    {
        // Type 1 is a packet. Its unread mark outlives a restart, unlike that of the plain message
        // of type 0 above.
        new ChatManager().AddChat(ChatMsg.Parse($"1|{Ann}|42|13|4||Ann|6|0")!);
        var chat = new ChatManager();
        Assert.Equal(1, chat.UnReadNum);
        ChatManager.OpenPacket(chat.ChatMsgDatas[Ann], chat.ChatMsgDatas[Ann].msgs[0]);
        App.Frame(0f);
        Assert.Equal(0, new ChatManager().UnReadNum);

        new NotifyManager().Add(new FmMessage(0, 42, FmMessage.MSG_TYPE_SYSTEM_REWARD, "Welcome!|1|3"));
        new NotifyManager().Add(new FmMessage(Ann, 42, FmMessage.MSG_TYPE_FRIEND, "Ann|3|4"));
        Assert.Equal(1, new NotifyManager().unreadNum);
    }

    [Fact]
    public void AnIncompleteChatFileIsDeleted()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(File)!);
        System.IO.File.WriteAllText(File, "5|Ann|");
        Assert.Empty(new ChatManager().ChatMsgDatas);
        Assert.False(System.IO.File.Exists(File));
    }

    [Fact]
    public void ConversationsThatTheDiskRefusesToReadAreNotOverwritten()
    {
        new ChatManager().AddChat(ChatMsg.FromPlayer(Ann, "Hello"));
        DiskQueue.Finish();
        // FileShare.None keeps the new manager from reading the file until its message has been
        // added. The Finish after that runs with the file free again, so an unwanted write would
        // succeed and be noticed.
        using (new FileStream(File, FileMode.Open, FileAccess.Read, FileShare.None))
            new ChatManager().AddChat(ChatMsg.FromPlayer(Ann, "Are you there?"));
        DiskQueue.Finish();
        Assert.Contains("Hello", System.IO.File.ReadAllText(File));
        // The next game in the same run can read them, so it also writes them.
        new ChatManager().AddChat(ChatMsg.FromPlayer(Ann, "Good morning"));
        DiskQueue.Finish();
        Assert.Contains("Good morning", System.IO.File.ReadAllText(File));
    }

    [Fact]
    public void WhatWasSaidWhileTheDiskRefusedToWriteIsStoredLater()
    {
        // Finish lets the write fail while Probe still throws. Only then does the disk work again,
        // and 20 seconds of frames leave time for another attempt.
        AtomicFile.Probe = static () => throw new IOException("The disk refuses");
        new ChatManager().AddChat(ChatMsg.Parse($"1|{Ann}|42|13|4||Ann|6|0")!);
        DiskQueue.Finish();
        AtomicFile.Probe = null;
        for (var end = Clock.Time + 20f; Clock.Time < end;)
            App.Frame(1f);
        Assert.Equal(1, new ChatManager().UnReadNum);
    }

    [Fact]
    public void OnlyTheLatestHundredMessagesAreKept()
    {
        var chat = new ChatManager();
        // 130 messages less the oldest 30 leave "31" to "130".
        for (var i = 1; i <= 130; i++)
            chat.AddChat(ChatMsg.FromPlayer(Ann, $"{i}"));
        var kept = new ChatManager().ChatMsgDatas[Ann].msgs;
        Assert.Equal((100, "31", "130"), (kept.Count, kept[0].content, kept[^1].content));
    }

    [Fact]
    public void StrangersCannotFillTheDisk()
    {
        var chat = new ChatManager();
        // 200 people write, but only 100 get a file, and 5000 characters are cut so that no file
        // exceeds 2000 bytes. Person 100 wrote first and is therefore among those known.
        for (var stranger = 100; stranger < 300; stranger++)
            chat.AddChat(ChatMsg.Parse($"0|{stranger}|42|13|4||X|{new string('x', 5000)}|0")!);
        DiskQueue.Finish();
        var files = Directory.GetFiles(Path.GetDirectoryName(File)!);
        Assert.Equal(100, files.Length);
        Assert.InRange(files.Max(static file => new FileInfo(file).Length), 1, 2000);
        // Somebody who is already known can still write.
        chat.AddChat(ChatMsg.Parse("0|100|42|13|4||X|Hello|0")!);
        Assert.Equal("Hello", chat.ChatMsgDatas[100].msgs[^1].content);
    }

    /// <summary>Whatever amount the sender claims, a packet holds no more than the largest one for sale.</summary>
    [Theory]
    [InlineData("120", 120)]
    [InlineData("9999999", 666)]
    [InlineData("-5", 0)]
    [InlineData("gems", 0)]
    public void ARedPacketPaysOnceAndNeverMoreThanTheLargestForSale(string claimed, int gems)
    {
        var chat = new ChatManager();
        chat.AddChat(ChatMsg.Parse($"1|{Ann}|42|13|4||Ann|{claimed}|0")!);
        var known = chat.ChatMsgDatas[Ann];
        Assert.Equal(gems, ChatManager.OpenPacket(known, known.msgs[0]));
        Assert.Equal(0, ChatManager.OpenPacket(known, known.msgs[0]));
        App.Frame(0f);
        var kept = new ChatManager();
        Assert.Equal(0, ChatManager.OpenPacket(kept.ChatMsgDatas[Ann], kept.ChatMsgDatas[Ann].msgs[0]) * gems);
        // A packet that the player has sent pays them nothing, though it names 120 gems.
        chat.AddChat(new ChatMsg { type = 1, srcUserId = 42, dstUserId = Ann, msg = "120" });
        Assert.Equal(0, ChatManager.OpenPacket(known, known.msgs[1]));
    }

    [Fact]
    public void MutedPlayersAreNotHeardUntilTheyAreUnmuted()
    {
        var chat = new ChatManager();
        chat.Mute(Ann, true);
        Say();
        Assert.Empty(new ChatManager().ChatMsgDatas);
        Assert.Empty(chat.WorldMsgDatas);
        chat.Mute(Ann, false);
        // Only this second round counts: what was said during the mute is not delivered
        // afterwards, so one private and one public message are known.
        Say();
        Assert.Equal((1, 1), (chat.UnReadNum, chat.WorldMsgDatas.Count));

        void Say()
        {
            chat.AddChat(ChatMsg.Parse($"0|{Ann}|42|13|4||Ann|Hello|0")!);
            chat.AddWorldChat(ChatMsg.Parse($"0|{Ann}|0|13|4||Ann|Hello|0")!, local: false);
        }
    }

    [Fact]
    public void PublicChatMessagesAreStillThereAfterARestart()
    {
        var chat = new ChatManager();
        chat.AddWorldChat(ChatMsg.Parse($"0|{Ann}|0|13|4||Ann|Hello|0")!, local: false);
        chat.AddWorldChat(new ChatMsg { srcUserId = 42, srcName = "Bo", msg = "Two\nlines | and more" }, local: true);
        Assert.Equal(["Ann: Hello", "Bo: Two lines / and more"], new ChatManager().WorldMsgDatas.Select(static said => $"{said.name}: {said.msgs[0].content}"));
    }

    [Fact]
    public void APlayerMutedInPublicChatStaysInTheConversationList()
    {
        var chat = new ChatManager();
        chat.AddWorldChat(ChatMsg.Parse($"0|{Ann}|0|13|4||Ann|Hello|0")!, local: false);
        // Muting starts a conversation under the name from the public message, with nothing unread
        // in it.
        chat.Mute(Ann, true);
        Assert.Equal(("Ann", 0), (new ChatManager().ChatMsgDatas[Ann].name, chat.UnReadNum));
    }

    [Fact]
    public void ARedPacketForSomebodyFromTheSquareBeginsAConversationUnderTheirName()
    {
        var chat = new ChatManager();
        chat.AddWorldChat(ChatMsg.Parse($"0|{Ann}|0|13|4||Ann|Hello|0")!, local: false);
        // Only the id is passed here, so the name has to come from the public message above.
        chat.SendPacket(Ann, "120");
        Assert.Equal("Ann", chat.ChatMsgDatas[Ann].name);
    }

    [Fact]
    public void GameNewsIsShownEvenIfTheFriendWithTheSameIdIsMuted()
    {
        var chat = new ChatManager();
        // The news and Mara's line both have sender 0, so the id alone must not decide: the news
        // passes and Mara's line is dropped.
        chat.Mute(0, true);
        chat.AddWorldChat(ChatMsg.Parse("0|0|0|1|1|||The raffle is open!|0")!, local: false);
        chat.AddWorldChat(ChatMsg.Parse("0|0|0|99|18||Mara|Hello|0")!, local: false);
        Assert.Equal("The raffle is open!", Assert.Single(chat.WorldMsgDatas).msgs[0].content);
    }

    /// <summary>A damaged file doesn't hide other people's messages, and a damaged message doesn't hide the rest of its file.</summary>
    [Theory]
    [InlineData("", null)]
    [InlineData("5|Ann|x", null)]
    [InlineData("6|Ann||1|0|1|0", null)]
    [InlineData("5|Ann||1|0|1|0", "")]
    [InlineData("5|Ann||1|0|1|0|5|?||bad|0|5|0||good|0|5|0", "good")]
    public void DamagedChatFilesKeepTheirReadableMessages(string text, string? said)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(File)!);
        System.IO.File.WriteAllText(File, text);
        // In the last row "?" stands where the readable message has a number, so "bad" is left out
        // and reading goes on to "good". Null means no conversation, "" one without messages.
        var known = new ChatManager().ChatMsgDatas.GetValueOrDefault(Ann);
        Assert.Equal(said, known is null ? null : string.Concat(known.msgs.Select(static one => one.content)));
    }
}
