namespace Shopvane;

/// <summary>The silo's level, -1 without one and 0 while it is being built, and how often the player may still sell out of the storages.</summary>
public class SiloManager : LevelledStorage
{
    public const string SILO_PROTO_ID = "Silo_01";

    private const int NotPlaced = -1, UnderConstruction = 0;
    private const int Unlimited = -1;
    private const int SellsBetweenRefills = 5;

    private int _sellsLeft = Unlimited;

    /// <summary>When the allowance began to run down; 0 while it is full.</summary>
    private long _lastRefillTime;

    public SiloManager() => _level = NotPlaced;

    public static SiloManager? Instance { get; private set; }

    protected override FarmStorageType Type => FarmStorageType.Silo;

    /// <summary>How many sales are left, -1 for any number. It can only be lowered; <see cref="Refill"/> fills it up.</summary>
    public int SellsLeft
    {
        get => _sellsLeft;
        set
        {
            if (value >= _sellsLeft)
                return;
            if (_sellsLeft == TotalSellsAllowed)
                _lastRefillTime = WQTime.CurrentUnix();
            _sellsLeft = value;
            WQGameManager.RequestSaveUserBlob();
        }
    }

    public static int TotalSellsAllowed => Throttle is 0 or 1 ? Unlimited : SellsBetweenRefills;

    /// <summary>Seconds until all sales are allowed again.</summary>
    public static long SellRefillInterval => Throttle switch
    {
        2 => 3600,
        3 => 1800,
        4 => 7200,
        5 => 14400,
        _ => 0,
    };

    /// <summary>Seconds until the next refill; -1 when none is pending.</summary>
    public long TimeLeftTillRefill => _lastRefillTime <= 0 ? -1 : SellRefillInterval + _lastRefillTime - WQTime.CurrentUnix();

    private static int Throttle => ExperimentManager.GetExperimentVariant("shopm_silo_sell_throttle");

    public override void Attached()
    {
        if (GetType() == typeof(SiloManager))
            Instance = this;
    }

    public override void Start()
    {
        WQGameNotifications.MarketBuyComplete += OnBuildingPlaced;
        WQGameNotifications.BuildingConstructionComplete += OnBuildingComplete;
    }

    public override void OnDestroy()
    {
        WQGameNotifications.MarketBuyComplete -= OnBuildingPlaced;
        WQGameNotifications.BuildingConstructionComplete -= OnBuildingComplete;
    }

    public override void Update()
    {
        if (_lastRefillTime != 0 && WQTime.CurrentUnix() - _lastRefillTime >= SellRefillInterval)
            Refill();
    }

    public void Refill() => (_sellsLeft, _lastRefillTime) = (TotalSellsAllowed, 0);

    public bool isSiloBuilt() => _level >= FirstLevel;

    public bool isSiloPlaced() => _level >= UnderConstruction;

    /// <summary>The player's level from which on the silo is advertised.</summary>
    public static int SiloTeaseLevel() => QXUtil.GetOrDefault(WQVRuntime.Current, "SiloTeaseLevel", 1);

    public static int SiloUnlockLevel() => WQProtoDatabase.GetDataByTypeAndId<ProtoWorkshop>(SILO_PROTO_ID)?.levelUnlock ?? -1;

    public override void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        base.RestoreFromBlobData(membersAndValues);
        if ((_sellsLeft == Unlimited) != (TotalSellsAllowed == Unlimited))
            Refill();
    }

    protected override void Exchange(SavedFields fields)
    {
        _level = fields.Value("level", _level, NotPlaced);
        _sellsLeft = fields.Value("sellsLeft", _sellsLeft, TotalSellsAllowed);
        _lastRefillTime = fields.WaitEnd("lastRefillTime", _lastRefillTime, 0);
    }

    private void OnBuildingPlaced(string itemId, IProtoMarketItem buyableItem, string category, bool isGranted) => Reach(itemId, UnderConstruction);

    private void OnBuildingComplete(string itemId)
    {
        if (Reach(itemId, FirstLevel))
            Refill();
    }

    /// <summary>Raises the silo to a level, but never lowers it: a second silo, or a friend's, must not take the levels that the player has paid for.</summary>
    private bool Reach(string itemId, int level)
    {
        if (itemId != SILO_PROTO_ID || _level >= level || WQGameManager.VisitMode)
            return false;
        _level = level;
        WQGameManager.RequestSaveUserBlob();
        return true;
    }
}
