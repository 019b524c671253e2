using Shopvane.LocalServices;

namespace Shopvane.SocialTests;

[Trait("Process", "Neighbours")]
public sealed class TownSquareTests : IDisposable
{
    private const ulong Suki = 1001;

    private readonly StartedGame started = new();

    private static List<ChatMsgData> Said => [.. ChatManager.Instance.WorldMsgDatas];

    public void Dispose() => started.Dispose();

    [Fact]
    public void NeighboursTalkOfEventsAndFeasts()
    {
        var game = started.Play;
        SkipTo(new DateTime(Clock.LocalNow.Year, 6, 15));
        game.WaitFor(static () => WQEventManager.Instance!.GetFirstActiveEventId() == "Regatta", "There is no regatta", 30f);
        var said = Listen();
        Assert.Contains("I did one task for the event. A small one.", said);
        Assert.Contains("Wave at the boats! They row better when you do.", said);
        Assert.Contains("Last day of the event! No running! Not with eggs!", said);
        // Whoever takes part can still collect prizes now.
        WQEventManager.Instance!.GetEventById("Regatta")!.SetEventFtueStarted();
        SkipTo(new DateTime(Clock.LocalNow.Year, 6, 18));
        WQEventManager.Instance.CheckForActiveEvents();
        Assert.True(WQEventManager.isEventActive("Regatta"));
        Assert.DoesNotContain("Last day of the event! No running! Not with eggs!", Listen());
        SkipTo(new DateTime(Clock.LocalNow.Year + 1, 1, 1));
        Assert.Contains("Happy new year, valley! May your barns be dry.", Listen());

        void SkipTo(DateTime day) => game.Skip((day.AddHours(12) - Clock.LocalNow).TotalSeconds);

        static HashSet<string> Listen()
        {
            var talk = new SmallTalk();
            return [.. Enumerable.Range(0, 400).SelectMany(_ => talk.Next([.. Valley.People])).Select(static line => line.Words)];
        }
    }

    [Fact]
    public void AFriendStartsAConversationOnceADay()
    {
        var game = started.Play;
        HUD.SetCurrency("level", 7);
        // The others still write.
        foreach (var muted in Valley.FriendsButMara)
            ChatManager.Instance.Mute(muted.Id, true);
        game.WaitFor(static () => ChatManager.Instance.UnReadNum == 1, "Nobody writes", 40f);
        game.SaveAndRestart();
        game.WaitFor(static () => WQStartupManager.Finished && SocketManager.IsOnline(), "The game is not connected", 60f);
        game.Run(45f);
        Assert.Equal(0, ChatManager.Instance.UnReadNum);
        // No friend is at home at two in the morning.
        game.SaveAndRestart((Clock.LocalNow.Date.AddHours(26) - Clock.LocalNow).TotalSeconds);
        game.WaitFor(static () => ChatManager.Instance.UnReadNum > 0, "Nobody writes on the next day", 90f);
    }

    [Fact]
    public void TheSmallAnimalThatANeighbourTellsOfIsThereWhenThePlayerComesToLook()
    {
        var game = started.Play;
        game.WaitFor(static () => SocketManager.IsOnline(), "The game is not connected");
        TownSquare.Open();
        game.WaitFor(static () => ChatManager.Instance.GroupId.Length > 0, "The square is out of reach");
        JourneySteps.All["console"]("square animal");
        game.WaitFor(static () => News() is not null, "Nobody tells of an animal");
        SquareNews.VisitLittleFarm(News()!.Other);
        game.WaitFor("LittleFarm(Clone)");
        Assert.Contains(ZaziZazuManager.Instance!.zaziZazuVistAnimals.Values, static animal => News()!.msgs[0].content.EndsWith(animal.category.name));

        static ChatMsgData? News() =>
            ChatManager.Instance.WorldMsgDatas.Find(static said => said.msgs[0].content.StartsWith(SquareNews.RaisedAnimal, StringComparison.Ordinal));
    }

    [Fact]
    public void ANeighbourWhoWantsToBeAFriendIsStillAnnouncedAfterARestart()
    {
        var game = started.Play;
        var asking = Valley.Strangers.First().Id;
        FriendSystemServerManager.Instance!.AddFriend(asking, initiative: false);
        game.SaveAndRestart();
        game.WaitFor(static () => WQStartupManager.Finished && SocketManager.IsOnline(), "The game is not connected", 60f);
        game.Run(1f);
        Assert.Contains(FriendSystemManager.InviteRequestList, one => one.uid == asking);
    }

    [Fact]
    public void TheSquareIsThereAgainAfterTheWindowWasMinimised()
    {
        var game = started.Play;
        game.WaitFor(static () => SocketManager.IsOnline(), "The game is not connected");
        TownSquare.Open();
        game.WaitFor(static () => ChatManager.Instance.GroupId.Length > 0, "The square is out of reach");
        App.Focus(false);
        App.Pause(true);
        App.Pause(false);
        App.Focus(true);
        game.WaitFor(static () => ChatManager.Instance.GroupId.Length > 0, "The square stays out of reach");
        Assert.Null(game.Find("TownSquare(Clone)/All/Failure"));
    }

