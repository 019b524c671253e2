namespace Shopvane;

/// <summary>A merchant's place in the world: a tap opens the offers. It also ends the waits for new ones.</summary>
public class MerchantBehavior : WQTouchBehavior
{
    private const string OrderBoard = "Order_Board_01";

    private static readonly PerRun<HashSet<MerchantBehavior>> _merchantInstances = new(() => []);

    private static MerchantBehavior? m_instance;

    public WQDialog? merchantDialog;

    /// <summary>
    /// The key prefix of the texts that tell who the merchant is while the player's level is too low, such as "Sophia_Title" in the package "Dialogs".
    /// </summary>
    public string lockedText = "Sophia";

    /// <summary>The portrait beside these texts; empty for Sophia's.</summary>
    public string lockedPicture = "";

    /// <summary>Whether the merchant says who he is when the player comes for the first time.</summary>
    public bool introducesHimself;

    private string _merchantId = "";
    private MerchantMangerComponent? _merchantManager;
    private ProtoMerchant? _data;
    private MerchantUpdateVisual? _visual;

    /// <summary>Any merchant of the farm, where it doesn't matter which.</summary>
    public static MerchantBehavior? Instance => m_instance != null ? m_instance : m_instance = _merchantInstances.Value.FirstOrDefault();

    /// <summary>What the player still lacks for the nearest offer, or when the next offer comes. Null when one can be taken.</summary>
    public Delay? Delay
    {
        get
        {
            if (_merchantManager == null || _data is null || _merchantManager.GetOffers() is not { Count: > 0 } offers)
                return null;
            if (!offers.TrueForAll(static offer => offer.state == "wait"))
                return offers.Missing();
            var wait = WaitSeconds(_data.offerWaitSeconds, Owner.Name == OrderBoard);
            return Delay.For("Orders", offers.Min(static offer => offer.dismissTime) + wait - WQTime.CurrentUnix());
        }
    }

    public static MerchantBehavior? GetInstanceById(string id) => GetInstanceByIdHashSet([id]);

    /// <summary>The first merchant with one of the ids. "PikesBarge_01,2" also answers to "PikesBarge_01".</summary>
    public static MerchantBehavior? GetInstanceByIdHashSet(HashSet<string> ids) =>
        _merchantInstances.Value.FirstOrDefault(merchant => ids.Contains(merchant._merchantId) || ids.Contains(merchant._merchantId.Split(',')[0]));

    /// <summary>How long the player waits for the next offer after one was sent away.</summary>
    public static int WaitSeconds(int seconds, bool isOrderBoard) => isOrderBoard ? (int)(seconds * (1f - JueseDataManager.orderBoardReduce)) : seconds;

    public override void Start()
    {
        if (Get<WQDataScript>() is { } record)
            Setup(record.ProtoInstanceName);
    }

    public override void OnDestroy() => _merchantInstances.Value.Remove(this);

    public string GetId() => _merchantId;

    public virtual void Setup(string id)
    {
        _merchantId = id;
        _merchantInstances.Value.Add(this);
        _merchantManager = Get<MerchantMangerComponent>();
        _data = _merchantManager.Alive()?.GetMerchant("");
        _visual = Get<MerchantUpdateVisual>();
    }

    public override void Update()
    {
        if (_merchantManager == null || _data is null)
            return;
        var wait = WaitSeconds(_data.offerWaitSeconds, Owner.Name == OrderBoard);
        var isUnveiled = false;
        foreach (var offer in _merchantManager.GetOffers())
            if (offer.shouldUnveil(wait))
            {
                offer.state = "unveiling";
                isUnveiled = true;
            }
        if (isUnveiled && _visual != null)
            _visual.CheckAndUpdateVisual();
    }

    public override bool OnTap()
    {
        if (WQLevelManager.CurLevel < (_data?.levelUnlock ?? 0))
            ShowLocked();
        else
            Greet();
        return true;
    }

    /// <summary>A flag that is set once the player has met a merchant.</summary>
    public static string MetFlag(string merchantId) => merchantId + "_Met";

    public void PopMerchantDialog()
    {
        if (DialogManager.Instance?.OpenDialog(merchantDialog)?.Get<MerchantDialog>() is not { } dialog || _merchantManager == null)
            return;
        dialog.Setup(_merchantManager);
        if (_visual != null)
            dialog.OfferChanged += _visual.CheckAndUpdateVisual;
    }

    /// <summary>Whether the player has everything that the first offer asks for.</summary>
    public bool haveCompleteMerchant() =>
        _merchantManager.Alive()?.GetRefreshedOffers() is [var first, ..]
        && (first.items ?? []).All(static line => InventoryHelper.CountOf(line.itemId) >= line.amount);

    /// <summary>Opens the offers. A merchant whom the player doesn't know yet introduces himself first.</summary>
    protected void Greet()
    {
        if (!introducesHimself || InventoryHelper.GetFlag(MetFlag(_merchantId)) > 0 || !PopFirstTimeDialog(MetFlag(_merchantId)))
            PopMerchantDialog();
    }

    private bool PopFirstTimeDialog(string flagName)
    {
        if (_data is not { } he || PickWindowManager.Instance is not { } windows
            || !windows.CreateFirstTimePickWindow(Owner, he.GetItemTitle(), he.GetItemDescription() ?? "", flagName, PopMerchantDialog, he.icon))
            return false;
        // A player who taps the introduction away has met him, too, and finds the offers at the next tap.
        InventoryHelper.SetFlag(flagName, 1);
        return true;
    }

    private void ShowLocked()
    {
        var panel = GenericLockedPanel.SpawnGenericLockedDialog(
            _data!.levelUnlock,
            lockedText + "_Title",
            lockedText + "_Locked_UnlockLevel",
            lockedText + "_Locked_Message",
            lockedPicture.Length > 0 ? GenericLockedPanel.IconType.Length : GenericLockedPanel.IconType.Sophia);
        if (lockedPicture.Length > 0)
            panel.Alive()?.Get<GenericLockedPanel>()?.Icon.SetSpriteToFit(lockedPicture);
    }
}
