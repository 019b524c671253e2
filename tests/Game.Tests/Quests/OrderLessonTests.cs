/*
 * Plays the order board lesson on a new farm, once without wheat and once with enough of it. Each
 * test has a game of its own, because xUnit builds the class anew for each one and disposes of it
 * afterwards. Begin sets the wheat, starts the quest and listens to the talk, and from then on the
 * tests follow BouncyArrow.Target to see where the player is led.
 */
using Shopvane.LocalServices;

namespace Shopvane.QuestsTests;

/// <summary>The lesson about the order board, for players who do something else first.</summary>
public sealed class OrderLessonTests : IDisposable
{
    private const string Lesson = "FTUE_PHASE1_02";

    private readonly StartedGame started = new(isFarmNew: true);
    private readonly GameDriver game;

    public OrderLessonTests()
    {
        game = started.Play;
        game.GoToTheFarm();
    }

    public void Dispose() => started.Dispose();

    [Fact]
    public void PlayerWhoSoldTheWheatIsLedToTheFieldAndBackToTheBoard()
    {
        Begin(wheat: 0);
        WaitForArrowAt("Wheat_Crop_01");
        // Kept because the arrow goes away and comes back during the test, and it must return to
        // this very field.
        var field = BouncyArrow.Target!.Get<MillStage>()!;
        Assert.True(field.Interact);

        game.Tap("Order_Board_01");
        game.WaitFor("OrderBoard(Clone)");
        game.WaitFor(static () => FTUENotifDialog.IsShown, "Nobody says what is missing");
        // The order wants 2 wheat and the player has none. The other test's 4 are therefore enough
        // to send it.
        Assert.Equal("Still missing: 2 wheat", FTUENotifDialog.Instance!.BodyText.Text);
        game.Tap("OrderBoard(Clone)/Close");

        field.OnInteract("coin");
        game.WaitFor(static () => BouncyArrow.Target == null, "The arrow stays while there is nothing to do");
        // Lets the wheat ripen. The arrow went away while it grew and must return once it can be
        // harvested.
        game.Skip(60);
        game.WaitFor(() => BouncyArrow.Target == field.Owner, "Nobody says that the wheat is ripe", 30f);
        field.Complete();
        WaitForArrowAt("Order_Board_01");
        Assert.Empty(game.TakeErrors());
    }

    [Fact]
    public void OnlyTheOrderThatTheArrowPointsAtLooksAsIfItCouldBeSent()
    {
        Begin(wheat: 4);
        WaitForArrowAt("Order_Board_01");
        game.Tap("Order_Board_01");
        game.WaitFor("OrderBoard(Clone)");
        game.Run(1f);
        var orders = game.Find("OrderBoard(Clone)")!.Get<MerchantDialog>()!.OfferCells;
        // Compares the whole list of usable send buttons with the one arrow target, so a second
        // usable button fails the test as well as a wrong one.
        Assert.Equal([BouncyArrow.Target], orders.Select(static order => order.SellButton!.Owner).Where(static send => send.Get<Button>()!.IsUsable));
        game.Tap("OrderBoard(Clone)/Simple/Send");
        game.WaitFor(static () => WQQuestManager.isQuestCompleted(Lesson), "The lesson goes on");
        Assert.Empty(game.TakeErrors());
    }

    /// <summary>Begins the lesson, and listens to what comes before the player's turn.</summary>
    private void Begin(int wheat)
    {
        // The wheat is set before the quest starts, so the lesson already finds the right amount
        // when it chooses where to point.
        JourneySteps.All["have"]($"Wheat_01 {wheat}");
        WQQuestManager.Instance!.StartQuest(WQQuestManager.Instance.GetQuest(Lesson)!);
        JourneySteps.For(game)["listen"]("");
    }

    private void WaitForArrowAt(string name) =>
        game.WaitFor(() => BouncyArrow.Target is { } target && LessonTarget.IsNamed(target, name), $"No arrow points at {name}", 30f);
}
