namespace Shopvane;

/// <summary>What the player has paid with real money, for the rules of the design data and to choose further offers.</summary>
public sealed class PlayerPurchaseTracker : SavedComponent
{
    private const float TIER_ONE_CUTOFF = 20f, TIER_TWO_CUTOFF = 10f;
    private const long FOURTEEN_DAYS_TO_SEC = 14 * WQTime.DAY, THIRTY_DAYS_TO_SEC = 30 * WQTime.DAY, SIXTY_DAYS_TO_SEC = 60 * WQTime.DAY;

    private readonly Dictionary<PurchaseCategory, string> _lastTransactionItemCodeByCategory = [];

    public static PlayerPurchaseTracker? Instance { get; private set; }

    /// <summary>The sum in the store's currency.</summary>
    [Runtime] public float TotalSpent { get; private set; }

    [Runtime] public int TotalTransactions { get; private set; }

    /// <summary>In Unix seconds; 0 if the player never paid.</summary>
    [Runtime] public long LastTransactionTimestamp { get; private set; }

    public float AverageSpent => TotalTransactions == 0 ? 0f : TotalSpent / TotalTransactions;

    public override void Attached() => Instance = this;

    /// <param name="itemCode">Names what was bought, such as "key_02".</param>
    public void UpdatePurchaseData(string itemCode, float spent)
    {
        if (CategoryOf(itemCode) is { } category)
            _lastTransactionItemCodeByCategory[category] = itemCode;
        TotalSpent += MathF.Max(0f, spent);
        TotalTransactions++;
        LastTransactionTimestamp = WQTime.CurrentUnix();
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Empty if nothing of this kind was bought.</summary>
    public string getLastTransactionItemCode(PurchaseCategory category) => _lastTransactionItemCodeByCategory.GetValueOrDefault(category, "");

    public bool HasPaidWithin(long days) => WQTime.CurrentUnix() < LastTransactionTimestamp + days * WQTime.DAY;

    /// <summary>Sorts players by how long ago they last paid.</summary>
    public PlayerPurchaseCategory getPlayerPayCategory(bool useSimpleCategorization) => (WQTime.CurrentUnix() - LastTransactionTimestamp) switch
    {
        <= FOURTEEN_DAYS_TO_SEC => PlayerPurchaseCategory.ACTIVE_PAYER,
        <= THIRTY_DAYS_TO_SEC => PlayerPurchaseCategory.MONTHLY_ACTIVE_PAYER,
        <= SIXTY_DAYS_TO_SEC when !useSimpleCategorization => PlayerPurchaseCategory.LAPSED_MONTHLY_ACTIVE_PAYER,
        _ => PlayerPurchaseCategory.NON_ACTIVE_PAYER,
    };

    /// <summary>Sorts players by how much they pay at a time.</summary>
    public PlayerPurchaseTier getPlayerPayTier(bool useSimpleCategorization) => AverageSpent switch
    {
        >= TIER_ONE_CUTOFF => PlayerPurchaseTier.PAYER_TIER_ONE,
        >= TIER_TWO_CUTOFF when !useSimpleCategorization => PlayerPurchaseTier.PAYER_TIER_TWO,
        _ => PlayerPurchaseTier.PAYER_TIER_THREE,
    };

    /// <summary>The first offer of a kind that is meant for this player.</summary>
    /// <param name="type">Where the offer is shown.</param>
    /// <param name="defaultPackage">The offer for players for whom no other is meant.</param>
    public ProtoTargetedIAP? getTargetedIAPPackage(TargetedIAPType type, string defaultPackage)
    {
        var isSimple = type is TargetedIAPType.InAppPurchaseCoins or TargetedIAPType.InAppPurchaseCrowns or TargetedIAPType.InAppPurchasePearls;
        var (category, tier) = (getPlayerPayCategory(isSimple), getPlayerPayTier(isSimple));
        return WQProtoDatabase.All<ProtoTargetedIAP>().FirstOrDefault(offer => offer.IAPType == type
                && offer.requirements.EvaluateOrDefault(true)
                && (offer.category == category || offer.category == PlayerPurchaseCategory.ANY)
                && (offer.tier == tier || offer.tier == PlayerPurchaseTier.PAYER_TIER_ANY))
            ?? WQProtoDatabase.GetDataByTypeAndId<ProtoTargetedIAP>(defaultPackage);
    }

    protected override void Exchange(SavedFields fields)
    {
        TotalSpent = fields.Value("totalSpent", TotalSpent);
        TotalTransactions = fields.Value("totalTransactions", TotalTransactions);
        LastTransactionTimestamp = fields.Value("lastTransactionTimestamp", LastTransactionTimestamp);
        foreach (var category in Enum.GetValues<PurchaseCategory>())
            _lastTransactionItemCodeByCategory[category] = fields.Value("lastTransactionItemCode_" + category, getLastTransactionItemCode(category));
    }

    private static PurchaseCategory? CategoryOf(string itemCode)
    {
        if (Names(GameProtoDatabase.GetSoftCostCurrencyName()))
            return PurchaseCategory.SoftCurrency;
        if (Names(InventoryHelper.HardCurrency))
            return PurchaseCategory.HardCurrency;
        if (Names(GameProtoDatabase.GetSpecialCostCurrencyName()))
            return PurchaseCategory.SpecialCurrency;
        return Names("starterpack") || Names("lapserpack") ? PurchaseCategory.Package : null;

        bool Names(string? part) => part is { Length: > 0 } && itemCode.Contains(part, StringComparison.Ordinal);
    }
}
