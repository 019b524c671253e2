namespace Shopvane;

/// <summary>Events of all mills, for quests, sounds and statistics.</summary>
public partial class MillStage
{
    public delegate void CollectHandler(string itemId, Dictionary<string, int>? lootItems);

    public delegate void ObjectCollectedHandler(MillStage stage, string itemId);

    public delegate void ObjectToolCompleteTappedHandler(IProtoToolInteractStage interactData);

    public delegate void ObjectToolTappedHandler(IProtoToolInteractStage interactData);

    public delegate void ObjectWaitCompleteHandler(IProtoHarvestable? harvestableComponent);

    public delegate void ObjectWaitStartedHandler(MillStage stage, string itemId);

    public delegate void ObjectWaitViewFastFinishHandler(string itemId, int remainingSeconds);

    public delegate void ObjectWaitFastFinishHandler(string currency, int amount, string itemId, int remainingSeconds);

    /// <summary>Raised when a mill was harvested. The loot is null for a mill that gives none by itself.</summary>
    public static event CollectHandler? Collect;

    public static event ObjectCollectedHandler? ObjectCollected;

    /// <summary>Raised when a mill was sown and paid for.</summary>
    public static event ObjectToolCompleteTappedHandler? ObjectToolCompleteTap;

    /// <summary>Raised when a tap brought out the tool for a mill.</summary>
    public static event ObjectToolTappedHandler? ObjectToolTap;

    public static event ObjectWaitCompleteHandler? ObjectWaitComplete;

    public static event ObjectWaitStartedHandler? ObjectWaitStarted;

    /// <summary>Raised when the player looks at what finishing at once would cost.</summary>
    public static event ObjectWaitViewFastFinishHandler? ObjectWaitViewFastFinish;

    public static event ObjectWaitFastFinishHandler? OnObjectWaitFastFinish;

    public static void RaiseCollect(string itemId, Dictionary<string, int>? lootItems) => Collect?.Invoke(itemId, lootItems);

    public static void RaiseObjectCollected(MillStage stage, string itemId) => ObjectCollected?.Invoke(stage, itemId);

    public static void ObjectToolCompleteTapped(IProtoToolInteractStage interactData) => ObjectToolCompleteTap?.Invoke(interactData);

    public static void ObjectToolTapped(IProtoToolInteractStage interactData) => ObjectToolTap?.Invoke(interactData);

    public static void RaiseObjectWaitComplete(IProtoHarvestable? harvestableComponent) => ObjectWaitComplete?.Invoke(harvestableComponent);

    public static void RaiseObjectWaitStarted(MillStage stage, string itemId) => ObjectWaitStarted?.Invoke(stage, itemId);

    public static void RaiseObjectWaitViewFastFinish(string itemId, int remainingSeconds) => ObjectWaitViewFastFinish?.Invoke(itemId, remainingSeconds);

    public static void RaiseObjectWaitFastFinish(string currency, int amount, string itemId, int remainingSeconds) =>
        OnObjectWaitFastFinish?.Invoke(currency, amount, itemId, remainingSeconds);
}
