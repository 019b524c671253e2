namespace Shopvane;

/// <summary>Sowing: a tap brings out the right tool, and the seed or the food is paid when the tool touches the mill.</summary>
public partial class MillStage
{
    /// <summary>Seconds after sowing in which clicks are ignored, so that one click too many doesn't ask about finishing for gems.</summary>
    private const long FreshSeconds = 2L;

    /// <summary>Whether the mill lights up when a tap brings out its tool.</summary>
    public bool highlightOnTap;

    /// <summary>Whether coins fall when the mill is sown, and a harvest may uncover a treasure chest.</summary>
    public bool needFallCoins;

    /// <summary>Whether a tap harvests at once, without a tool.</summary>
    public bool fashCollect;

    private KeyValuePair<string, int>[] Cost => Mill is { costType: { } item } mill ? [KeyValuePair.Create(item, mill.costAmount)] : [];

    private bool IsFresh => Wait && WQTime.CurrentUnix() - _startTime < FreshSeconds;

    public override bool OnTouch(WQGestureEvent gesture) => gesture is WQTapEvent && (IsFresh || OnTap());

    public override bool OnTap()
    {
        if (WQGameManager.VisitMode)
            return Steal();
        if (Mill is not { } mill)
            return false;
        if (!IsLevelUnlock())
        {
            ToasterHelper.ShowInfoToaster(VLoc.T2("Dialogs", "Mill_Locked", "level", mill.levelUnlock) ?? "", 1.5f, customIcon: "level-star");
            return false;
        }
        if (Wait)
        {
            ShowPayToRushDialog();
            return true;
        }
        if (Tap && fashCollect)
        {
            Complete();
            return true;
        }
        var operation = Interact ? Opertion_Type.SOW : Opertion_Type.SICKLE;
        ToolInteractController.Instance?.EnterInteractionMode(mill.costType ?? "", mill.costAmount, Owner, highlightOnTap, operation);
        ObjectToolTapped(mill);
        return true;
    }

    /// <summary>Whether a tool has something to do here.</summary>
    public bool Takes(string tool, Opertion_Type operation) => IsLevelUnlock() && operation switch
    {
        Opertion_Type.SOW => Interact && Mill?.costType == tool,
        Opertion_Type.SICKLE => Tap,
        _ => false,
    };

    /// <summary>Sows the mill, if it is idle and this is its tool.</summary>
    public bool OnInteract(string tool)
    {
        if (Mill is not { } mill)
            return false;
        if (!Interact || tool != mill.costType || !IsLevelUnlock())
            return true;
        if (InventoryHelper.Currency is not { } purse || !CheckPayment(purse, Cost) || !InventoryHelper.DeductRequirements(Cost, purse, "MillInteract"))
            return false;
        StartMill();
        if (needFallCoins)
            WQUIManager.Instance?.FallCoin(tool, mill.costAmount, LootPlace);
        return true;
    }

    /// <summary>Tells the player what is missing, if anything is.</summary>
    public void CheckPayment()
    {
        if (InventoryHelper.Currency is { } purse)
            CheckPayment(purse, Cost);
    }

    public bool CheckPayment(WQInventory currency, IReadOnlyCollection<KeyValuePair<string, int>> requiredItems) =>
        MissingItems.Check(currency, requiredItems, Mill?.allowKeyBuyout != true ? null : price =>
            MissingItems.Buy(currency, requiredItems, price, "MillInteract", "mills", () => this != null && Interact, StartMill));

    /// <summary>Lets the mill begin to grow. The caller has taken the payment.</summary>
    public void StartMill()
    {
        if (Mill is not { } mill)
            return;
        ObjectToolCompleteTapped(mill);
        InventoryHelper.AddProgress(1);
        _startTime = seedTime = WQTime.CurrentUnix();
        // From here on the wait is measured in real time.
        _unixTimeOffset = _startTime - (long)Clock.RealTime;
        RaiseObjectWaitStarted(this, ProtoId);
        WQGameNotifications.RaiseEntityTend(ProtoId);
        RefreshWaiting();
    }
}
