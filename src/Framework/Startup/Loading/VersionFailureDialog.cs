namespace Shopvane;

/// <summary>Tells the player that the servers no longer support this version of the game.</summary>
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
