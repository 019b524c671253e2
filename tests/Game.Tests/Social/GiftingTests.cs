/*
 * Checks how `FacebookGiftingManager` sorts incoming requests into gifts to accept and wishes from
 * friends, and which ones it reports as consumed. `New` builds a request, `Receive` passes it in
 * and collects the consumed ids, and the tests then read the manager's two lists. The manager
 * outlives each test, so the constructor empties it and moves on a day to make the daily limit
 * start afresh.
 */
using System.Numerics;
using QX.Vdk;
using Shopvane.LocalServices;

namespace Shopvane.SocialTests;

/// <summary>Which gifts from a social network are kept, and how many a day.</summary>
public sealed class GiftingTests : IClassFixture<StartedGame>
{
    private readonly GameDriver game;
    private readonly List<string> consumed = [];

    public GiftingTests(StartedGame started)
    {
        game = started.Play;
        Gifts.RestoreFromBlobData([]);
        // Accepted gifts leave `GiftsToAccept`, so a copy is passed instead of the list being
        // changed.
        Gifts.AcceptGifts([.. Gifts.GiftsToAccept], Vector3.Zero);
        game.Skip(WQTime.DAY);
        // Resuming the game after the skipped day lets friends who already gave send a gift again.
        Gifts.OnApplicationPause(false);
    }

    private static FacebookGiftingManager Gifts => FacebookGiftingManager.Instance!;

    [Fact]
    public void OneGiftPerFriendADayCountsAndExtrasAreDiscarded()
    {
        // b is a second gift from x: consumed but not kept. c has a count of -2, which is raised
        // to 1. d has an unknown type and the last has no id, so neither is kept or consumed.
        Receive(New("a", "x", "gift", "3"), New("b", "x", "gift"), New("c", "y", "welcome_gift", "-2"), New("d", "z", "parcel"), New("", "z", "gift"));
        Assert.Equal([("a", 3), ("c", 1)], Gifts.GiftsToAccept.Select(static gift => (gift.requestId, gift.count)));
        Assert.Equal(["a", "b", "c"], consumed);

        var seeds = InventoryHelper.CountOf("speedseed");
        var gift = Gifts.GiftsToAccept[0];
        Gifts.AcceptGifts([gift], Vector3.Zero);
        // Accepting the same gift again must pay nothing: 3 seeds in all, not 6.
        Gifts.AcceptGifts([gift], Vector3.Zero);
        Assert.Equal(seeds + 3, InventoryHelper.CountOf("speedseed"));
        // Accepting a's gift doesn't free x's place for the day.
        Receive(New("e", "x", "gift"));
        Assert.DoesNotContain(Gifts.GiftsToAccept, static one => one.fromId == "x");

        game.Skip(WQTime.DAY);
        Gifts.OnApplicationPause(false);
        Receive(New("f", "x", "gift"));
        Assert.Contains(Gifts.GiftsToAccept, static one => one.requestId == "f");
    }

    [Fact]
    public void OnlyTheLatestTwentyGiftRequestsAreKept()
    {
        Receive([.. Enumerable.Range(1, 25).Select(static i => New($"r{i}", $"friend{i}", "gift_request", sentAt: i))]);
        Assert.Equal((20, "r25", "r6"), (Gifts.GiftRequests.Count, Gifts.GiftRequests[0].requestId, Gifts.GiftRequests[^1].requestId));
        // With r6 to r25 kept, "again" replaces r7 from the same friend, and "old", sent at 2, is
        // older than the rest and falls off the end.
        Receive(New("old", "friend30", "gift_request", sentAt: 2), New("again", "friend7", "gift_request", sentAt: 30));
        Assert.Equal((20, "again"), (Gifts.GiftRequests.Count, Gifts.GiftRequests[0].requestId));
        Assert.DoesNotContain(Gifts.GiftRequests, static one => one.requestId is "old" or "r7");
    }

    [Fact]
    public void GiftsWaitWhileTheBagIsFullButOtherSeedsAreAdded()
    {
        Receive(New("full", "w", "gift"));
        var seeds = InventoryHelper.CountOf("speedseed");
        // Seeds from elsewhere may exceed what the bag holds for gifts; only `AcceptGifts` stops
        // at the limit.
        InventoryHelper.AddItem("currency", "speedseed", 200, "");
        Assert.Equal(seeds + 200, InventoryHelper.CountOf("speedseed"));
        Gifts.AcceptGifts([.. Gifts.GiftsToAccept], Vector3.Zero);
        Assert.Single(Gifts.GiftsToAccept);
        // Takes the extra seeds away again, or the bag would stay full for the other tests.
        HUD.SetCurrency("speedseed", seeds);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void PendingGiftsAndRequestsSurviveSavingAndLoading()
    {
        Receive(New("kept", "w", "gift", "2"), New("wish", "v", "gift_request", sentAt: 99));
        // Passing through JSON text checks the data as it would be read back, not the live
        // objects.
        var saved = Json.ReadMap(Json.Write(Gifts.GetBlobDataToSave()))!;
        Gifts.RestoreFromBlobData(saved);
        // `Single` also proves that restoring replaces the pending gifts: if it added to them, w
        // would appear twice.
        var kept = Gifts.GiftsToAccept.Single(static gift => gift.fromId == "w");
        Assert.Equal(("kept", "w", 2), (kept.requestId, kept.fromId, kept.count));
        Assert.Single(Gifts.GiftRequests, static gift => gift.requestId == "wish");
    }

    private static SocialRequest New(string id, string from, string type, string count = "1", long sentAt = 1) =>
        new(id, from, "", new OrderedMap { ["type"] = type, ["count"] = count }, sentAt);

    private void Receive(params SocialRequest[] requests) => Gifts.Receive(requests, consumed.Add);
}
