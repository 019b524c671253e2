namespace Shopvane;

/// <summary>Shows what there is to do now: the tasks of the current part, its prize, and what it costs to have it done at once.</summary>
public class EventInfoPanel : Component, IWQEventUI
{
    public Grid progressCells;
    public Sprite rewardIcon;
    public Label rewardLabel, partLabel, storyLabel, buyThroughCostLabel;
    public Sprite buyThroughIcon;

    /// <summary>Shown while the rest of the part can be done at once for gems.</summary>
    public SceneObject hurry;

    private WQEvent _event;
    private ProtoPhase? _currentPhase;

    private int Price => WQEventManager.Instance?.GetCurrentPhaseCompletionCost(_event.id) ?? 0;

    public void Setup(WQEvent currentEvent)
    {
        _event = currentEvent;
        _currentPhase = currentEvent.GetCurrentPhase();
        if ((_currentPhase ?? currentEvent.GetLastPhase()) is not { quest: { } quest } phase)
            return;
        progressCells.Fill<EventProgressCell, ProtoQuestTask>(quest.tasks, static (cell, task) => cell.Setup(task));
        rewardIcon.SetSpriteToFit(Prize.PictureOf(phase.rewardId!, phase.rewardAmount));
        rewardLabel.Text = Prize.TextOf(phase.rewardId!, phase.rewardAmount);
        partLabel.Text = VLoc.T2("Dialogs", "Event_PartOf", "number", Array.IndexOf(currentEvent.Phases, phase) + 1, "count", currentEvent.Phases.Length) ?? "";
        storyLabel.Text = quest.GetQuestDescription() ?? "";
        hurry.Show(Price > 0);
        PriceTag.Show(buyThroughIcon, buyThroughCostLabel, InventoryHelper.HardCurrency, Price);
    }

    /// <summary>Offers to have the part done at once. The price falls with everything that is done, so it is read again when the player agrees.</summary>
    [Callable]
    public void OrderBuyThroughCallback()
    {
        var (timedEvent, phase) = (_event, _currentPhase);
        if (phase != null)
            GemPurchase.Offer(
                Price, "events", "phase_buythrough", "EventPhaseBuyThrough",
                () => Price > 0 && timedEvent.GetCurrentPhase() == phase, () => Finish(timedEvent, phase));
    }

    private static void Finish(WQEvent timedEvent, ProtoPhase phase)
    {
        WQUIManager.Instance?.CloseAllDialogs(immediately: false);
        foreach (var task in phase.quest!.tasks)
            WQQuestManager.Instance?.AddProgress(task, task.amount - task.runtimeProgress);
        WQEventManager.Instance?.ShowPhaseRewardCollectDialog(timedEvent.id);
    }
}