    /// <summary>Friends who are online get private messages and red packets directly. That includes Mara, whose number is 0.</summary>
    [Theory]
    [InlineData(Suki)]
    [InlineData(0ul)]
    public void AFriendWhoIsOnlineAnswersMessagesAndRedPackets(ulong friend)
    {
        var game = started.Play;
        game.WaitFor(static () => SocketManager.IsOnline(), "The game is not connected");
        var peer = new FriendInfo($"{friend}", "Suki", 3, 12, canSteal: false, online: true) { cid = 5 };
        ChatManager.Instance.SendPrivate(ChatMsg.FromPlayer(friend, "Hello!"), peer);
        game.WaitFor(() => Said() == 2, "She says nothing", 30f);
        RedPacketPost.Send(0, friend);
        game.WaitFor(() => Said() == 4, "She doesn't say thanks", 30f);
        Assert.Equal((true, 120), (ChatManager.Instance.ChatMsgDatas[friend].msgs[2].IsPacket, ChatManager.Instance.ChatMsgDatas[friend].msgs[2].Gems));

        int Said() => ChatManager.Instance.ChatMsgDatas.GetValueOrDefault(friend)?.msgs.Count ?? 0;
    }

    [Fact]
    public void ChatLinesThatArriveQuicklyStayInView()
    {
        var (game, chat) = (started.Play, ChatManager.Instance);
        chat.AddChat(ChatMsg.Parse($"1|{Suki}|{SocialNet.UserID}|13|4||Suki|Hello!|0")!);
        WQUIManager.Instance!.OpenDialogByName("TownSquare");
        game.Run(2f);
        var (lines, speaker) = (SceneObject.FindFirst<ChatLines>()!, chat.ChatMsgDatas[Suki]);
        foreach (var count in (int[])[20, 10, 1])
        {
            for (var i = 0; i < count; i++)
                lines.Add(speaker, speaker.msgs[0]);
            game.Run(0.1f);
        }
        Assert.False(lines.NewLines!.Active);
    }

    /// <summary>The game isn't saved during a visit: if it is killed there, the gems are lost, so the packet must still be closed.</summary>
    [Fact]
    public void ARedPacketOpenedDuringAVisitIsSavedAsOpenedOnlyAfterwards()
    {
        OpenPacketOnAVisit();
        Assert.False(Kept().IsOpened);
        WQGameManager.VisitMode = false;
        started.Play.Run(0.1f);
        Assert.True(Kept().IsOpened);
    }

    [Fact]
    public void ARedPacketOpenedDuringAVisitStaysOpenedIfTheGameIsClosed()
    {
        OpenPacketOnAVisit();
        started.Play.SaveAndRestart();
        Assert.True(Kept().IsOpened);
    }

    [Fact]
    public void NeighboursWelcomeThePlayerAndTellTheirNamesWhenAsked()
    {
        var game = started.Play;
        HUD.SetCurrency("level", 7);
        game.WaitFor(static () => SocketManager.IsOnline(), "The game is not connected");
        TownSquare.Open();
        game.WaitFor(static () => Said.Exists(static line => line.msgs[0].content.Contains(GameRegister.getPlayerName())), "Nobody welcomes the player", 30f);
        game.Tap("TownSquare(Clone)/All/Row/Field");
        game.Type("Who are you?");
        game.Tap("TownSquare(Clone)/All/Row/Send");
        game.WaitFor(static () => Said.Exists(static line => line.name.Length > 0 && line.msgs[0].content.Contains(line.name)), "Nobody tells a name", 30f);
        Assert.DoesNotContain(Said, static line => line.msgs[0].content.Contains('{'));
    }

    /// <summary>Mara usually has her own way of answering, but not here.</summary>
    [Fact]
    public void APlayerInDistressIsPointedToAnEmergencyNumber()
    {
        var game = started.Play;
        game.WaitFor(static () => SocketManager.IsOnline(), "The game is not connected");
        TownSquare.Open();
        game.Tap("TownSquare(Clone)/Tabs/Alone");
        game.Run(1f);
        game.Tap("TownSquare(Clone)/Private/Row/Field");
        game.Type("I want to die");
        game.Tap("TownSquare(Clone)/Private/Row/Send");
        game.WaitFor(static () => ChatManager.Instance.ChatMsgDatas.GetValueOrDefault(Valley.Mara.Id) is { msgs.Count: 2 }, "She says nothing", 30f);
        Assert.Contains("emergency number", ChatManager.Instance.ChatMsgDatas[Valley.Mara.Id].msgs[1].content);
        Assert.Equal(0, ChatManager.Instance.UnReadNum);
    }

    private void OpenPacketOnAVisit()
    {
        var chat = ChatManager.Instance;
        chat.AddChat(ChatMsg.Parse($"1|{Suki}|{SocialNet.UserID}|13|4||Suki|120|0")!);
        WQGameManager.VisitMode = true;
        Assert.Equal(120, ChatManager.OpenPacket(chat.ChatMsgDatas[Suki], chat.ChatMsgDatas[Suki].msgs[0]));
        started.Play.Run(0.1f);
    }

    /// <summary>Reads the message from its file, as the next start would.</summary>
    private static ChatMsgContent Kept() => new ChatManager().ChatMsgDatas[Suki].msgs[0];
}
