namespace Shopvane.LotteryTests;

/// <summary>The three cards that a player can choose from after a film.</summary>
public sealed class FilmCardTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void OnlyOneFilmCardPaysAndLeavingWithoutChoosingPaysToo()
    {
        var held = InventoryHelper.CountOf("key");
        var cards = WQUIManager.Instance!.OpenCustomDialog<FreeVideoDialog>()!;
        game.Run(1f);
        cards.Collect(cards.cells[1]);
        cards.Collect(cards.cells[0]);
        game.Run(2f);
        Assert.Equal(held + 5, InventoryHelper.CountOf("key"));
        Assert.All(cards.cells, static card => Assert.True(card.front.Active && card.Owner.LocalScale.X > 0f));
        WQUIManager.CloseDialog(cards.Owner);

        // After the day's second film, the player leaves without choosing a card.
        game.Run(1f);
        WQUIManager.CloseDialog(WQUIManager.Instance.OpenCustomDialog<FreeVideoDialog>()!.Owner);
        game.Run(1f);
        Assert.Equal(held + 7, InventoryHelper.CountOf("key"));
        Assert.Equal(0, InventoryHelper.Doobers!.GetCount("key"));
    }
}
