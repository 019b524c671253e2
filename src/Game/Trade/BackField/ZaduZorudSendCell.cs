namespace Shopvane;

/// <summary>A parcel, or an empty place for one.</summary>
public class ZaduZorudSendCell : Component
{
    public Sprite ItemIcon;
    public Label Count;
    public SceneObject full, EmptyGroup;

    private Action<ZaduZorudPackage, SceneObject>? _unload;
    private ZaduZorudPackage? _package;

    /// <param name="unload">Called when a parcel is tapped.</param>
    public void FinalizePackage(ZaduZorudPackage? package, Action<ZaduZorudPackage, SceneObject> unload)
    {
        (_package, _unload) = (package, unload);
        (full.Active, EmptyGroup.Active) = (package is not null, package is null);
        if (package?.Item is not { } item)
            return;
        ItemIcon.SetSpriteToFit(item.icon);
        Count.Text = $"{item.GetItemTitle()} ×{package.amount}";
    }

    [Callable]
    public void OnClick()
    {
        if (_package is not null)
            _unload?.Invoke(_package, ItemIcon.Owner);
    }
}
