namespace Shopvane;

/// <summary>Gifts on the way between two levels. Each comes once, and of several that were passed at once only the last.</summary>
public class MidLevelManager : SavedComponent
{
    /// <summary>The experience of the last gift, or just below that of the player where gifts were skipped.</summary>
    private int lastThresh;

    /// <summary>No gift lies below it.</summary>
    private int nextThresh;

    /// <summary>Reached, and shown in the next quiet moment.</summary>
    private ProtoCustomMidLevelDialog? waiting;

    public static MidLevelManager? Instance { get; private set; }

    public static bool MidLevelPopupEnabled() => ExperimentManager.GetExperimentVariant("shopm_midleveldialog") > 1;

    /// <summary>The next gift above an experience.</summary>
    public static ProtoCustomMidLevelDialog? FindNextProtoData(int xp) =>
        WQProtoDatabase.All<ProtoCustomMidLevelDialog>().Where(gift => gift.xpRequirement > xp).MinBy(gift => gift.xpRequirement);

    /// <summary>What the gift will hold, without taking it.</summary>
    public static Dictionary<string, int> PeekRewards(ProtoCustomMidLevelDialog? gift)
    {
        if (gift is null || LootTableManager.Instance is not { } loot)
            return [];
        int tuning = WQProtoDatabase.GetSetting("MidLevelEncouragementTuning");
        var table = tuning switch
        {
            3 => gift.lootTableId3,
            2 => gift.lootTableId2,
            _ => gift.lootTableId,
        };
        return loot.PeekDoobers(table ?? "", null, 1);
    }

    public override void Attached() => Instance = this;

    public override void Start()
    {
        WQEngineNotifications.GameDidLoad += OnGameDidLoad;
        WQEngineNotifications.ResourceChanged += OnResourceChanged;
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.GameDidLoad -= OnGameDidLoad;
        WQEngineNotifications.ResourceChanged -= OnResourceChanged;
    }

    /// <summary>The last gift between two amounts of experience.</summary>
    public ProtoCustomMidLevelDialog? FindProtoDataForXpRange(int xpMin, int xpMax)
    {
        nextThresh = FindNextProtoData(xpMax)?.xpRequirement ?? int.MaxValue;
        return WQProtoDatabase.All<ProtoCustomMidLevelDialog>().Where(gift => gift.xpRequirement > xpMin && gift.xpRequirement <= xpMax).MaxBy(gift => gift.xpRequirement);
    }

    /// <summary>Offers a gift that the player has reached, as soon as no dialog is open.</summary>
    /// <param name="currentLevel">Before the experience came; 0 for the one that the player has.</param>
    public void TryShowDialog(int currentLevel)
    {
        if (WQGameManager.VisitMode || !MidLevelPopupEnabled() || InventoryHelper.Currency is not { } currency)
            return;
        var level = currentLevel > 0 ? currentLevel : currency.GetCount("level");
        StartRoutine(Offer(level));
    }

    /// <summary>A friend's way is none of the player's.</summary>
    public override void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        if (!WQGameManager.VisitMode)
            base.RestoreFromBlobData(membersAndValues);
    }

    protected override void Exchange(SavedFields fields) => lastThresh = fields.Value("lastThresh", lastThresh);

    private void OnGameDidLoad() => TryShowDialog(0);

    private void OnResourceChanged(string inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        if (inventoryName == "currency" && itemName == "xp" && delta > 0 && amount >= nextThresh)
            TryShowDialog(WQProtoDatabase.GetProtoLevelForXp(amount - delta)?.level ?? 0);
    }

    /// <summary>Nothing comes before new land while its mist lifts.</summary>
    private IEnumerator Offer(int level)
    {
        while (HighlightAvailableExpansions.AreVisitsBlocked())
            yield return null;
        DialogManager.Instance?.Add(() => Check(level), static () => !FTUEManager.IsFTUEActive());
    }

    private void Check(int currentLevel)
    {
        if (InventoryHelper.Currency is not { } currency)
            return;
        var xp = currency.GetCount("xp");
        // A new level has gifts of its own. It is counted only after this experience was told to everybody.
        if (WQProtoDatabase.GetProtoLevelForXp(xp)?.level != currentLevel)
        {
            Skip(xp);
            nextThresh = 0;
            return;
        }
        if (lastThresh < 1)
            Skip(xp);
        if (FindProtoDataForXpRange(lastThresh, xp) is not { } gift || gift == waiting)
            return;
        waiting = gift;
        StartRoutine(ShowWhenRested(gift));
    }

    /// <summary>Neither into a sweep over the fields, nor right behind another window.</summary>
    private IEnumerator ShowWhenRested(ProtoCustomMidLevelDialog gift)
    {
        while (!Attention.IsQuiet)
            yield return null;
        // The next one may have been reached meanwhile.
        if (gift != waiting)
            yield break;
        waiting = null;
        WQUIManager.Instance?.OpenCustomDialog<MidLevelDialog>()?.Setup(gift, () =>
        {
            lastThresh = gift.xpRequirement;
            WQGameManager.RequestSaveUserBlob();
        });
    }

    /// <summary>Never 0, which means that nothing was looked at yet: the first gift of a new player would be skipped too.</summary>
    private void Skip(int xp) => lastThresh = Math.Max(1, xp - 1);
}
