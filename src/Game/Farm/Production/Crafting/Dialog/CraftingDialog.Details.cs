/*
 * Holding an unlocked card opens a window beside it, and letting go destroys it.
 */
namespace Shopvane;

/// <summary>The small window beside the item that is held.</summary>
public partial class CraftingDialog
{
    public CraftingItemDetail? ItemDetailPrefab;

    private CraftingItemDetail? _itemDetailWindow;

    public void ShowItemDetails(CraftingCell cell)
    {
        DismissItemDetails();
        // The card's press selects its item before HoldCell comes here, so _selectedItem is the
        // held one.
        if (ItemDetailPrefab == null || ItemManager.Instance?.GetItem(_selectedItem) is not { } item)
            return;
        _itemDetailWindow = UIHelper.AddChild(cell.Owner.Parent, ItemDetailPrefab.Owner).Get<CraftingItemDetail>()!;
        var offset = _itemDetailWindow._offsetToAnchor;
        // Home is used because the held card follows the pointer; at -10 the window stays behind
        // that card's -100.
        _itemDetailWindow.Owner.LocalPosition = new Vector3(cell.Home.X + offset.X, cell.Home.Y + offset.Y, -10f);
        _itemDetailWindow.Setup(item);
    }

    public void DismissItemDetails()
    {
        if (_itemDetailWindow != null)
            Destroy(_itemDetailWindow.Owner);
        _itemDetailWindow = null;
    }
}
