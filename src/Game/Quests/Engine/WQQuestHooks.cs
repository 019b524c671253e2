namespace Shopvane;

/// <summary>Counts the more general things for quests: objects moved, sold and sped up, money, dialogs and the view.</summary>
public class WQQuestHooks : Component
{
    /// <summary>The flag that is set once the player has moved anything.</summary>
    private const string HasMoved = "hasMovedThings";

    /// <summary>From this level on nobody needs to be told how to move things.</summary>
    private const int OldHand = 10;

    private WQQuestManager? _questManager;

    public override void Awake() => WQEngineNotifications.QuestHooks += OnQuestHooks;

    public override void OnDestroy()
    {
        WQEngineNotifications.QuestHooks -= OnQuestHooks;
        WQEngineNotifications.EntityMove -= OnEntityMove;
        WQEngineNotifications.EntitySell -= OnEntitySell;
        WQEngineNotifications.FastFinish -= OnFastFinish;
        WQEngineNotifications.QuestHelp -= OnQuestHelp;
        WQEngineNotifications.ResourceChanged -= OnResourceChanged;
        WQEngineNotifications.UIOpenDialog -= OnUIOpenDialog;
        WQEngineNotifications.Zoom -= OnZoom;
    }

    private void OnQuestHooks()
    {
        _questManager = WQQuestManager.Instance;
        if (_questManager == null)
            return;
        _questManager.RegisterHistoryCallback(QuestTaskType.ResourceChanged, static (inventory, item) =>
            WQPlayer.Instance?.GetInventory(string.IsNullOrEmpty(inventory) ? "currency" : inventory)?.GetCount(item ?? "") ?? 0);
        _questManager.RegisterHistoryCallback(QuestTaskType.EntityMove, static (_, _) =>
            InventoryHelper.GetFlag(HasMoved) == 1 || WQLevelManager.CurLevel >= OldHand ? 1 : 0);
        WQEngineNotifications.EntityMove += OnEntityMove;
        WQEngineNotifications.EntitySell += OnEntitySell;
        WQEngineNotifications.FastFinish += OnFastFinish;
        WQEngineNotifications.QuestHelp += OnQuestHelp;
        WQEngineNotifications.ResourceChanged += OnResourceChanged;
        WQEngineNotifications.UIOpenDialog += OnUIOpenDialog;
        WQEngineNotifications.Zoom += OnZoom;
    }

    private void OnEntityMove(string itemId)
    {
        InventoryHelper.SetFlag(HasMoved, 1);
        foreach (var task in _questManager!.GetTasksByNotificationType(QuestTaskType.EntityMove))
            if (string.IsNullOrEmpty(task.param) || task.param.Split(',').Contains(itemId))
                _questManager.AddProgress(task, 1);
    }

    private void OnEntitySell(string itemId)
    {
        foreach (var task in _questManager!.GetTasksByNotificationType(QuestTaskType.EntitySell))
            if (task.param == itemId)
                _questManager.AddProgress(task, 1);
    }

    private void OnFastFinish(string itemId, string finishCurrency)
    {
        foreach (var task in _questManager!.GetTasksByNotificationType(QuestTaskType.FastFinish))
            if (task.param.IsOpenOr(itemId) && task.param2.IsOpenOr(finishCurrency))
                _questManager.AddProgress(task, 1);
    }

    private void OnQuestHelp(string taskId) => CountWhereParamFits(QuestTaskType.QuestHelp, taskId);

    private void OnUIOpenDialog(string dialogId) => CountWhereParamFits(QuestTaskType.UIOpenDialog, dialogId);

    /// <summary>What is spent counts only for tasks that ask for it.</summary>
    private void OnResourceChanged(string inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        if (delta == 0 || inventoryName is not ("currency" or "eventPoints"))
            return;
        var tasks = _questManager!.GetTasksByNotificationType(QuestTaskType.ResourceChanged);
        for (var i = tasks.Length - 1; i >= 0; i--)
            if ((delta > 0 || tasks[i].subtype == "deduct") && tasks[i].param?.Split(',').Contains(itemName) == true)
                _questManager.AddProgress(tasks[i], delta);
    }

    private void OnZoom(float scale, float minScale, float maxScale)
    {
        foreach (var task in _questManager!.GetTasksByNotificationType(QuestTaskType.Zoom))
            if (task.param switch { "in" => scale <= minScale + 0.001f, "out" => scale >= maxScale - 0.0001f, _ => true })
                _questManager.AddProgress(task, 1);
    }

    private void CountWhereParamFits(QuestTaskType type, string id)
    {
        foreach (var task in _questManager!.GetTasksByNotificationType(type))
            if (task.param.IsOpenOr(id))
                _questManager.AddProgress(task, 1);
    }
}
