namespace Shopvane;

/// <summary>The bubble over the mill, and ending its wait at once.</summary>
public partial class MillStage
{
    private const string NoPicture = "icn-time-000";

    /// <summary>Whether speed seeds help here.</summary>
    public bool useSpeedSeed = true;

    public bool hideGuitarPick = true;

    private FastFinish? fastFinishComponent;

    private string Picture => WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(Mill?.lootItem ?? "")?.icon ?? NoPicture;

    /// <summary>Harvests what is ready, and offers to end the wait of what grows.</summary>
    public void ShowPayToRushDialog()
    {
        if (WQGameManager.VisitMode)
        {
            Steal();
            return;
        }
        if (Interact || fastFinishComponent.Alive() is not { } waiting)
            return;
        if (Tap)
        {
            Complete();
            return;
        }
        RaiseObjectWaitViewFastFinish(ProtoId, remainTime());
        waiting.OnFastFinish = OnPayToRush;
        var tokens = HarvestTokens(Mill);
        tokens["name"] = Helpers.FirstOrDefault()?.name ?? "";
        waiting.hasFriendsSeed = useSpeedSeed && HasFriendsHelp;
        var (text, window) = waiting.hasFriendsSeed ? ("FastFinish_FriendsSeed", "farm/finish/friends-seed")
            : useSpeedSeed ? ("FastFinish_SpeedSeed", "farm/finish/speed-seed")
            : ("FastFinish_SpeedSeedTitle", "farm/finish/gems");
        waiting.Setup(text, InventoryHelper.HardCurrency, 0, tokens);
        waiting.ShowFastFinishPrompt(window);
    }

    /// <param name="remainingSeconds">Not needed.</param>
    /// <param name="totalSeconds">Not needed.</param>
    /// <param name="finishCost">The price in gems; 0 for a speed seed.</param>
    public void OnPayToRush(int remainingSeconds, int totalSeconds, int finishCost)
    {
        var (currency, amount) = finishCost != 0 ? (InventoryHelper.HardCurrency, finishCost) : ("speedseed", 1);
        RaiseObjectWaitFastFinish(currency, amount, ProtoId, (int)(GetWaitTime() + _startTime - WQTime.CurrentUnix()));
        FinishStage();
    }

    /// <summary>The amount and the name of what the next harvest gives, for texts.</summary>
    public static OrderedMap HarvestTokens(IProtoHarvestable? harvest)
    {
        if (harvest is not { lootItem: { } item, lootTableId: { } table } || WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(item) is not { } record)
            return [];
        var count = LootTableManager.Instance?.PeekDoobers(table, null, 1).GetValueOrDefault(item) ?? 0;
        return new OrderedMap { ["count"] = $"{count}", ["itemName"] = record.GetItemNameToken(count < 1 ? VLoc.NO_COUNT : count) };
    }

    private void SetUpWaiting()
    {
        fastFinishComponent = FastFinish.Over(Owner, Picture, ShowPayToRushDialog);
        fastFinishComponent.SetUniqueID(uniqueId, ProtoId);
        fastFinishComponent.IsIdle = (out bool isIdle) => isIdle = Interact;
        fastFinishComponent.GetTime = (out int duration, out long endTime) => (duration, endTime) = (GetWaitTime(), _startTime + GetWaitTime());
        RefreshWaiting();
    }

    private void RefreshWaiting()
    {
        // While something grows, its looks tell enough.
        if (fastFinishComponent != null)
            fastFinishComponent.HideGuitarPick = hideGuitarPick || Wait;
    }
}
