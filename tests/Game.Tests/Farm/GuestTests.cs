/*
 * Checks how letters, visits and friends' takings change the player's own game. Mail and guest
 * lists are tested by direct calls to static classes, while the visits run through the started
 * game and need frames to pass. Letters, lists and counts outlast a single test, so the tests
 * empty the mailbox or compare with what was there before.
 */
using System.Numerics;

namespace Shopvane.FarmTests;

/// <summary>What friends take from the farm and leave in its mailbox.</summary>
public sealed class GuestTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void LettersKeepTheirTextAndPayTheirGiftOnce()
    {
        // Empties the mailbox and lets the old gifts arrive, so that the counts below start from a
        // known state.
        foreach (var old in LocalMail.Letters)
            LocalMail.Open(old, Vector3.Zero);
        game.Run(3f);
        LocalMail.Post("Was it $5 | or 50%?\nAnn", new Currency.Item { key = "key", amount = 3 });
        LocalMail.Post("Second");
        // The newest letter comes first. The line break and the signs |, $ and % must survive,
        // although a stored format could give them a meaning of its own.
        Assert.Equal(["Second", "Was it $5 | or 50%?\nAnn"], LocalMail.Letters.Select(static letter => letter.desc));

        var gems = InventoryHelper.CountOf("key");
        var letter = LocalMail.Letters[1];
        LocalMail.Open(letter, Vector3.Zero);
        // The same letter is opened twice, but its 3 may be paid only once; the letter without a
        // gift stays, which makes the count 1.
        LocalMail.Open(letter, Vector3.Zero);
        game.Run(3f);
        Assert.Equal((gems + 3, 1), (InventoryHelper.CountOf("key"), LocalMail.Count));

        LocalMail.Post("Third", new Currency.Item { key = "key", amount = 2 }, new Currency.Item { key = "coin", amount = 5 });
        LocalMail.Post("Fourth", new Currency.Item { key = "key", amount = 4 });
        LocalMail.OpenAll(Vector3.Zero);
        LocalMail.OpenAll(Vector3.Zero);
        // The sum is 3 from before, 2 from the third letter and 4 from the fourth. The second
        // OpenAll adds nothing, and no frame is needed for the payment.
        Assert.Equal((gems + 9, 0), (InventoryHelper.CountOf("key"), LocalMail.Count));
    }

    [Fact]
    public void PlayerReturnsHomeIfAFriendsFarmFailsToLoad()
    {
        game.GoToTheFarm();
        new WQBlobIO(WQGameManager.FriendBlobName, isBackedUp: false)
        {
            Contents = """{"entities":{"static":[{"gon":"x","members":{"LandExpansionManager":{"purchased":[1,2]}}}]}}""",
        }.WriteContentsToLocalStorageImmediate();
        NeighborVisitManager.Instance!.DelayedVisit(FriendInfo.GetNPCInfo(), null);
        // Waits until a new start has begun. Without this, the next line could find the farm that
        // was there before the visit.
        game.WaitFor(static () => !WQStartupManager.Finished, "The player still waits for the friend's farm");
        game.GoToTheFarm();
        Assert.False(WQGameManager.VisitMode);
    }

    [Fact]
    public void VisitIsCancelledIfAnotherFarmKeepsLoading()
    {
        game.GoToTheFarm();
        // Pretends that another farm is still loading.
        WQGameManager.VisitModeLoading = true;
        NeighborVisitManager.Instance!.DelayedVisit(FriendInfo.GetNPCInfo(), null);
        // Long enough for the visit to give up waiting for the other farm.
        game.Run(40f);
        Assert.False(NeighborVisitManager.isGoVisit);
        WQGameManager.VisitModeLoading = false;
        // With the obstacle gone, a visit that was only put off would now begin.
        game.Run(5f);
        Assert.False(WQGameManager.VisitMode);
    }

    /// <summary>The player's folder may be on a network that doesn't answer for seconds.</summary>
    [Fact]
    public void NoFrameWritesFilesAsAVisitBegins()
    {
        game.GoToTheFarm();
        var (own, writes) = (Environment.CurrentManagedThreadId, 0);
        // Counts only writes on the thread that runs this test and drives the frames; other
        // threads may write.
        AtomicFile.Probe = () => writes += Environment.CurrentManagedThreadId == own ? 1 : 0;
        try
        {
            game.VisitFarm(FriendInfo.GetNPCInfo());
        }
        finally
        {
            // The probe is static, so it is removed even if the visit fails.
            AtomicFile.Probe = null;
        }
        Assert.Equal(0, writes);
        game.ComeHome();
    }

    [Fact]
    public void OnlyFriendsAreListedAsGuests()
    {
        game.WaitFor(static () => Haoyou.friendInfoDic.Count > 1, "The friends' list does not come", 60f);
        var friend = Haoyou.friendInfoDic.Values.First(static one => !one.IsBuiltIn).id;
        // A copy, because the list itself grows in the next line.
        var old = HaoYouBangZhuDialog.stealInfoList.ToList();
        HaoYouBangZhuDialog.stealInfoList.AddRange([new OrderedMap { ["id"] = friend }, new OrderedMap { ["id"] = "987654" }]);
        // Of the two new entries only the one with a friend's number is listed; 987654 belongs to
        // nobody on the friends' list.
        Assert.Equal(friend, Assert.Single(HaoYouBangZhuDialog.Guests.Except(old))["id"]);
    }

    [Fact]
    public void FriendsLeaveAtLeastOneCropAndTakeTheRestNextTime()
    {
        HaoYouBangZhuDialog.stealNum["Wheat_Crop_01|Field"] = 3;
        // Friends have 3 to take. Of the first 3 they take 2 and leave 1; of the next 2 they take
        // the last one due, leaving 1; the third harvest stays whole at 2.
        Assert.Equal([1, 1, 2], Enumerable.Range(0, 3).Select(static number =>
        {
            var harvest = new Dictionary<string, int> { ["Wheat_01"] = number == 0 ? 3 : 2 };
            HaoYouBangZhuDialog.LeaveOut("Wheat_Crop_01|Field", "Wheat_01", harvest);
            return harvest["Wheat_01"];
        }));
    }
}
