namespace Shopvane;

/// <summary>The servers no longer speak with this version of the game.</summary>
public sealed class VersionFailureDialog : Component
{
    public Action? OnOK { get; set; }

    [Callable]
    public void OnConfirm()
    {
        OnOK?.Invoke();
        DestroyNow(Owner);
    }
}
