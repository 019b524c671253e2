namespace Shopvane;

/// <summary>Trade over the sea: the cargo of the player's boat, and the harbours that it calls at.</summary>
public sealed class SeafarerManager : TradeMarket
{
    public static SeafarerManager? Instance { get; private set; }

    protected override string Logic => "Sea";

    public override void Attached() => Instance = this;

    /// <summary>Opens the boat's hold, or tells from which level on there is any trade.</summary>
    public static void PopSellDialog()
    {
        if (WQLevelManager.CurLevel < SeafarerManager_New.UnlockLevel)
            SeafarerManager_New.TellLocked();
        else
            WQUIManager.Instance?.OpenCustomDialog<TradeSellDialog>()?.Setup();
    }
}
