namespace QXFamily;

/// <summary>Shown to a player who has none of what the family asks for: it leads to the good, or takes gems instead.</summary>
public class FamilyTaskItemOutToaster : Component
{
    public Label labelDesc, labelCost;
    public Sprite icon;

    private FamilyTaskConf conf;
    private FamilyTask task;
    private Component place;

    /// <param name="from">Where the reward comes out.</param>
    public void SetData(FamilyTaskConf wanted, FamilyTask of, Component from)
    {
        (conf, task, place) = (wanted, of, from);
        labelDesc.Text = GameText.Of("task_missing", ItemManager.Instance?.GetItem(wanted.itemName)?.GetItemTitle());
        labelCost.Text = $"{wanted.cost}";
        icon.SetSpriteToFit(wanted.icon);
    }

    [Callable]
    public void OnGoButtonClick()
    {
        WQUIManager.CloseDialog(Owner);
        TuJianDialog.Open(conf.itemName);
    }

    [Callable]
    public void OnBuyButtonClick() => GemPurchase.Ask(conf.cost, "Family", conf.itemName, () =>
        FamilyHandIn.Send(task, InventoryHelper.HardCurrency, conf.cost, place, () =>
        {
            if (this != null)
                WQUIManager.CloseDialog(Owner);
        }));
}
