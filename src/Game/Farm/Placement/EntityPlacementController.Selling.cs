/*
 * Sells the selected entity in two steps: a dialog states the price and what else is lost, and
 * only its confirm button carries out the sale. Both steps work on _selectedEntity and get their
 * amount from GetSellPrice, whose flag tells a mere quote from a real sale. The selection
 * therefore has to last until the player answers.
 */
namespace Shopvane;

/// <summary>Selling the thing that the player has taken up.</summary>
public partial class EntityPlacementController
{
    public void Sell()
    {
        if (_selectedEntity == null)
            return;
        var script = _selectedEntity.Get<WQDataScript>();
        if (script != null)
            WQEngineNotifications.RaiseEntitySellPrompt(script.ProtoInstanceName);
        var title = script?.Data switch
        {
            ProtoDecoration => "SellDecoration_Title",
            ProtoMill => "SellResource_Title",
            _ => "SellBuilding_Title",
        };
        // Only a quote: with true, listeners would hear of a sale that the player may still
        // refuse.
        var price = GetSellPrice(raiseNotif: false);
        var body = VLoc.T2("Dialogs", "SellBuilding_Body", "price", LocaleFormatter.formatNumber(price), "coins", VLoc.TK("Item", "coin_name", "", price));
        var workshop = _selectedEntity.Get<WorkshopCollect>();
        // Each AddIf that applies adds a line to body, so all of them must run before the dialog
        // is opened with that text.
        AddIf(workshop is { HoldsIngredients: true }, "SellBuilding_Ingredients");
        AddIf(workshop is { HasGrown: true }, "SellBuilding_Paid");
        AddIf(_selectedEntity.Get<RuinBehavior>() is { MasteryLevel: > 0 }, "SellBuilding_Stars");
        AddIf(_selectedEntity.Get<HeroHouse>() is { IsHome: true }, "SellBuilding_Home");
        AddIf(script?.Data is ProtoDecoration decoration && !decoration.IsBuyable(), "SellDecoration_Last");
        if (WQGenericMultifunctionDialog.Open(VLoc.T("Dialogs", title), body, VLoc.T("App", "Yes") ?? "", VLoc.T("App", "No") ?? "") is not { } question)
            return;
        question.SwapColors();
        question.DismissOnAnyButton = question.DismissOnFocusOutside = true;
        // The callbacks follow the order of the buttons, Yes then No, so index 1 makes the back
        // button act as No.
        question.SetButtonCallbacks([OnSellConfirm, DeselectEntity]).HardwareBackButtonIndex = 1;

        void AddIf(bool isSo, string consequence)
        {
            if (isSo)
                body += "\n" + VLoc.T("Dialogs", consequence);
        }
    }

    public void OnSellConfirm()
    {
        var entity = _selectedEntity;
        if (entity == null)
            return;
        // Price and place are read before DeselectEntity, because GetSellPrice looks at the
        // selection and would return just 1 without one.
        var (price, place) = (GetSellPrice(raiseNotif: true), entity.Position);
        DeselectEntity();
        entity.GetAllInChildren<IClosesDown>().ForEach(static part => part.CloseDown());
        WQUIManager.Instance?.SprayDoobersForResource(InventoryHelper.SoftCurrency, price, 0, place, 0f);
        Destroy(entity);
        WQGameManager.RequestSaveUserBlob();
    }

    /// <param name="raiseNotif">Whether the thing is really sold now, and others are told.</param>
    public int GetSellPrice(bool raiseNotif)
    {
        if (_selectedEntity == null || _selectedEntity.Get<WQDataScript>() is not { } script)
            return 1;
        if (raiseNotif)
            WQEngineNotifications.RaiseEntitySell(script.ProtoInstanceName);
        // Never below 1: a sellPrice of 0, or data that is no market item, gives 1, while 250
        // stays 250.
        return Math.Max(1, (script.Data as IProtoMarketItem)?.sellPrice ?? 1);
    }
}
