namespace Shopvane;

/// <summary>Opens a dialog by its name, and goes on at once. A guide that is open already counts as read.</summary>
public class OpenDialogActionExtent(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        var name = Data.param1 ?? "";
        if (FTUEGuideDialog.instance is { } guide && guide.Owner.Name.Contains(name, StringComparison.Ordinal))
        {
            if (guide.Owner.GetInChildren<WQButtonCloseDialogExtent>(includeInactive: true) is not { } button)
                return;
            WQEngineNotifications.RaiseButtonAction(button);
            button.RaiseCloseButtonPressed();
            return;
        }
        WQUIManager.Instance?.OpenDialogByName(name);
    }
}
