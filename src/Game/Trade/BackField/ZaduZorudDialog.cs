namespace Shopvane;

/// <summary>Loads the truck: the player packs goods into parcels and sends them over the hill.</summary>
public class ZaduZorudDialog : Component
{
    public Grid SendGrid, cards;
    public SceneObject emptyHint, PreSendButton, SendButton;
    public SeafarerScrollCell PreSendAmount;
    public Label SendItemLabel, stockLabel;

    private readonly List<ZaduZorudPackage> outgoing = [];
    private ProtoInventoryItem? item;
    private ZaduZorudCard? selected;

    private static ZaduZorudManager Manager => ZaduZorudManager.Instance!;

    public void Setup()
    {
        PreSendAmount.EnableUIButtons(false);
        Refresh();
    }

    public void Choose(ZaduZorudCard card)
    {
        selected.Alive()?.Selected(false);
        (selected, item) = (card, card.Item);
        card.Selected(true);
        PreSendAmount.EnableUIButtons(true);
        PreSendAmount.CheckValue = wanted => Math.Clamp(wanted, 1, Math.Max(1, Math.Min(Left(card.Item), Manager.GetLimit(card.Item))));
        PreSendAmount.CommitValue = (_, amount) =>
            SendItemLabel.Text = VLoc.T2("Dialogs", "BackField_SendSo", "count", amount, "item", card.Item.GetItemNameToken(amount)) ?? "";
        PreSendAmount.Value = int.MaxValue;
        stockLabel.Text = VLoc.T2("Dialogs", "BackField_InStock", "count", Left(card.Item), "most", Manager.GetLimit(card.Item)) ?? "";
        Paint();
    }

    [Callable]
    public void OnPack()
    {
        if (item is null)
            ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "zaduzorud_SelectItemHint") ?? "", 2f);
        if (item is null || outgoing.Count >= ZaduZorudManager.Places || Left(item) < 1)
            return;
        outgoing.Add(new ZaduZorudPackage { itemId = item.id, amount = PreSendAmount.Value });
        WQEngineNotifications.RaiseSound("sndTap");
        Refresh();
    }

    [Callable]
    public void SendPackages()
    {
        if (outgoing.Count == 0)
            return;
        Manager.SendOutgoingPackages(outgoing);
        WQUIManager.CloseDialog(Owner);
    }

    private int Left(ProtoInventoryItem goods) =>
        InventoryHelper.CountOf(goods.id) - outgoing.Where(package => package.itemId == goods.id).Sum(static package => package.amount);

    private void Refresh()
    {
        var places = Enumerable.Range(0, ZaduZorudManager.Places).Select(outgoing.ElementAtOrDefault);
        SendGrid.Fill<ZaduZorudSendCell, ZaduZorudPackage?>(places, (cell, package) => cell.FinalizePackage(package, Unpack));
        var goods = FarmStorageManager.GetItems(FarmStorageType.All)
            .Select(static entry => ItemManager.Instance?.GetItem(entry.Key))
            .OfType<ProtoInventoryItem>()
            .Where(one => one.canSendToZaduZorud && Left(one) > 0)
            .OrderBy(static one => one.GetItemTitle(), PlayerLanguage.NameOrder)
            .ToList();
        cards.Fill<ZaduZorudCard, ProtoInventoryItem>(goods, (card, one) => card.Setup(this, one, Left(one)));
        emptyHint.Active = goods.Count == 0;
        (selected, item, PreSendAmount.CheckValue) = (null, null, null);
        PreSendAmount.EnableUIButtons(false);
        SendItemLabel.Text = VLoc.T("Dialogs", "zaduzorud_SelectItemHint") ?? "";
        stockLabel.Text = "";
        Paint();
    }

    /// <summary>Takes a parcel off again when it is tapped.</summary>
    private void Unpack(ZaduZorudPackage package, SceneObject place)
    {
        outgoing.Remove(package);
        Refresh();
    }

    private void Paint()
    {
        PreSendButton.Paint(item is not null && outgoing.Count < ZaduZorudManager.Places ? "green" : "grey");
        SendButton.Paint(outgoing.Count > 0 ? "blue" : "grey");
    }
}
