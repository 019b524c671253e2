namespace Shopvane;

/// <summary>A task of a quest: how far it is, what helps, and what it costs to have it done.</summary>
public class QuestStatusDialogCell : Component
{
    public delegate void TaskBuyoutHandler(string currency, int amount, ProtoQuestTask task);

    public Sprite TaskIcon;
    public Label TitleLabel;
    public Slider Progress;
    public Label ProgressLabel;
    public SceneObject HelpButton;
    public SceneObject CoinBuyButton;
    public Label CoinBuyAmountLabel;

    /// <summary>Shown when the task is done.</summary>
    public SceneObject ReadyPanel;

    /// <summary>The rope that ties the row to the one above.</summary>
    public SceneObject RopeGroup;

    public WQTooltip tooltipPrefab;
    public SceneObject tooltipLocation;

    private int taskIndex;
    private bool offersHelp;

    public static event TaskBuyoutHandler? OnTaskBuyout;

    [Runtime] public ProtoQuest Quest { get; private set; } = null!;

    [Runtime] public ProtoQuestTask Task { get; private set; } = null!;

    private bool IsDone => WQQuestManager.CheckTask(Task);

    /// <summary>The price of the task in coins; 0 if it isn't for sale. It grows with the quest's pay, so that buying a task is never a way to earn.</summary>
    private int CoinCost
    {
        get
        {
            if (Task.softCash < 1)
                return 0;
            var pay = Quest.Pay().Where(static reward => reward.name == InventoryHelper.SoftCurrency).Sum(static reward => reward.num);
            return Math.Max(Task.softCash, 2 * pay);
        }
    }

    /// <param name="index">The number of the task, from 1.</param>
    /// <param name="isOffered">Whether help and buying are offered. They are only for a running quest.</param>
    public void Setup(ProtoQuest quest, ProtoQuestTask task, int index, bool isOffered)
    {
        Quest = quest;
        Task = task;
        taskIndex = index;
        offersHelp = isOffered;
        Populate();
    }

    public void Populate()
    {
        var progress = Math.Min(Task.runtimeProgress, Task.amount);
        TaskIcon.SetSpriteToFit(Task.icon);
        TitleLabel.Text = Task.GetQuestTaskDescription(taskIndex) ?? "";
        ProgressLabel.Text = VLoc.T("Dialogs", "QuestDialog_Progress", new OrderedMap { ["progress"] = progress, ["total"] = Task.amount }) ?? "";
        Progress.Value = Task.amount == 0 ? 1f : (float)progress / Task.amount;
        CoinBuyAmountLabel.Text = $"{CoinCost:N0}";
        ReadyPanel.Active = IsDone;
        HelpButton.Active = !IsDone && offersHelp && CrownCost(Task) > 0;
        CoinBuyButton.Active = !IsDone && offersHelp && CoinCost > 0;
        RopeGroup.Active = taskIndex > 1;
    }

    /// <summary>Called by a tap on the row. Leads to where the task is done, or explains it.</summary>
    [Callable]
    public void OnRow()
    {
        if (!IsDone && offersHelp)
            OnHelp();
        else
            ShowHint();
    }

    [Callable]
    public void OnHelp()
    {
        if (QuestHelp.Lead(Task))
        {
            // The task's own shortcut would lead there a second time.
            WQEngineNotifications.RaiseQuestHelp(Task.id ?? "");
            return;
        }
        ShowHint();
        Task.DoShortcut();
    }

    [Callable]
    public void OnCoinBuy()
    {
        var (currency, price) = (GameProtoDatabase.GetSoftCostCurrencyName(), CoinCost);
        if (IsDone || InventoryHelper.Currency is not { } purse)
            return;
        if (purse.GetCount(currency) < price)
            WQEngineNotifications.RaiseNeedMorePremiumCurrency("quest", Quest.id, price, null, closeAllDialog: true, currency);
        else
            // The task costs more than its quest pays, so a slip would always be a loss.
            LargeSum.Ask(currency, price, () => Buy(purse, currency, price), part: int.MaxValue);
    }

    /// <summary>The price of a task in gems, which falls with its progress.</summary>
    private static int CrownCost(ProtoQuestTask task) =>
        task.runtimeProgress >= task.amount ? 0
            : (int)Math.Clamp(task.hardCash - (long)task.hardCash * task.runtimeProgress / task.amount, 0, Math.Max(task.hardCash, 0));

    /// <summary>Buys the task, unless things have changed since the player was asked.</summary>
    private void Buy(WQInventory purse, string currency, int price)
    {
        if (IsDone || purse.GetCount(currency) < price)
            return;
        OnTaskBuyout?.Invoke(currency, price, Task);
        purse.Remove(currency, price, "QuestTaskBuyThrough");
        WQQuestManager.Instance?.FastFinish(Task);
        if (this != null)
            Populate();
    }

    private void ShowHint() => WQTooltip.AddTooltip(tooltipLocation, tooltipPrefab, Task.GetQuestTaskHint(taskIndex) ?? "");
}
