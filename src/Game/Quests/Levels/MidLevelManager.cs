namespace Shopvane;

/// <summary>
/// Gifts on the way between two levels. Each comes once, and of several that are
/// passed at once only the last. They wait in the book until the player takes them.
/// </summary>
public class MidLevelManager : SavedComponent
{
    /// <summary>The experience that the last gift needed, or just below the player's own where gifts were skipped.</summary>
    private int lastThresh;

    /// <summary>The experience that the next gift needs. Below it there is nothing to look for.</summary>
    private int nextThresh;

    /// <summary>The ids of the gifts that were reached but not taken yet.</summary>
    private List<string> waiting = [];

    public static MidLevelManager? Instance { get; private set; }

    public static bool IsGiftWaiting => Instance!.Waiting.Any();

    private IEnumerable<ProtoCustomMidLevelDialog> Waiting =>
        waiting.Select(WQProtoDatabase.GetDataByTypeAndId<ProtoCustomMidLevelDialog>).OfType<ProtoCustomMidLevelDialog>();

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

    public static IEnumerable<Deed> Deeds() => Instance!.Waiting.Select(static gift =>
        new Deed(gift.id!, "gift-pack-1", VLoc.T("Dialogs", "MidLevel_SubTitle") ?? "", 1, 1)
        {
            Rewards = [.. PeekRewards(gift).Select(static reward => (reward.Key, reward.Value))],
            Collect = _ =>
            {
                if (Instance!.Take(gift))
                    Prizes.Give(PeekRewards(gift), "MidLevel", Vector3.Zero);
            },
        });

    /// <summary>Opens the next gift, which the player gets when the dialog closes.</summary>
    public static void Open()
    {
        if (Instance!.Waiting.FirstOrDefault() is { } gift)
            WQUIManager.Instance?.OpenCustomDialog<MidLevelDialog>()?.Setup(gift, () => Instance.Take(gift));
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

    /// <summary>The last gift between two amounts of experience. Also notes what the next one needs.</summary>
    public ProtoCustomMidLevelDialog? FindProtoDataForXpRange(int xpMin, int xpMax)
    {
        nextThresh = FindNextProtoData(xpMax)?.xpRequirement ?? int.MaxValue;
        return WQProtoDatabase.All<ProtoCustomMidLevelDialog>()
            .Where(gift => gift.xpRequirement > xpMin && gift.xpRequirement <= xpMax)
            .MaxBy(gift => gift.xpRequirement);
    }

    protected override void Exchange(SavedFields fields)
    {
        lastThresh = fields.Value("lastThresh", lastThresh);
        waiting = fields.Texts("waiting", waiting);
    }

    /// <summary>Puts a gift that the player has reached into the book.</summary>
    /// <param name="levelBefore">The player's level before the experience came.</param>
    private void Look(int levelBefore)
    {
        if (WQGameManager.VisitMode || !MidLevelPopupEnabled() || InventoryHelper.Currency is not { } currency)
            return;
        var xp = currency.GetCount("xp");
        // A new level has gifts of its own. The player's level isn't updated yet, so it is worked out from the experience.
        if (WQProtoDatabase.GetProtoLevelForXp(xp)?.level != levelBefore)
        {
            Skip(xp);
            nextThresh = 0;
            return;
        }
        if (lastThresh < 1)
            Skip(xp);
        if (FindProtoDataForXpRange(lastThresh, xp) is not { } gift)
            return;
        lastThresh = gift.xpRequirement;
        waiting.Add(gift.id!);
        WQGameManager.RequestSaveUserBlob();
    }

    /// <returns>False for a gift that was taken already.</returns>
    private bool Take(ProtoCustomMidLevelDialog gift)
    {
        WQGameManager.RequestSaveUserBlob();
        return waiting.Remove(gift.id!);
    }

    private void OnGameDidLoad() => Look(InventoryHelper.CountOf("level"));

    private void OnResourceChanged(string inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        if (inventoryName == "currency" && itemName == "xp" && delta > 0 && amount >= nextThresh)
            Look(WQProtoDatabase.GetProtoLevelForXp(amount - delta)?.level ?? 0);
    }

    /// <summary>
    /// Leaves out the gifts up to this experience. The result is never 0, which means
    /// that nothing was checked yet, and would also skip a new player's first gift.
    /// </summary>
    private void Skip(int xp) => lastThresh = Math.Max(1, xp - 1);
}
