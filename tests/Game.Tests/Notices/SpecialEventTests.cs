/*
 * Fills the queue of pop-ups out of order and pumps it by hand, with each pop-up writing its name
 * into a list as it is shown. The order and length of that list tell what the queue picked,
 * dropped or held back.
 */
namespace Shopvane.NoticesTests;

/// <summary>Pop-ups come one at a time, the most urgent first, and each only once.</summary>
public sealed class SpecialEventTests : GameTest
{
    [Fact]
    public void TheMostUrgentPopUpComesFirstAndNoneAppearsTwice()
    {
        // Allows a single NEW_QUEST pop-up, so "over the limit" must never be shown.
        QuestWorld.Start(new ProtoSetting { id = "SpecialEvent_NEW_QUEST_Limit", stringValue = "1" });
        var events = new SceneObject("Events").Add<WQSpecialEventManager>();
        var shown = new List<string>();
        var isWanted = WQSpecialEventDoubleCheckResult.INVALID_RETRY;
        Add("new", WQSpecialEventPriority.NEW_QUEST, 0);
        Add("later in line", WQSpecialEventPriority.COMPLETE_QUEST, 2);
        Add("early in line", WQSpecialEventPriority.COMPLETE_QUEST, 1);
        Add("early in line", WQSpecialEventPriority.COMPLETE_QUEST, 1);
        Add("over the limit", WQSpecialEventPriority.NEW_QUEST, 0);
        events.Add("waits", WQSpecialEventPriority.MARKETING, 0, () => isWanted, () => shown.Add("waits"));

        // Six pumps for six calls of Add, yet three are shown: the repeated name and the one over
        // the limit are dropped, and "waits" still asks for a retry. Within one priority the
        // higher rank goes first, 2 before 1.
        Pump(6);
        Assert.Equal(["later in line", "early in line", "new"], shown);
        isWanted = WQSpecialEventDoubleCheckResult.VALID;
        events.ResetPriority(WQSpecialEventPriority.NEW_QUEST);
        // "waits" would now be valid, but pumping during the wait shows nothing, and neither does
        // Restart by itself.
        events.Wait();
        Pump(1);
        Assert.Equal(3, shown.Count);
        events.Restart();
        Assert.Equal(3, shown.Count);

        void Add(string id, WQSpecialEventPriority priority, int rank) => events.Add(id, priority, rank, null, () => shown.Add(id));

        void Pump(int times)
        {
            for (var i = 0; i < times; i++)
                events.PumpQueue();
        }
    }
}
