namespace Shopvane;

/// <summary>A sign whose entries stand in a window of their own. It opens that, or what a lesson points at.</summary>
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
