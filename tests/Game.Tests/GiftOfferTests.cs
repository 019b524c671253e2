/*
 * Publishes lists of offer rules as the server would, then asks for packages until the limits
 * bite. Both tests go through Publish and end on an empty list, so that no rule outlasts them.
 */
namespace Shopvane.Tests;

/// <summary>Where and how often packages are offered, as the server wants it.</summary>
public sealed class GiftOfferTests(StartedGame started) : IClassFixture<StartedGame>
{
    private const int Hamper = 3, InGame = 47, InShop = 48;

    private readonly GameDriver game = started.Play;

    [Fact]
    public void APlaceShowsAPackageOnlySoOftenADay()
    {
        Publish("nonsense,3_47,3_47_100_2");
        // The first day's count begins at its second showing.
        Assert.Equal([true, true, true, false], Enumerable.Range(0, 4).Select(_ => Opens(InGame)));
        // This place has no entry, so the limit just used up at the other one doesn't touch it.
        Assert.True(Opens(InShop));
        game.Skip(86_400);
        Assert.True(Opens(InGame));
        Publish("");
        Assert.True(Opens(InGame));
    }

    [Fact]
    public void AWindowBringsAPackageAsOftenAsItsEntryAllows()
    {
        Publish("2_3_100_1,1_4_0_9");
        Assert.Equal([3, null], [AutoBox.Draw(3), AutoBox.Draw(3)]);
        // The entry for 4 has a 0 before its 9, so nothing is drawn, and 5 has no entry.
        Assert.Null(AutoBox.Draw(4));
        Assert.Null(AutoBox.Draw(5));
        Publish("");
    }

    private static void Publish(string rules) => GameCenter.Instance!.Read(new OrderedMap { ["ShowGiftsbox"] = rules, ["GeneralControl"] = "1" });

    private bool Opens(int place)
    {
        var dialog = IAPManager_New.OpenGiftDialog(Hamper, place);
        game.Run(0.5f);
        // The dialog must be gone before the next attempt, so that showings don't pile up.
        WQUIManager.Instance!.CloseAllDialogs(true);
        return dialog != null;
    }
}
