namespace Shopvane;

/// <summary>A card in Mr Finch's shop that sells something. Such cards never open by themselves.</summary>
public abstract class SaleCard : DialogMOTD
{
    protected const int Place = 52;

    /// <summary>The time left, on cards that don't stay.</summary>
    public Label? timerLabel;

    public override void Start()
    {
        if (MotdData is { limitedTimeSeconds: > 0, runtimeLimitedTimeExpiration: 0 } card)
        {
            card.runtimeLimitedTimeExpiration = WQTime.CurrentUnix() + card.limitedTimeSeconds;
            WQGameManager.RequestSaveUserBlob();
        }
        Show();
    }

    public override void Update()
    {
        var end = MotdData?.runtimeLimitedTimeExpiration ?? 0;
        timerLabel.Write(IAPManager_New.TimeLeft(end));
        if (end > 0 && end <= WQTime.CurrentUnix())
            MotdMainDialog?.DismissCardNow(this);
    }

    /// <summary>Ends an offer that the player has bought: seasonal offers are made only once.</summary>
    public static void EndOffer(ProtoMotd? card)
    {
        if (card is null)
            return;
        (card.runtimeLimitedTimeExpiration, card.runtimeViewed) = (0, false);
        MotdManager.Instance?.BeginManualCooldown(card);
        foreach (var shown in SceneObject.FindAll<SaleCard>().Where(one => one.MotdData == card))
            shown.MotdMainDialog?.DismissCardNow(shown);
    }

    protected abstract void Show();

    protected void ShowPackages(InAppPurchaseCell[] cells, List<ProtoInAppPurchase> packages)
    {
        for (var i = 0; i < cells.Length; i++)
        {
            cells[i].Owner.Active = i < packages.Count;
            if (packages.ElementAtOrDefault(i) is { } package)
                cells[i].Setup(package, InventoryHelper.HardCurrency, () => Buy(package));
        }

        void Buy(ProtoInAppPurchase package) =>
            PackageSale.Buy(package, PackageSale.GoodsOf(package, InventoryHelper.HardCurrency), Place, card: MotdData);
    }
}
