using QX.Vdk;
using Shopvane.LocalServices;

namespace Shopvane.FrameworkTests;

/// <summary>Chat messages, from the game's own client to the service on this computer and back.</summary>
public sealed class ConversationTests : ServicesTest
{
    private const string Neighbour = "7";

    /// <summary>
    /// Messages that were announced by the event, in order of arrival. History that is fetched
    /// doesn't show up here.
    /// </summary>
    private readonly List<string> heard = [];

    public ConversationTests()
    {
        var managers = new SceneObject("Managers");
        managers.Add<WQNetStatus>();
        managers.Add<WQVDKInitializer>();
        managers.Add<WQVRuntime>();
        managers.Add<WQQXAuthInitializer>();
        managers.Add<WQVoomWrapper>();
        managers.Add<WQConversationManager>();
        managers.Add<RuntimeManager>();
        WaitFor(static () => WQStartupManager.Finished && StandIns.Realtime.IsConnected);
        WQConversationInfo.OnConversationMessageReceived += Hear;
    }

    public override void Dispose()
    {
        // The event is static, so a handler left on it would go on hearing the messages of later
        // tests.
        WQConversationInfo.OnConversationMessageReceived -= Hear;
        base.Dispose();
    }

    [Fact]
    public void ChatMessagesArriveAtOnceAndAreKept()
    {
        // Said before the player joins, so it comes with the history and is never announced: three
        // messages are received in the end, but only two are heard.
        StandIns.Conversations.Say(Neighbour, "square", "Grüß dich");
        var square = WQConversationInfo.Get("square");
        Assert.True(Answer<bool>(done => square.JoinAndFetchHistory(null, 50, done)));
        Assert.Null(Answer<string?>(done => square.SendMessage("one\n\"two\" 三", new OrderedMap { ["type"] = "chat" }, done)));
        StandIns.Conversations.Say(Neighbour, "square", "Well said");
        WaitFor(() => heard.Count == 2);
        Assert.Equal([$"{Me}: one\n\"two\" 三 chat", "7: Well said "], heard);
        Assert.Equal(2, square.GetNewMessageCount());
        // Marks the second of three messages as read, which leaves one new message.
        Assert.True(Answer<bool>(done => square.SetMarkedReadMessageID(square.ReceivedMessages[1].MessageID, done)));

        // Fetching the history again adds nothing twice.
        Assert.True(Answer<bool>(done => square.FetchHistory(null, null, done)));
        Assert.True(Answer<bool>(done => square.RefreshMarkedReadMessageID(done)));
        Assert.Equal((3, 1), (square.ReceivedMessages.Count, square.GetNewMessageCount()));

        Assert.True(Answer<bool>(done => square.HideMessagesByTheSender(Neighbour, done)));
        Assert.True(square.ArePlayerIdMessagesHidden(Neighbour));
        StandIns.Conversations.Say(Neighbour, "square", "Can you hear me?");
        // Nothing signals that a message was held back, so some frames pass to give a wrong
        // delivery the time to happen.
        Frames(20);
        Assert.Equal(2, heard.Count);
        Assert.True(Answer<bool>(done => square.UnhideMessagesByTheSender(Neighbour, done)));
        // The hidden message was kept all along, and shows again without another fetch.
        Assert.Equal("Can you hear me?", square.ReceivedMessages[^1].Text);

        // A time that happens to be a whole second is saved without decimals, and must still be read.
        var file = new ServiceMemory("talk-square");
        ((OrderedMap)((OrderedMap)file.Content["messages"]!)["1"]!)["creationTime"] = 1_777_622_400L;
        file.Save();
        // The save has to be finished before a second LocalConversations is made, which reads the
        // file instead of what the running service holds.
        ServiceMemory.Finish();
        var first = new LocalConversations(StandIns.Guilds, StandIns.Realtime).Read(Me, "square")[0];
        Assert.Equal(("Grüß dich", 1_777_622_400.0), (first.Text, first.Time));
    }

    [Fact]
    public void EachJoinOfAConversationNeedsItsOwnUnsubscribe()
    {
        var square = WQConversationInfo.Get("square");
        Assert.True(Answer<bool>(done => square.Join(done)));
        // Counts as a second join even without a callback: two calls to Unsubscribe are then in
        // order, and the third throws.
        square.Join(null);
        square.Unsubscribe();
        Assert.True(square.IsSubscribed);
        square.Unsubscribe();
        Assert.Equal("Conversation square unsubscribed too many times!", Assert.Throws<InvalidOperationException>(square.Unsubscribe).Message);
    }

