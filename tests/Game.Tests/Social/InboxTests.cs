/*
 * Checks what the inbox keeps, drops and pays, on two levels. InboxTests feeds NotifyManager
 * directly, or through SocketManager.Receive where a message must also change the player's family.
 * InboxAnswerTests drives a StartedGame that its tests share: a message arrives, the TownSquare
 * window is opened at its inbox tab, the game runs for a moment so that the rows appear, and a row
 * is answered. Because that game lives on from test to test, these tests close dialogs, set the
 * level or leave the family themselves instead of counting on a fresh state.
 */
using QXFamily;
using Shopvane.LocalServices;

namespace Shopvane.SocialTests;

public sealed class InboxTests : PlayerFolderTest
{
    /// <summary>
    /// xUnit builds a new instance of the class for each test, so this runs again before every one
    /// of them.
    /// </summary>
    public InboxTests() => Prefs.Open(null);

    private static NotifyManager inbox => NotifyManager.Instance;

    /// <summary>A player who never opens the leaderboards gets another prize every day.</summary>
    [Fact]
    public void RewardsAndMessagesDoNotDisplaceEachOther()
    {
        // The reward goes in first, which makes it the oldest message and the first to go if
        // rewards counted towards the limit.
        Add(0, FmMessage.MSG_TYPE_SYSTEM_REWARD, "Thanks|1|5");
        for (ulong who = 1; who <= 25; who++)
        {
            Add(who, FmMessage.MSG_TYPE_FRIEND, "Ann|3|4");
            Add(0, FmMessage.MSG_TYPE_RANK, $"{(int)RankType.MARKETSELL}|{who}");
        }
        var kept = inbox.GetAllMessages();
        Assert.Equal(FmMessage.MSG_TYPE_SYSTEM_REWARD, kept[0].type);
        Assert.Equal(25, RankAward.All.Count());
        // Of the 25 friends' messages the oldest five are gone, which leaves senders 6 to 25. The
        // 25 prizes and the reward took none of those 20 places.
        Assert.Equal(
            Enumerable.Range(6, 20).Select(static who => (ulong)who),
            kept.Where(static message => !message.HoldsReward).Select(static message => message.srcId));
    }

    [Fact]
    public void NewMessageReplacesAnInvitationFromTheSameSender()
    {
        Add(7, FmMessage.MSG_TYPE_FAMILY_INVITE, "3|4|Ann|Oaks|9");
        Add(8, FmMessage.MSG_TYPE_FAMILY_INVITE, "3|4|Bob|Elms|10");
        // The message from 7 takes away that sender's invitation and goes to the end, so 8 now
        // comes first. The invitation from 8 is untouched.
        Add(7, FmMessage.MSG_TYPE_FRIEND, "Ann|3|4");
        Assert.Equal([8UL, 7UL], inbox.GetAllMessages().Select(static message => message.srcId));
    }

    [Fact]
    public void RepeatedInvitationDoesNotPushOutAnotherMessage()
    {
        // Stops one short of MAX_COUNT, so a single place is free. The first invitation fills it
        // and the second must replace the first. If it were added as well, sender 1 would be
        // pushed out.
        for (var who = 1UL; who < NotifyManager.MAX_COUNT; who++)
            Add(who, FmMessage.MSG_TYPE_FRIEND, "Ann|3|4");
        for (var i = 0; i < 2; i++)
            Add(99, FmMessage.MSG_TYPE_FAMILY_INVITE, "3|4|Ann|Oaks|9");
        Assert.Equal((NotifyManager.MAX_COUNT, 1UL), (inbox.GetAllMessages().Count, inbox.GetAllMessages()[0].srcId));
    }

