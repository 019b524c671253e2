/*
 * Sends the same request to servers that answer properly, answer twice, or carry it out without a
 * usable answer, and compares what is left afterwards. Each entry of Table supplies a preparation,
 * the request and a look at the result, and the theory runs them in three rounds within one
 * started game. The game is shared by the tests of the class, so Connect lifts the faults before
 * each round and the preparation must lead back to the same state. Faults are set in three places:
 * the game server's Answers, the web services' Answers and SocialNet.Forms.
 */
using QX.Vdk.VLocalization;
using QXFamily;
using QXGame;
using Shopvane.LocalServices;

namespace Shopvane.NetTests;

/// <summary>
/// Servers that carry out a request, but whose answer gets lost or comes twice. Whoever asks again must have the same as if the answer had come at once, and
/// mustn't be told that it isn't possible.
/// </summary>
[Trait("Process", "Neighbours")]
public sealed class LostAnswerTests(StartedGame started) : IClassFixture<StartedGame>
{
    private const int Suki = 1002, Other = 1003;

    /// <summary>The web services whose answers get lost or come twice.</summary>
    private static readonly string[] Services = ["Vandrel/Tobo?logic=Tree", "calls", "guilds/"];

    private readonly GameDriver game = started.Play;
    /// <summary>
    /// The working connection, kept so that Connect can put it back after a round has replaced
    /// SocialNet.Forms with a BadLine.
    /// </summary>
    private readonly IFormServer forms = SocialNet.Forms!;

    /// <summary>What goes before, the request, and what it changes.</summary>
    private static readonly Dictionary<string, (Action Begin, Action Ask, Func<object?> Look)> Table = new()
    {
        ["another job in the family"] = (FoundFamily, static () => ChangeJob(2), static () => FamilyBook.Instance!.JobOf(Suki)),
        ["sending a member of the family away"] = (FoundFamily, static () => ChangeJob(-1), static () => FamilyBook.Instance!.Own!.Members.Length),
        ["an invitation into the family"] =
            (FoundFamily, static () => FmRequest.Send(NetProtocols.C_UI_ALLY_INVITE, "us", Other, ""), static () => FamilyBook.Instance!.Own!.Members.Length),
        ["as many new friends as there can be in a day"] = (static () =>
        {
            // The limit counts per day. Without the step to a new day, the friends added in the
            // round before would use up this round's allowance, and the request would be refused
            // for the wrong reason.
            Clock.Source.Advance(WQTime.DAY);
            FriendSystemServerManager.Instance!.DeleteFriend(Suki);
            FriendSystemServerManager.Instance.DeleteFriend(Other);
        }, static () =>
        {
            Haoyou.AddFriend(HUD.Instance!, new FriendInfo($"{Suki}", "", 1, 1, canSteal: false), static () => { });
            Haoyou.AddFriend(HUD.Instance!, new FriendInfo($"{Other}", "", 1, 1, canSteal: false), static () => { });
        }, static () => Haoyou.friendInfoDic.Count),
        ["the money tree's crop"] = (static () =>
        {
            // Coins whose answer got lost are only paid at the next start.
            InventoryHelper.KeepPromise("coin", InventoryHelper.Doobers!.GetCount("coin"));
            // Every round starts from the same 1000 coins, because Look returns the absolute
            // amount. A crop paid twice would show as a higher number than in the first round.
            HUD.SetCurrency("coin", 1000);
            Prefs.SetInt(MoneyTreeManager.FirstCrop, 1);
            Prefs.SetString($"TreeOf_{SocialNet.UserID}", "5|300|1|0|0|0");
            // The lines above change stored values behind the manager's back; LookAgain has it
            // take up the tree that is stored now.
            MoneyTreeManager.Instance!.LookAgain();
        }, static () => MoneyTreeScript.instance!.TryHarvest(), static () => (OneSave.Held("coin"), MoneyTreeManager.Instance!.MyState.state)),
        ["planting a money tree"] = (static () =>
        {
            HUD.SetCurrency("coin", 1000);
            Prefs.SetInt(MoneyTreeManager.FirstCrop, 1);
            // Without a stored tree the place is empty, so that planting is possible again after
            // the round before has planted one.
            Prefs.DeleteKey($"TreeOf_{SocialNet.UserID}");
            MoneyTreeManager.Instance!.LookAgain();
        }, static () => MoneyTreeScript.instance!.TrySeed(), static () => (InventoryHelper.CountOf("coin"), MoneyTreeManager.Instance!.MyState.state)),
        ["a raid on a neighbour's money tree"] = (static () =>
        {
            HUD.SetCurrency("coin", 1000);
            InventoryHelper.KeepPromise("coin", InventoryHelper.Doobers!.GetCount("coin"));
            Prefs.SetString($"TreeOf_{Suki}", "5|300|1|0|0|0");
            // The raid before has already been made on the tree on display, so the script gets a
            // fresh state that is ripe and may be raided.
            MoneyTreeScript.instance!.Setup(new MoneyTreeState { uid = Suki, state = MoneyTreeState.MT_STATE_MATURE, canSteal = true });
        }, static () => MoneyTreeScript.instance!.Steal(), static () => OneSave.Held("coin")),
        ["a line in the alliance's chat"] = (FoundAlliance, SayHello, CountLines),
        ["a request for a helping hand"] = (static () =>
        {
            FoundAlliance();
            Clock.Source.Advance(WQTime.DAY);
        }, static () => AllianceKnightsManager.Request(Chat), CountLines),
        ["leaving an alliance"] = (static () =>
        {
            FoundAlliance();
            // Gives the player a donated knight, so that leaving has something to change on the
            // player's side. Look covers both sides: the game's own list and the server's idea of
            // the membership.
            AllianceManager.TrackDonatedKnight("7");
        }, static () => AllianceManager.CurrentAlliance?.Leave(static _ => { }), static () => (AllianceManager.KnightsDonated, StandIns.Guilds.GuildIdOf(Me))),
        ["something for the family"] = (static () =>
        {
            FoundFamily();
            StandIns.Game.Families.Tell();
            // More keys than one gift needs, and the same number in each round: a gift taken twice
            // shows in the keys held as well as in the share.
            HUD.SetCurrency("key", 100);
        }, static () => FamilyHandIn.Send(FamilyInfoMgr.Instance.mFamilyTask[0], "key", 1, null),
            static () => (FamilyBook.Instance!.Share, InventoryHelper.CountOf("key"))),
    };

