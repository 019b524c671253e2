/*
 * Plays one lesson in which the player must buy a certain item, first backing out of the purchase
 * and then going through with it. TakeOut carries the item from the store to the point where it
 * waits for confirmation, and the test calls it once for each attempt.
 */
using System.Numerics;

namespace Shopvane.QuestsTests;

/// <summary>A lesson that waits until the player buys a certain thing in the build store.</summary>
public sealed class ForcedPurchaseTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void CancellingARequiredPurchaseRepeatsTheLessonUntilItIsBought()
    {
        game.Tap("Market_HUD(Clone)/Farm");
        game.WaitFor("Farm_HUD(Clone)/Market");
        game.Run(3f);
        // The player is put on rails first and released only by the last action, so a purchase
        // that never completes would keep them there.
        WQActionManager.Instance!.Execute(
        [
            new WQProtoAction { actionType = nameof(PushOnRailsAction) },
            new WQProtoAction { actionType = nameof(MarketForceBuy), param1 = "Flower_Patch_01" },
            new WQProtoAction { actionType = nameof(PopOnRailsAction) },
        ]);
        game.Run(0.5f);

        TakeOut();
        // Tapping something else instead of Confirm abandons the placement. The lesson must stay
        // active and let the store be opened again.
        game.Tap("Haystack_01");
        game.Run(2f);
        Assert.True(MarketForceBuy.shouldBeActive);

        TakeOut();
        game.Tap("Placement_HUD(Clone)/Confirm");
        game.Run(2f);
        // Two attempts but one confirmation, so exactly one patch may stand on the farm.
        Assert.Single(WQEntitiesManager.GetWorldEntitiesByProtoId("Flower_Patch_01"));
        Assert.False(FTUEManager.IsOnRails() || MarketForceBuy.shouldBeActive);
        WQUIManager.Instance!.CloseAllDialogs(immediately: false);
        game.Run(1f);
        Assert.Same(PlayState.Instance, WQGameStateManager.Instance!.CurrentState);
        game.Tap("Farm_HUD(Clone)/Market");
        game.Run(3f);
        Assert.Empty(game.TakeErrors());
    }

    private void TakeOut()
    {
        game.Tap("Farm_HUD(Clone)/btn-hud-generalStore");
        game.Run(2f);
        Assert.Same(ForcedMarketState.Instance, WQGameStateManager.Instance!.CurrentState);
        // The card is found by its item, because the drag needs the name of its object.
        var card = game.Find("Market(Clone)")!.GetAllInChildren<MarketCard>().Single(static card => card.ItemId == "Flower_Patch_01").Owner.Name;
        game.Drag("Market(Clone)/" + card, new Vector2(330f, -250f));
        game.WaitFor("Placement_HUD(Clone)");
        game.Run(0.5f);
    }
}