    [Fact]
    public void ExpelledPlayerLosesTheFamilyAndItsPrizes()
    {
        FamilyInfoMgr.Instance.mFamilyInfo.name = "Oaks";
        Add(0, FmMessage.MSG_TYPE_RANK, $"{(int)RankType.FAMILYLEVEL}|2");
        Add(0, FmMessage.MSG_TYPE_RANK, $"{(int)RankType.FARMLEVEL}|3");
        // Expulsion has to come through SocketManager, since it changes the family as well as the
        // inbox. The prize for FARMLEVEL stays because it belongs to the player.
        SocketManager.Receive(0, 42, FmMessage.MSG_TYPE_FAMILY_FORCEEXIT, "Oaks");
        Assert.False(FamilyInfoMgr.Instance.HasFamily);
        Assert.Equal([RankType.FARMLEVEL], RankAward.All.Select(static award => award.Type));
    }

    [Fact]
    public void FamilyJobFollowsTheLatestPromotionOrDemotion()
    {
        SocketManager.Receive(0, 42, FmMessage.MSG_TYPE_FAMILY_PROMOTION, $"Oaks|{(int)FamilyJob.SECOND}");
        Assert.Equal(FamilyJob.SECOND, FamilyInfoMgr.Instance.mSelf.job);
        SocketManager.Receive(0, 42, FmMessage.MSG_TYPE_FAMILY_DEMOTION, $"Oaks|{(int)FamilyJob.NORMAL}");
        Assert.Equal(FamilyJob.NORMAL, FamilyInfoMgr.Instance.mSelf.job);
    }

    [Fact]
    public void MessagesArrivingWhileTheInboxIsOpenCountAsRead()
    {
        var read = 0;
        // Kept in a variable so that the same delegate can be removed again. The first message
        // finds a listener and counts as read; the second finds none and is the one unread
        // message.
        Action<FmMessage> page = _ => read++;
        inbox.addMsgCall += page;
        Add(1, FmMessage.MSG_TYPE_FRIEND, "Ann|3|4");
        inbox.addMsgCall -= page;
        Add(2, FmMessage.MSG_TYPE_FRIEND, "Bob|3|4");
        Assert.Equal((1, 1), (read, inbox.unreadNum));
    }

    private static void Add(ulong from, byte type, string content) => inbox.Add(new FmMessage(from, 42, type, content));
}

/// <summary>Messages that the player answers, with the servers on this computer.</summary>
public sealed class InboxAnswerTests(StartedGame started) : IClassFixture<StartedGame>
{
    private const string Yes = "TownSquare(Clone)/Messages/List/List/Cards/Card(Clone)/Yes";

    private readonly GameDriver game = started.Play;

    [Fact]
    public void PlayerCanJoinOnlyAFamilyThatInvitedThem()
    {
        JourneySteps.For(game)["close-dialogs"]("");
        game.WaitFor(SocketManager.IsOnline, "The game server does not answer", 20f);
        HUD.SetCurrency("level", 7);
        // Accepts an invitation that was never sent. The server has to ignore it, so the player is
        // still without a family two seconds later.
        QXGame.FmRequest.Send(QXGame.NetProtocols.C_UI_ALLY_INVITE_RESULT, "bliibh", 0, 1L, Valley.Families[0].Id, 1, 0, 7);
        game.Run(2f);
        Assert.Null(FamilyBook.Instance!.Own);

        // A second invitation doesn't cancel the first.
        for (var day = 1; Invitations().Count < 2; day++)
        {
            ValleyInbox.InviteIntoFamily(day);
            game.Run(0.5f);
            // Ends the loop with a failure if 50 days don't bring two invitations, instead of
            // letting it run forever.
            Assert.True(day < 50);
        }
        var asked = Invitations()[0];
        // The family's name is the fourth field: "3|4|Ann|Oaks|9" gives "Oaks".
        var family = asked.content.Split('|')[3];
        TownSquare.Open();
        game.Tap("TownSquare(Clone)/Tabs/Inbox");
        game.Run(1f);
        // Two invitations are waiting and the path of a card doesn't say whose it is, so the row
        // is found by the family's name in its text.
        game.Find("TownSquare(Clone)")!.GetAllInChildren<NotifyItemScript>().Last(row => row.labelMessage.Text.Contains(family)).OnAccept();
        game.WaitFor("FamilyHall(Clone)");
        Assert.Equal(family, FamilyInfoMgr.Instance.mFamilyInfo.name);
        Assert.DoesNotContain(asked, NotifyManager.Instance.GetAllMessages());

        static List<FmMessage> Invitations() =>
            [.. NotifyManager.Instance.GetAllMessages().Where(static message => message.type == FmMessage.MSG_TYPE_FAMILY_INVITE)];
    }

