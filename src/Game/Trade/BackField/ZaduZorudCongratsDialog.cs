namespace Shopvane;

/// <summary>Shows what has come back over the hill. A tap unloads a parcel.</summary>
public class ZaduZorudCongratsDialog : Component
{
    public Grid ItemGrid;
    public Label Description;

    private static ZaduZorudManager Manager => ZaduZorudManager.Instance!;

    public void Setup()
    {
        ZaduZorudManager.Changed += Show;
        // The first truck brings gems, and needs a word about them.
        var isFirst = Manager.State!.incoming.Exists(static parcel => parcel.itemId == InventoryHelper.HardCurrency && parcel.amount > 1);
        Description.Text = VLoc.T2("Dialogs", isFirst ? "WelcomeWagon_Body" : "zaduzorud_congrats_description", "playerName", Manager.State.webFarmName) ?? "";
        Show();
    }

    public override void OnDestroy() => ZaduZorudManager.Changed -= Show;

    private void Show()
    {
        var parcels = Manager.State!.incoming;
        if (parcels.Count == 0)
            WQUIManager.CloseDialog(Owner);
        else
            ItemGrid.Fill<ZaduZorudSendCell, ZaduZorudPackage>(parcels, (cell, parcel) => cell.FinalizePackage(parcel, Unload));
    }

    private void Unload(ZaduZorudPackage parcel, SceneObject place)
    {
        if (Manager.UnloadPackage(parcel, place.Position))
            return;
        var room = FarmStorageManager.CheckForOverflow(parcel.itemId, parcel.amount);
        if (Manager.GetBarnFullSellPrice() is not (> 0 and var price))
        {
            // Presents such as planks have no price.
            FarmStorageManager.TellOfNoRoom(room);
            return;
        }
        var sell = $"{VLoc.T("Dialogs", "zaduzorud_barnfull_sell")} ({LocaleFormatter.formatNumber(price)})";
        var dialog = WQGenericMultifunctionDialog.Open(
            VLoc.T("Dialogs", "zaduzorud_barnfull_title"), VLoc.T("Dialogs", "zaduzorud_barnfull_body"),
            [sell, VLoc.T("Dialogs", "zaduzorud_barnfull_later") ?? ""]);
        if (dialog == null)
            return;
        var from = place.Position;
        dialog.DismissOnAnyButton = dialog.DismissOnFocusOutside = true;
        dialog.HardwareBackButtonMessage = dialog.Close;
        dialog.SetButtonCallbacks(
        [
            () => Manager.SellGoods(from),
            () => FarmStorageManager.ShowUpgradeDialog(room),
        ]);
    }
}
