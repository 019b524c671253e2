namespace Shopvane;

/// <summary>What the merchants of the farm have in common: their records, the offers of those who keep none themselves, and what they bought lately.</summary>
public partial class MerchantManager : Component, IUserBlobCallbacks2
{
    /// <summary>The offers of each merchant, in the order in which the player sees them.</summary>
    private readonly Dictionary<string, List<ProtoMerchantOffer>> _merchantOffers = [];

    private Dictionary<string, ProtoMerchant>? _merchantData;

    public static MerchantManager? Instance { get; private set; }

    public Dictionary<string, List<ProtoMerchantOffer>> MerchantOffers => _merchantOffers;

    /// <summary>All merchants' records. They are read on first use, as the saved game is restored by them.</summary>
    private Dictionary<string, ProtoMerchant> Merchants => _merchantData ??= WQProtoDatabase.GetDataByType<ProtoMerchant>() ?? [];

    public override void Attached()
    {
        if (GetType() == typeof(MerchantManager))
            Instance = this;
    }

    public override void OnDestroy() => _merchantData = null;

    /// <summary>A merchant's record; null if there is no such merchant.</summary>
    public ProtoMerchant? GetMerchant(string merchantId) => Merchants.GetValueOrDefault(merchantId);

    public int GetWaitSeconds(string merchantId) => GetMerchant(merchantId)?.offerWaitSeconds ?? 0;

    public bool IsOffersGenerated(string merchantId) => _merchantOffers.ContainsKey(merchantId);

    public int GetOfferCount(string merchantId, string id) =>
        _merchantOffers.GetValueOrDefault(merchantId)?.Count(offer => offer.id == id) ?? 0;

    public void UpdateOfferData(string merchantId, int oldOfferIndex, ProtoMerchantOffer offer)
    {
        if (_merchantOffers.TryGetValue(merchantId, out var offers))
            offers[oldOfferIndex] = offer;
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Whether a merchant is open. One without a condition always is, and so is an unknown one.</summary>
    public static object IsMerchantOpen(string merchantId) =>
        (WQProtoDatabase.GetDataByTypeAndId<ProtoMerchant>(merchantId)?.openExpression).EvaluateOrDefault(true);
}