    /// <summary>Messages wait for weeks, and the player may have joined or left a family since.</summary>
    [Fact]
    public void AcceptingAnOldMessageAboutFamiliesTellsWhyNothingComesOfIt()
    {
        JourneySteps.For(game)["close-dialogs"]("");
        game.WaitFor(SocketManager.IsOnline, "The game server does not answer", 20f);
        HUD.SetCurrency("level", 7);
        FamilyBook.Instance!.Found("Wrens");
        // The server's FamilyBook and the game's FamilyInfoMgr are separate records. Tell passes
        // the new family on, and the wait makes sure that the game has it before the invitation is
        // answered.
        StandIns.Game.Families.Tell();
        game.WaitFor(static () => FamilyInfoMgr.Instance.mFamilyInfo.name == "Wrens", "The game doesn't know the family");
        Assert.Equal("You belong to the family Wrens already.", Accept(FmMessage.MSG_TYPE_FAMILY_INVITE, "15|1|Suki|Old Oaks|1"));

        // Both records must be cleared, or the server and the game would disagree about the
        // family.
        FamilyBook.Instance.Leave();
        FamilyInfoMgr.Instance.QuitOrRemoveFamily();
        Assert.Equal(GameText.Of("rank_no_family"), Accept(FmMessage.MSG_TYPE_FAMILY_APPLY, "15|1|Suki"));

        // Delivers a message, taps Yes and returns the notice that follows, or null if none is
        // shown. Older toasters are dismissed before the tap, so that their text can't be taken
        // for the answer. The dialogs are closed at the end so that the next call opens the inbox
        // anew.
        string? Accept(byte type, string content)
        {
            NotifyManager.Instance.Add(new FmMessage(1002, SocialNet.UserID, type, content));
            TownSquare.Open();
            game.Tap("TownSquare(Clone)/Tabs/Inbox");
            game.Run(1f);
            WQToaster.DismissAllToasters();
            game.Run(1f);
            game.Tap(Yes);
            game.Run(0.5f);
            var notice = WQToaster.ActiveToaster?.Get<InfoToaster>()?.Description;
            JourneySteps.For(game)["close-dialogs"]("");
            return notice;
        }
    }

    [Fact]
    public void RefusingFriendshipAlsoAnswersTheSameRequestInTheListOfFriends()
    {
        JourneySteps.For(game)["close-dialogs"]("");
        var asking = Valley.Strangers.First();
        // The same request is put in both places, the list of friends here and the inbox below, so
        // that refusing it in one can be checked in the other.
        FriendSystemServerManager.Instance!.AddFriend(asking.Id, initiative: false);
        ValleyInbox.AskForFriendship(asking);
        game.Run(1f);
        TownSquare.Open();
        game.Tap("TownSquare(Clone)/Tabs/Inbox");
        game.Run(1f);
        game.Find("TownSquare(Clone)")!.GetAllInChildren<NotifyItemScript>().Find(row => row.labelName.Text == asking.Name)!.OnReject();
        Assert.DoesNotContain(FriendSystemManager.InviteRequestList, one => one.uid == asking.Id);
    }