    [Fact]
    public void OnlyTheOwnerCanReadALetterBox()
    {
        string? owner = null;
        var box = new WQPrivateMessenger("Letters_{0}", FetchHistoryMode.Last50Messages, () => owner);
        // Without an owner there is no box name to fill in, so Update leaves the cursor null.
        box.Update();
        Assert.Null(box.Cursor);
        StandIns.Conversations.Say(Neighbour, "Letters_" + Me, "Come to the fair");
        owner = Me;
        Answer<string?>(done => box.SendMessageTo(Neighbour, "Gladly", [], done));
        WaitFor(() =>
        {
            // The box isn't part of a scene, so the test has to update it in every round of
            // waiting.
            box.Update();
            return box.Cursor!.PendingMessages == 1;
        });
        Assert.Equal("Come to the fair", box.Cursor!.NextMessages.Single().Text);
        // The name pattern is filled in with the recipient, so the answer lies in the neighbour's
        // box. Writing there neither subscribes the player to it nor lets him read it.
        Assert.Equal("Gladly", StandIns.Conversations.Read(Neighbour, "Letters_7").Single().Text);
        Assert.False(WQConversationInfo.Get("Letters_7").IsSubscribed);
        Assert.False(Answer<bool>(static done => WQConversationInfo.Get("Letters_7").FetchHistory(null, null, done)));
        Assert.Throws<ServiceRefusal>(static () => StandIns.Conversations.Read("8", "Letters_7"));
    }

    [Fact]
    public void ALetterBoxReconnectsAfterAnOutage()
    {
        var box = new WQPrivateMessenger("Letters_{0}", FetchHistoryMode.UnreadMessagesOnly, static () => Me);
        // The box keeps trying during 100 frames of wrong answers. Afterwards the clock is moved
        // on by 11 seconds, so that the test needn't wait for the next try.
        StandIns.Web.Answers["calls"] = AnswerKind.Wrong;
        for (var i = 0; i < 100; i++)
        {
            box.Update();
            Frames(1);
        }
        StandIns.Web.Answers["calls"] = AnswerKind.Right;
        StandIns.Conversations.Say(Neighbour, "Letters_" + Me, "Are you there?");
        Now.Advance(11);
        WaitFor(() =>
        {
            box.Update();
            return box.Cursor!.PendingMessages == 1;
        });
    }

    [Fact]
    public void OnlyGuildMembersAndThoseWhoJustLeftCanWriteInItsChat()
    {
        StandIns.Guilds.Ask(Neighbour, "POST", "guild", new OrderedMap { ["name"] = "Oaks", ["creatorPlayerId"] = Neighbour });
        var chat = WQConversationInfo.Get(LocalConversations.GuildChat("1"));
        // SendMessage answers with the reason for a refusal, or with null when the message was
        // accepted.
        Assert.Equal("This conversation is not yours", Answer<string?>(done => chat.SendMessage("Hello?", [], done)));
        StandIns.Guilds.Ask(Me, "POST", "guild/1/pending/player/" + Me);
        Assert.Null(Answer<string?>(done => chat.SendMessage("Hello!", [], done)));
        StandIns.Guilds.Ask(Me, "DELETE", "guild/1/members/player/" + Me);
        Assert.Null(Answer<string?>(done => chat.SendMessage("Goodbye", [], done)));
        // Right after leaving, the player could still write. Two minutes later he can't.
        Now.Advance(120);
        Assert.NotNull(Answer<string?>(done => chat.SendMessage("One more thing", [], done)));
    }

    [Fact]
    public void ALostConnectionIsReportedAndRestored()
    {
        var cuts = 0;
        WQConversationManager.AddOnDisconnect(() => cuts++);
        StandIns.Realtime.HangUp();
        WaitFor(() => cuts == 1);
        Assert.False(StandIns.Realtime.IsConnected);
        // Seventy frames of one second each give the client over a minute of game time to
        // reconnect.
        Frames(70, 1f);
        Assert.True(StandIns.Realtime.IsConnected);
    }

    /// <summary>
    /// A message without a type ends in a blank, as in "7: Well said ".
    /// </summary>
    private void Hear(WQConversationMessage message) => heard.Add($"{message.FromQid}: {message.Text} {message.Meta!.GetValueOrDefault("type")}");
}
