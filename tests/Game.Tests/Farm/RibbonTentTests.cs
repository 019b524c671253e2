using Shopvane.LocalServices;

namespace Shopvane.Tests;

/// <summary>The tent where ribbons buy prizes.</summary>
public sealed class RibbonTentTests(StartedGame game) : IClassFixture<StartedGame>
{
    [Fact]
    public void AllThatTheRibbonsPayForIsTakenAtOnceOrOneByOne()
    {
        JourneySteps.All["have"]("Blue_Ribbon_01 5");
        var gems = InventoryHelper.CountOf("key");
        var tent = WQUIManager.Instance!.OpenDialogByName("PrizeTent")!.Get<RewardDialog>()!;
        var card = tent.Owner.GetInChildren<RewardCard>(true)!;
        card.Setup(tent, ItemManager.Instance!.GetItem("key")!, "CountyFair_01");
        card.OnExchange();
        Assert.Equal(4, InventoryHelper.CountOf("Blue_Ribbon_01"));
        card.OnExchangeAll();
        card.OnExchangeAll();
        game.Play.Run(5f);
        Assert.Equal((0, gems + 15), (InventoryHelper.CountOf("Blue_Ribbon_01"), InventoryHelper.CountOf("key")));
    }
}
