namespace Shopvane;

/// <summary>A tab that looks different while it is active.</summary>
public class WQTab : Component
{
    public SceneObject? ActiveTab, InactiveTab;

    private bool _isActive;

    [Runtime]
    public virtual bool IsActive
    {
        get => _isActive;
        set
        {
            _isActive = value;
            ActiveTab.Show(value);
            InactiveTab.Show(!value);
        }
    }
}