    [Fact]
    public void NobodyAsksToJoinAFamilyThatIsFull()
    {
        HUD.SetCurrency("level", 7);
        var (family, applications) = (FamilyBook.Instance!, 0);
        family.Found("Wrens");
        // The check does the work here: Assert.Contains invites one person after another and stops
        // at the first who is refused, which is when the family is full.
        Assert.Contains(Valley.People.ToList(), one => !family.Invite(one.Id));
        // Assigned with = and not +=, so it replaces whatever listened before. Setting it to null
        // afterwards stops the count.
        NotifyManager.Instance.addMsgCall = message => applications += message.type == FmMessage.MSG_TYPE_FAMILY_APPLY ? 1 : 0;
        game.Skip(4 * WQTime.DAY);
        game.WaitFor(SocketManager.IsOnline, "The game server does not answer", 20f);
        game.Run(31f);
        NotifyManager.Instance.addMsgCall = null;
        family.Leave();
        FamilyInfoMgr.Instance.QuitOrRemoveFamily();
        Assert.Equal(0, applications);
    }

    [Fact]
    public void InvitationsIntoAFamilyAlsoReachAPlayerWhoIsOnlyThereNowAndThen()
    {
        HUD.SetCurrency("level", 7);
        FamilyBook.Instance!.Leave();
        var invitations = 0;
        NotifyManager.Instance.addMsgCall = message => invitations += message.type == FmMessage.MSG_TYPE_FAMILY_INVITE ? 1 : 0;
        // Each visit skips four days and then stays 31 seconds, which has to bring exactly one
        // invitation: three visits, three invitations.
        for (var visit = 0; visit < 3; visit++)
        {
            game.Skip(4 * WQTime.DAY);
            game.WaitFor(SocketManager.IsOnline, "The game server does not answer", 20f);
            game.Run(31f);
        }
        NotifyManager.Instance.addMsgCall = null;
        Assert.Equal(3, invitations);
    }

    [Fact]
    public void NoMessageHidesTheOlderOnes()
    {
        JourneySteps.For(game)["close-dialogs"]("");
        SocketManager.Receive(7, SocialNet.UserID, FmMessage.MSG_TYPE_FRIEND, "Ann|3|4");
        // The smallest int has no positive counterpart, so it is a hard case for code that formats
        // or negates amounts. Ann's older message must still get its row.
        foreach (var type in (byte[])[FmMessage.MSG_TYPE_MONEY_TREE, FmMessage.MSG_TYPE_SYSTEM_REWARD])
            SocketManager.Receive(8, SocialNet.UserID, type, $"Bob|3|{int.MinValue}|{int.MinValue}");
        TownSquare.Open();
        game.Tap("TownSquare(Clone)/Tabs/Inbox");
        game.Run(1f);
        Assert.Contains(game.Find("TownSquare(Clone)")!.GetAllInChildren<NotifyItemScript>(), static row => row.labelName.Text == "Ann");
        JourneySteps.For(game)["close-dialogs"]("");
    }

    [Fact]
    public void TwoIdenticalRewardsAreBothPaid()
    {
        JourneySteps.For(game)["close-dialogs"]("");
        for (var i = 0; i < 2; i++)
            SocketManager.Receive(0, SocialNet.UserID, FmMessage.MSG_TYPE_SYSTEM_REWARD, "Sorry!|1|5");
        // Counted after the messages arrive but before they are answered, as the gems are paid on
        // the tap.
        var gems = InventoryHelper.CountOf("key");
        TownSquare.Open();
        game.Tap("TownSquare(Clone)/Tabs/Inbox");
        // The same path works twice because the answered card goes away and the other one is then
        // found there. Each pays 5, so 10 are expected.
        for (var i = 0; i < 2; i++)
        {
            game.Run(1f);
            game.Tap(Yes);
        }
        game.Run(5f);
        Assert.Equal(gems + 10, InventoryHelper.CountOf("key"));
        JourneySteps.For(game)["close-dialogs"]("");
    }
}
