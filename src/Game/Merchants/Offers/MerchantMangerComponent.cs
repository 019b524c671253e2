namespace Shopvane;

/// <summary>What a merchant asks for at the moment, and what takes the place of an offer that was sold or sent away.</summary>
public partial class MerchantMangerComponent : Component, IUserBlobCallbacks2
{
    public delegate void OffersChangedHandler();

    /// <summary>How many goods lie beside the merchant at most. With the next one he stows them away.</summary>
    private const int MostTaken = 8;

    /// <summary>The source of goods that grow on every farm.</summary>
    public const string BASIC = "basic";

    public string merchantId = "";

    [Authored] protected List<SourceConfig> _sourceLimits = [];

    protected ProtoMerchant? _merchantData;

    /// <summary>The offers, in the order in which the player sees them.</summary>
    protected readonly List<ProtoMerchantOffer> _merchantOffers = [];

    private readonly List<string> taken = [];

    /// <summary>Raised when the offers of any merchant have changed.</summary>
    public static event OffersChangedHandler? OnOffersChanged;

    protected static ItemManager? Items => ItemManager.Instance;

    /// <summary>The ids of the goods that the merchant was handed lately, and hasn't stowed away yet.</summary>
    public IReadOnlyList<string> Taken => taken;

    public override void Start()
    {
        _merchantData = WQProtoDatabase.GetDataByTypeAndId<ProtoMerchant>(merchantId);
        Init();
    }

    public List<ProtoMerchantOffer> GetOffers() => _merchantOffers;

    /// <summary>The offers, after empty places were filled and goods that no longer exist were replaced.</summary>
    public List<ProtoMerchantOffer> GetRefreshedOffers()
    {
        RefreshOffers();
        var hasChanged = false;
        for (var i = 0; i < _merchantOffers.Count; i++)
            if (Items?.GetItem(_merchantOffers[i].itemId) is null && GetNewOffer(i, isDismiss: false) is { } offer)
            {
                Put(offer, i);
                hasChanged = true;
            }
        if (hasChanged)
            WQGameManager.RequestSaveUserBlob();
        return _merchantOffers;
    }

    public int GetWaitSeconds() => GetMerchant("")?.offerWaitSeconds ?? 0;

    /// <param name="mId">Not used here: each merchant only knows its own record.</param>
    public virtual ProtoMerchant? GetMerchant(string mId) => _merchantData ??= WQProtoDatabase.GetDataByTypeAndId<ProtoMerchant>(merchantId);

    public void Take(ProtoMerchantOffer sold)
    {
        foreach (var line in sold.items ?? [])
        {
            if (taken.Count == MostTaken)
                taken.Clear();
            taken.Add(line.itemId);
        }
    }

    /// <summary>Clears what the merchant was handed, as it is on its way.</summary>
    public void StowAway() => taken.Clear();

    /// <summary>Replaces an offer that was sold.</summary>
    public ProtoMerchantOffer NewOffer(int index)
    {
        var offer = GetNewOffer(index, isDismiss: false)!;
        Put(offer, index);
        UpdateOfferData();
        return offer;
    }

    /// <summary>Replaces an offer that the player sent away. The new one has to wait.</summary>
    public virtual ProtoMerchantOffer DismissOffer(int index)
    {
        var offer = GetNewOffer(index, isDismiss: true)!;
        (offer.state, offer.dismissTime) = ("wait", WQTime.CurrentUnix());
        Put(offer, index);
        UpdateOfferData();
        return offer;
    }

    public static void UpdateOfferData()
    {
        WQGameManager.RequestSaveUserBlob();
        OnOffersChanged?.Invoke();
    }

    public virtual void RefreshOffers() { }

    protected virtual void Init() { }

    protected virtual void SortOffers() { }

    /// <summary>How many goods the player still lacks for all present offers together.</summary>
    protected int IncompleteOfferCount()
    {
        if (InventoryHelper.Currency is not { } purse)
            return 0;
        return _merchantOffers.SelectMany(static offer => offer.items ?? []).Sum(line => Math.Max(0, line.amount - purse.GetCount(line.itemId)));
    }

    protected bool IsItemInOffers(string itemName) =>
        _merchantOffers.Exists(offer => offer.items?.Any(line => line.itemId == itemName) == true);

    protected void Put(ProtoMerchantOffer offer, int index)
    {
        offer.index = index;
        _merchantOffers[index] = offer;
    }
}
