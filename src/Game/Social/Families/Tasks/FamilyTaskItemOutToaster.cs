namespace QXFamily;

/// <summary>The player has none of what the family asks for: the way to it, and its price in gems.</summary>
public class FamilyTaskItemOutToaster : Component
{
    public Label labelDesc, labelCost;
    public Sprite icon;

    private FamilyTaskConf conf;
    private FamilyTask task;
    private Action thank;

    /// <param name="thanks">Pays the player for it.</param>
    public void SetData(FamilyTaskConf wanted, FamilyTask of, Action thanks)
    {
        (conf, task, thank) = (wanted, of, thanks);
        labelDesc.Text = GameText.Of("task_missing", ItemManager.Instance?.GetItem(wanted.itemName)?.GetItemTitle());
        labelCost.Text = $"{wanted.cost}";
        icon.SetSpriteToFit(wanted.icon);
    }

    [Callable]
    public void OnGoButtonClick()
    {
        WQUIManager.Instance?.CloseDialog(Owner);
        TuJianDialog.Open(conf.itemName);
    }

    [Callable]
    public void OnBuyButtonClick() => GemPurchase.Ask(conf.cost, "Family", conf.itemName, () => FamilyTaskItem.HandIn(task, () =>
    {
        InventoryHelper.Currency?.Remove(InventoryHelper.HardCurrency, conf.cost, "FamilyTaskItem");
        thank();
        if (this != null)
            WQUIManager.Instance?.CloseDialog(Owner);
    }));
}
