namespace Shopvane;

/// <summary>Who the travelling salesman is.</summary>
public class TravelingSalesmanInfoDialog : Component
{
    [Runtime] public Action? OnCloseAction;

    [Callable]
    public void OnDialogClosing() => OnCloseAction?.Invoke();
}
