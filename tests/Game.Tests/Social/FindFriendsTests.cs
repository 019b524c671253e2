/*
 * Checks how a player finds friends: nearby and shaking players named by the publisher's SDK,
 * invitation rewards, typed shop numbers, friend requests and removal. xUnit builds a new instance
 * of the class for each test case, but the started game is shared between them, so open dialogs,
 * toasts, prefs and friends can outlive a case. The constructor closes dialogs, `Dispose` puts the
 * SDK back, and the tests clear what else would mislead them before they drive the panels and wait
 * for late answers.
 */
using Shopvane.LocalServices;

namespace Shopvane.SocialTests;

/// <summary>How players become friends, and the rewards for inviting others.</summary>
public sealed class FindFriendsTests : IClassFixture<StartedGame>, IDisposable
{
    /// <summary>
    /// Hands the same prepared answer to both player searches, inside the call itself, so a test
    /// can check the result as soon as the manager returns. The page is ignored.
    /// </summary>
    private sealed class Crowd(string answer) : IPublisherSdk
    {
        public void initAPIT(int appId, Action<string> initCallback) { }

        public string getUid() => "1";

        public string getToken() => "";

        public void getPacksListT(Action<string> packsCallback) { }

        public void showNearByPlayer(int page, Action<string> found) => found(answer);

        public void getShakePlayerList(Action<string> found) => found(answer);
    }

    private readonly GameDriver game;
    /// <summary>
    /// Captured before the test body swaps the static `GameCenter.Sdk`, so `Dispose` can restore it
    /// even when an assertion fails.
    /// </summary>
    private readonly IPublisherSdk publisher = GameCenter.Sdk!;

    public FindFriendsTests(StartedGame started)
    {
        game = started.Play;
        JourneySteps.For(game)["close-dialogs"]("");
    }

    public void Dispose() => GameCenter.Sdk = publisher;

    /// <summary>An answer from outside may only name players by number; everything else is dropped.</summary>
    [Theory]
    [InlineData("""{"data":[{"uid":"11","distance":1500},{"uid":"12","distance":30}]}""", "11,12,", "1 km away", "30 m away")]
    [InlineData("""{"data":[{"uid":"7&type=4","distance":1},{"uid":"-3"},{"uid":"9","distance":1000}]}""", "9,", "1000 m away")]
    [InlineData("""{"data":[{"uid":"OWN","distance":1}]}""", "")]
    [InlineData("""{"data":7}""", "")]
    [InlineData("no answer", "")]
    public void NearbyPlayersAreListedWithDistancesAndInvalidOnesDropped(string answer, string ids, params string[] distances)
    {
        // Attribute arguments must be constants, so OWN holds the place of the player's number,
        // known only at run time. That case expects an empty list: players aren't offered
        // themselves.
        GameCenter.Sdk = new Crowd(answer.Replace("OWN", $"{SocialNet.UserID}"));
        string? found = null;
        NearByManager.getNearBy(0, text => found = text);
        Assert.Equal(ids, found);
        // Dropped players must leave no distance behind, nor may those of an earlier call remain.
        // 1500 reads as 1 km, its fraction cut off, while 1000 is still given in metres.
        Assert.Equal(distances, NearByManager.uidPos.Values);
    }

    [Fact]
    public void OnlyThreePlayersOfACrowdAreShownAsNearbyOrShaking()
    {
        // Builds six players, numbered 1 to 6, without any distance.
        GameCenter.Sdk = new Crowd($$"""{"data":[{{string.Join(',', Enumerable.Range(1, 6).Select(static id => $$"""{"uid":"{{id}}"}"""))}}]}""");
        for (var i = 0; i < 20; i++)
            NearByManager.getNearBy(i, static text =>
            {
                Assert.Equal(3, text.Split(',', StringSplitOptions.RemoveEmptyEntries).Distinct().Count());
                // Each number is a single digit, so searching the text for "6" can't hit part of
                // another number. The sixth player must be missing from all twenty pages.
                Assert.DoesNotContain("6", text);
            });
        // Shaking takes the first three in the order of the answer, whereas a nearby page is only
        // held to three different numbers.
        NearByManager.GetShakePlayerList(static text => Assert.Equal("1,2,3,", text));
    }

