namespace Shopvane;

/// <summary>Explains when a quest's reward comes.</summary>
public class RewardPanelPopup : Component
{
    public WQTooltip tooltipPrefab;

    [Callable]
    public void OnPress(bool pressed)
    {
        if (pressed)
            WQTooltip.AddTooltip(Owner, tooltipPrefab, VLoc.T("Dialogs", "QuestDialog_Reward_Tooltip") ?? "");
    }
}
