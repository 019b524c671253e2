namespace Shopvane.StoreTests;

/// <summary>The shop's guide talks about every item once before he repeats himself.</summary>
public sealed class ShopGuideTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void TheGuideIntroducesEveryItemOnceAndSkipsMissingOnes()
    {
        var shop = new Shelf();
        var guide = EngineObject.Instantiate(Assets.Load<SceneObject>("ui/parts/shop-guide")!).Get<IntroduceGoodsTutorial>()!;
        guide.Init(shop);
        for (var i = 0; i < 5; i++)
        {
            guide.OnSpeakBtnClick();
            // A second press while he is still looking for the item does nothing.
            guide.OnSpeakBtnClick();
            game.Run(2f);
        }
        Assert.Equal([0, 2, 3, 6, 9], shop.Asked.Order());
        Assert.Equal(9, shop.Asked[^1]);

        guide.StartTutorial([0, 1, 4], [0, IntroduceGoodsTutorial.PaymentTabs, 9]);
        game.Run(1f);
        Assert.True(guide.forceUnclickable);
        game.Run(14f);
        Assert.False(guide.forceUnclickable);
        EngineObject.DestroyNow(guide.Owner);
    }

    /// <summary>A shop in which item 3 is missing.</summary>
    private sealed class Shelf : IGuidedShop
    {
        private readonly SceneObject card = new("Card");

        public List<int> Asked { get; } = [];

        public SceneObject? PaymentTab => card;

        public SceneObject? FindCell(int itemId)
        {
            Asked.Add(itemId);
            return itemId == 3 ? null : card;
        }

        public bool ScrollTo(SceneObject cell) => false;

        public bool ShowCurrencies() => false;

        public void ResetIdleTime()
        {
        }
    }
}
