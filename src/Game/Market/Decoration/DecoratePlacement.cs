namespace Shopvane;

/// <summary>The buttons around a decoration that was picked up: leave it here, cancel, or put it into storage.</summary>
public class DecoratePlacement : Component
{
    /// <summary>Shown where another decoration is in the way.</summary>
    public SceneObject BtnInactive;
    public SceneObject BtnCheck;

    private Action? keep, cancel, store;

    public void SetUp(Action keep, Action cancel, Action store)
    {
        (this.keep, this.cancel, this.store) = (keep, cancel, store);
        UpdateMsg(canPlacement: true);
    }

    public void UpdateMsg(bool canPlacement)
    {
        BtnCheck.Active = canPlacement;
        BtnInactive.Active = !canPlacement;
    }

    [Callable]
    public void OnCheckClick() => keep?.Invoke();

    [Callable]
    public void OnCancelClick() => cancel?.Invoke();

    [Callable]
    public void OnBackStorageClick() => store?.Invoke();
}