    [Fact]
    public void EachInvitationRewardIsPaidOnceAndOnlyWhenEnoughFriendsCame()
    {
        // Three friends came and one reward is already marked as received. Both prefs are set
        // before the dialog opens, so that the panel shows them.
        Prefs.SetString("CameByInvitation", "1,2,3");
        Prefs.SetString("QxReceiveInvite", "[1]");
        Haoyou.OpenAddFriendDialog(FriendTabName.FindFriendTab);
        game.Run(1f);
        var panel = game.Find("FindFriends(Clone)")!.GetInChildren<FindFriendPanel>()!;
        // The three steps cover the three states: already paid, ready to collect, and not enough
        // friends yet.
        Assert.Equal([(false, true), (true, false), (false, false)], panel.rewardObjList.Select(static step => (step.collect.Active, step.done.Active)));
        var (coins, seeds, gems) = (InventoryHelper.CountOf("coin"), InventoryHelper.CountOf("speedseed"), InventoryHelper.CountOf("key"));
        // Joining the list to itself calls each step twice. Of these six calls only the first on
        // the middle step may pay, hence 5 seeds and no coins or gems. `ToArray` fixes the
        // sequence before a reward can change the list.
        foreach (var step in panel.rewardObjList.Concat(panel.rewardObjList).ToArray())
            step.OnReceive();
        Assert.Equal((coins, seeds + 5, gems), (InventoryHelper.CountOf("coin"), InventoryHelper.CountOf("speedseed"), InventoryHelper.CountOf("key")));
        Prefs.SetString("CameByInvitation", "");
    }

    /// <summary>A chat only tells who the stranger is. The number is what the player types after "Read a code", where there is no camera.</summary>
    [Fact]
    public void AStrangersCardIsCompleteAndItsNumberMakesThemAFriend()
    {
        var stranger = Valley.Strangers.First();
        // The dialog gets only number, name, face and level, so the words and likes checked below
        // must be looked up by the card itself.
        FriendInfoDialogScript.Open(new FriendInfo($"{stranger.Id}", stranger.Name, stranger.Face, stranger.Level, canSteal: false));
        game.Run(1f);
        Assert.Equal((stranger.About, $"{stranger.Likes}"), (game.Text("PlayerCard(Clone)/Words"), game.Text("PlayerCard(Clone)/Likes")));
        // The number is the last word of its label, so any caption before it is cut off.
        var number = game.Text("PlayerCard(Clone)/Number").Split(' ')[^1];
        JourneySteps.For(game)["close-dialogs"]("");
        Haoyou.OpenAddFriendDialog(FriendTabName.QrCodeTab);
        game.Tap("FindFriends(Clone)/Code/Read");
        game.Run(1f);
        game.Type(number);
        game.Tap("CodePage(Clone)/Read");
        game.WaitFor(() => Haoyou.friendInfoDic.ContainsKey($"{stranger.Id}"), "They are no friend");
    }

    [Theory]
    [InlineData("OWN", "Your own number")]
    [InlineData("1002", "You are friends already")]
    [InlineData("Suki", "That is no shop number.")]
    public void ACodeThatBringsNoNewFriendSaysWhy(string number, string why)
    {
        // A toast left from an earlier case would end the wait below at once and be compared
        // instead of the new one.
        WQToaster.DismissAllToasters();
        // The answer for 1002 depends on the friend list, which must have arrived first.
        game.WaitFor(static () => Haoyou.friendInfoDic.ContainsKey("1002"), "Suki is unknown");
        Haoyou.OpenAddFriendDialog(FriendTabName.QrCodeTab);
        game.Tap("FindFriends(Clone)/Code/Read");
        game.Run(1f);
        game.Type(number.Replace("OWN", $"{SocialNet.UserID}"));
        game.Tap("CodePage(Clone)/Read");
        game.WaitFor(static () => WQToaster.ActiveToaster != null, "The player is told nothing");
        Assert.Equal(why, WQToaster.ActiveToaster!.Get<InfoToaster>()!.Description);
    }

