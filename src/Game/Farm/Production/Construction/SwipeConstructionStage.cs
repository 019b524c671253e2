namespace Shopvane;

/// <summary>A ruin that becomes whole when a wand is drawn over it.</summary>
public class SwipeConstructionStage : TapConstructionStage, IToolInteractDelegate
{
    public string ToolType = "FairyQueenWand_01";

    protected override bool IsWaiting => base.IsWaiting && ToolInteractController.Instance is not { IsInteracting: true };

    /// <summary>A tap brings out the wand, which costs nothing.</summary>
    public override void OnInteract()
    {
        if (IsActive && Unlocked)
            ToolInteractController.Instance?.EnterInteractionMode(ToolType, 0, Owner, highlight: false, MillStage.Opertion_Type.DEFAULT);
        else if (IsActive)
            ToasterHelper.ShowInfoToaster(VLoc.T2("Dialogs", "Mill_Locked", "level", Record?.levelUnlock) ?? "", 1.5f, customIcon: "level-star");
    }

    public bool OnInteract(string tool)
    {
        if (IsActive && Unlocked && tool == ToolType)
        {
            ObstacleStage.ObstacleStageCompleteTapped();
            CompleteStage();
        }
        return true;
    }
}
