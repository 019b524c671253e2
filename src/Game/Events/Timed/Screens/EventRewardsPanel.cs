namespace Shopvane;

/// <summary>The prizes of an event: one for each part, and coins on the way there.</summary>
public class EventRewardsPanel : Component, IWQEventUI
{
    public Grid rewardCells;
    public EventProgressBar progressBar;

    public void Setup(WQEvent currentEvent)
    {
        var present = currentEvent.GetCurrentPhase();
        rewardCells.Fill<EventRewardCell, (ProtoPhase Phase, int Number)>(
            currentEvent.Phases.Select(static (phase, i) => (phase, i + 1)), (cell, part) => cell.Setup(part.Phase, part.Number, part.Phase == present));
        progressBar.Setup(currentEvent);
    }
}