    /// <summary>The game asks for such requests after each connection.</summary>
    [Fact]
    public void ANeighbourWhoWantsToBeAFriendIsAnnouncedUntilThePlayerAnswers()
    {
        var asking = Valley.Strangers.First().Id;
        FriendSystemServerManager.Instance!.AddFriend(asking, initiative: false);
        // With the local list emptied, the request found below can only have come back through
        // `UpdateInviteDatas`.
        FriendSystemManager.InviteRequestList.Clear();
        game.WaitFor(SocketManager.IsOnline, "There is no connection");
        FriendSystemManager.UpdateInviteDatas();
        game.WaitFor(() => FriendSystemManager.InviteRequestList.Exists(one => one.uid == asking), "The request is forgotten");
        // Refusing withdraws the request, so it doesn't stay pending in the shared game.
        FriendSystemServerManager.Instance.RefuseOneInvite(asking);
    }

    [Fact]
    public void TheMarketsSearchTellsThatNobodyHasANumber()
    {
        WQToaster.DismissAllToasters();
        var panel = WQUIManager.Instance!.OpenCustomDialog<FriendSystemPanel>()!;
        game.Run(1f);
        panel.input.Text = "123456789";
        panel.OnSearch();
        // The search has to ask whether the number exists, so its toast may come later than
        // `OnSearch` returns.
        game.WaitFor(static () => WQToaster.ActiveToaster != null, "The player is told nothing");
        Assert.Equal("Nobody has a shop with that number.", WQToaster.ActiveToaster!.Get<InfoToaster>()!.Description);
    }

    [Fact]
    public void SearchingForANameExplainsThatItIsNotAShopNumber()
    {
        WQToaster.DismissAllToasters();
        game.Run(1f);
        var panel = WQUIManager.Instance!.OpenCustomDialog<FriendSystemPanel>()!;
        game.Run(1f);
        panel.input.Text = "Suki";
        panel.OnSearch();
        // Checked without waiting: text that isn't a number is turned down within `OnSearch`.
        Assert.Equal("That is no shop number.", WQToaster.ActiveToaster!.Get<InfoToaster>()!.Description);
    }

    [Theory]
    [InlineData(FriendTabName.FindFriendTab, "FindFriends(Clone)/Number/Digits", "FindFriends(Clone)/Number/Search")]
    [InlineData(FriendTabName.QrCodeTab, "FindFriends(Clone)/Code/Read", "CodePage(Clone)/Read")]
    public void ANumberThatNobodyHasIsNotBlamedOnTheServer(FriendTabName page, string enter, string search)
    {
        WQToaster.DismissAllToasters();
        Haoyou.OpenAddFriendDialog(page);
        // This tap leads to the input in both cases: the digits field on the first tab, the code
        // page on the second. Both routes must end in the same message.
        game.Tap(enter);
        game.Run(1f);
        game.Type("123456789");
        game.Tap(search);
        game.WaitFor(static () => WQToaster.ActiveToaster != null, "The player is told nothing");
        Assert.Equal("Nobody has a shop with that number.", WQToaster.ActiveToaster!.Get<InfoToaster>()!.Description);
    }

    [Fact]
    public void AFriendVisitingTheFarmCannotBeRemoved()
    {
        game.WaitFor(static () => Haoyou.friendInfoDic.ContainsKey("1002"), "Suki is unknown");
        var friend = Haoyou.friendInfoDic["1002"];
        HeroManager.Instance!.SpawnAndIntroduceFriend(friend);
        // Kept to prove by identity that the second invitation reuses the guest rather than
        // spawning another under the same number.
        var guest = HeroManager.Instance.GetHero("1002");
        // The player invites the friend again while he is still on his way.
        HeroManager.Instance.SpawnAndIntroduceFriend(friend);
        Assert.Same(guest, HeroManager.Instance.GetHero("1002"));
        Haoyou.RemoveFriend(WQGameManager.Instance!, friend, static () => { });
        game.Run(1f);
        // No dialog may open, not even to ask for confirmation, and the friend must still be on
        // the server manager's list.
        Assert.Null(game.Find("GenericDialog(Clone)"));
        Assert.Contains(1002, FriendSystemServerManager.Instance!.Friends);
    }
}