    /// <summary>
    /// Taken from the table's keys, so a new entry there is tested without further changes. Its
    /// name is also the key by which the test finds it.
    /// </summary>
    public static TheoryData<string> Requests => [.. Table.Keys];

    /// <summary>
    /// Notices that would tell the player "not possible" although the first request was carried
    /// out. The texts are looked up at each use, not kept in a field, so that this happens while
    /// the game runs.
    /// </summary>
    private static string?[] Refusals =>
    [
        GameText.Of("family_no_right"), GameText.Of("family_full"), GameText.Of("friend_enough"),
        VLoc.T("Dialogs", "MoneyTree_Offline"), VLoc.T("Dialogs", "MoneyTree_AlreadyPicked"),
    ];

    private static string Me => AllianceManager.LocalPlayerId;

    /// <summary>
    /// Follows the alliance that the player is in at the moment, as each FoundAlliance replaces it.
    /// It needs a membership, since the id is taken to be there.
    /// </summary>
    private static WQConversationInfo Chat => WQConversationInfo.Get(LocalConversations.GuildChat(StandIns.Guilds.GuildIdOf(Me)!));

    [Theory]
    [MemberData(nameof(Requests))]
    public void ARequestCountsOnceIfItsAnswerGetsLostOrComesTwice(string request)
    {
        var (begin, ask, look) = Table[request];
        game.GoToTheFarm();
        Begin();
        Ask();
        // The result of a request whose answer came properly once; both spoiled rounds are
        // measured against it.
        var once = look();

        Begin();
        StandIns.Game.Server.Answers = AnswerKind.Twice;
        Spoil(AnswerKind.Twice);
        Ask();
        Assert.Equal(once, look());

        Begin();
        // All channels are spoiled together because the requests in the table take different ones.
        // The first Ask is carried out but goes unanswered. Connect then repairs the line, and the
        // second Ask repeats the request without a new Begin, so the server meets a request that
        // it has already fulfilled. A job set to 2 must still be 2, with no refusal shown.
        StandIns.Game.Server.Answers = AnswerKind.Never;
        Spoil(AnswerKind.Wrong);
        SocialNet.Forms = new BadLine(forms);
        Ask();
        Connect();
        Assert.Empty(Ask().Intersect(Refusals));
        Assert.Equal(once, look());

        void Begin()
        {
            // Must come before the preparation, which itself talks to the servers and would
            // otherwise meet the faults of the round before.
            Connect();
            begin();
            game.Run(3f);
        }

        // Returns the notices that the player reads meanwhile.
        HashSet<string?> Ask()
        {
            ask();
            var told = new HashSet<string?>();
            // Notices disappear again, so they are collected every second instead of once at the
            // end. The 12 seconds also leave the game time to deal with a missing answer.
            for (var seconds = 0; seconds < 12; seconds++)
            {
                game.Run(1f);
                told.UnionWith(SceneObject.FindAll<WQToaster>().Select(static notice => notice.Owner.GetInChildren<Label>()?.Text));
            }
            return told;
        }
    }

