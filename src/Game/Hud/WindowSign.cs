namespace Shopvane;

/// <summary>A button of the HUD whose entries are listed in a window. It opens that window, or the entry that a lesson points at.</summary>
public abstract class WindowSign : UnfoldsGroup
{
    [Callable]
    public override void OnClick()
    {
        if (BouncyArrow.Target?.Get<HudRow>() is not { Entry: { } wanted } row || row.GetInParents<Fold>() != fold)
        {
            OpenWindow();
            return;
        }
        wanted.Open();
        ForcedQuestFlowState.ActionSatisfied();
    }

    protected abstract void OpenWindow();
}
