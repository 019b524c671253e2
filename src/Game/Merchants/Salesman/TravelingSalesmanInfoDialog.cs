namespace Shopvane;

/// <summary>Tells who the travelling salesman is.</summary>
public class TravelingSalesmanInfoDialog : Component
{
    [Runtime] public Action? OnCloseAction;

    [Callable]
    public void OnDialogClosing() => OnCloseAction?.Invoke();
}