    [Fact]
    public void ALineSaidTwiceOnPurposeIsThereTwice()
    {
        game.GoToTheFarm();
        FoundAlliance();
        game.Run(3f);
        SayHello();
        SayHello();
        game.Run(2f);
        Assert.Equal(2, CountLines());

        // Whoever says the same again much later doesn't do so because an answer got lost.
        Spoil(AnswerKind.Wrong);
        SayHello();
        game.Run(2f);
        Connect();
        // Two lines are there already and the unanswered one makes three, as the server has kept
        // it. Said again straight away, it would pass for a repetition; an hour later it must
        // count as a new line, which makes four.
        Clock.Source.Advance(WQTime.HOUR);
        SayHello();
        game.Run(2f);
        Assert.Equal(4, CountLines());
    }

    /// <summary>
    /// Covers only the web services; the game server's answers and SocialNet.Forms are set by the
    /// test itself.
    /// </summary>
    private static void Spoil(AnswerKind answers)
    {
        foreach (var service in Services)
            StandIns.Web.Answers[service] = answers;
    }

    /// <summary>
    /// Leaves the family of the round before first, so that each round starts with the same
    /// members. Suki is brought in because the requests change her job or send her away.
    /// </summary>
    private static void FoundFamily()
    {
        FamilyBook.Instance!.Leave();
        FamilyBook.Instance.Found("Wrens");
        FamilyBook.Instance.Invite(Suki);
    }

    /// <summary>Founds an alliance, whose chat is empty. The last one is dissolved.</summary>
    private static void FoundAlliance()
    {
        StandIns.Guilds.Ask(Me, "DELETE", $"guild/{StandIns.Guilds.GuildIdOf(Me)}");
        StandIns.Guilds.Ask(Me, "POST", "guild", new OrderedMap { ["name"] = "Night Bakers", ["creatorPlayerId"] = Me });
        AllianceManager.Refresh(static _ => { });
    }

    /// <summary>Says something while the connection that brings new lines is down. Otherwise the line itself would show that it has arrived.</summary>
    private static void SayHello()
    {
        StandIns.Realtime.HangUp();
        Chat.SendMessage("Hello", new AllianceChatMessage(AllianceChatMessage.kTypeChat).Meta, null);
    }

    /// <summary>
    /// Counts what the server has stored, not what the player sees, and only the player's own
    /// lines.
    /// </summary>
    private static object? CountLines() => StandIns.Conversations.Read(Me, Chat.Id).Count(static said => said.From == Me);

    /// <summary>
    /// The job travels as one byte after the player's id; -1 stands for sending the member away.
    /// </summary>
    private static void ChangeJob(int job) => FamilyHelper.Send(NetProtocols.C_UI_ALLY_ROLE_POST_CHANGE, null, null, "lb", Suki, job);

    /// <summary>Lets all servers answer again. A game server that was silent has cost the connection.</summary>
    private void Connect()
    {
        // The faults go before TrySend, because a reconnection needs proper answers too.
        StandIns.Game.Server.Answers = AnswerKind.Right;
        StandIns.Web.Answers.Clear();
        SocialNet.Forms = forms;
        SocketManager.Instance!.TrySend(static _ => { });
        game.WaitFor(SocketManager.IsOnline, "The game server does not answer", 60f);
    }
}
