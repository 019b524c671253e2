/*
 * Tests the gifts that experience points bring between two levels, and the dialog that hands them
 * over. The tests share one started game, so experience gained and dialogs opened in one remain
 * for the next. Gain adds points and lets the game run, after which IsOffered tells whether a gift
 * waits.
 */
using Shopvane.LocalServices;

namespace Shopvane.RewardsTests;

/// <summary>The gifts between two levels.</summary>
public sealed class GiftOnTheWayTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void LevelUpSkipsEarlierGiftsAndEachGiftPaysOnce()
    {
        // The thresholds stay in database order, and the steps below need the first three to rise.
        var gifts = WQProtoDatabase.All<ProtoCustomMidLevelDialog>().Select(static gift => gift.xpRequirement).ToList();
        Gain(gifts[0] + 1);
        Assert.False(IsOffered());
        Gain(1);
        Assert.False(IsOffered());

        // Gain adds to the present count, so that count is subtracted to land exactly on the
        // second threshold.
        Gain(gifts[1] - WQLevelManager.XPCount);
        Assert.False(IsOffered());
        // Stops one point short of the third threshold, so that the next single point reaches it
        // exactly.
        Gain(gifts[2] - 1 - WQLevelManager.XPCount);
        Gain(1);
        Assert.True(IsOffered());
        var gems = InventoryHelper.CountOf("key");
        MidLevelManager.Open();
        var dialog = SceneObject.FindFirst<MidLevelDialog>()!;
        // The closing hook is called directly and the dialog is then closed through the manager;
        // over both, the key count may rise by just one.
        dialog.OnDialogClosing();
        WQUIManager.CloseDialog(dialog.Owner);
        game.Run(5f);
        Gain(1);
        Assert.Equal((gems + 1, false), (InventoryHelper.CountOf("key"), IsOffered()));
    }

    [Fact]
    public void AGiftAfterTheLastLevelPromisesNoHigherOne()
    {
        var dialog = WQUIManager.Instance!.OpenCustomDialog<MidLevelDialog>()!;
        dialog.Setup(WQProtoDatabase.All<ProtoCustomMidLevelDialog>().MaxBy(static gift => gift.xpRequirement)!, static () => { });
        Assert.Equal((true, false), (dialog.fromLevel.Owner.ActiveInHierarchy, dialog.toLevel.Owner.ActiveInHierarchy));
        WQUIManager.CloseDialog(dialog.Owner, immediately: true);
    }

    /// <summary>Whoever has the mouse there already need not click twice.</summary>
    [Fact]
    public void AGiftThatOpensUnderThePointerIsSoonTaken()
    {
        foreach (var seconds in (float[])[2f, 0.9f])
        {
            var dialog = WQUIManager.Instance!.OpenCustomDialog<MidLevelDialog>()!;
            game.Run(seconds);
            var button = game.Find("MidLevel(Clone)/Thanks")!;
            var place = Camera.Showing(button.Layer)!.WorldToScreen(button.Position);
            // WorldToScreen gives pixels, while TapAt takes units measured from the middle of the
            // screen. With a width of 1000 and 20 pixels per unit, x = 700 becomes (700 - 500) /
            // 20 = 10.
            game.TapAt((place.X - Screen.Width / 2f) / Screen.PixelsPerUnit, (place.Y - Screen.Height / 2f) / Screen.PixelsPerUnit);
            Assert.True(dialog.Get<WQDialog>()!.IsClosing);
            game.Run(2f);
        }
    }

    private static bool IsOffered() => MidLevelManager.IsGiftWaiting;

    private void Gain(int xp)
    {
        // Dialogs still open from an earlier step are closed before the points are added.
        new Shopkeeper(game).CloseDialogs();
        InventoryHelper.Currency!.Add("xp", xp, "");
        game.Run(4f);
    }
}
