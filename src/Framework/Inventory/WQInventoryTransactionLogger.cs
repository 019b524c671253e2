/*
 * Records what inventories gain and lose, for looking up later. The silent add and remove of
 * WQInventory call the static Log, which writes to the instance that ran Awake last and does
 * nothing before there is one. The lines go into the save blob oldest first and come back in the
 * map's order, whatever their keys.
 */
namespace Shopvane;

/// <summary>Keeps the latest additions and removals as lines of text, to find out where something went.</summary>
public sealed class WQInventoryTransactionLogger : Component, IUserBlobCallbacks2
{
    private const int StandardSize = 50;

    private readonly List<string?> _logs = [];

    [Authored] private int logSize = StandardSize;

    public static WQInventoryTransactionLogger? Instance { get; private set; }

    public static void Log(string id, InventoryTransactionType transactionType, string itemName, int amount)
    {
        if (Instance is not { } logger)
            return;
        var what = transactionType switch
        {
            InventoryTransactionType.ADD => "ADDED to",
            InventoryTransactionType.DEDUCT => "DEDUCTED from",
            _ => "unknown",
        };
        logger._logs.Add($"{amount} {itemName} {what} inventory named {id} on {WQTime.CurrentUnix()}");
        // Drops the oldest lines first. A restored list may be longer than the limit until the
        // next call trims it.
        if (logger._logs.Count > logger.logSize)
            logger._logs.RemoveRange(0, logger._logs.Count - logger.logSize);
    }

    public override void Awake()
    {
        Instance = this;
        // With -1, a single line would make RemoveRange ask for two and throw. Zero is allowed and
        // keeps nothing.
        if (logSize < 0)
            logSize = StandardSize;
    }

    public BlobSaveDictionary GetBlobDataToSave()
    {
        var saved = new BlobSaveDictionary();
        for (var i = 0; i < _logs.Count; i++)
            saved.Add($"log_{i:0000}", _logs[i]);
        return saved;
    }

    public void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        _logs.Clear();
        foreach (var line in membersAndValues.Values)
            _logs.Add(line as string);
    }
}
