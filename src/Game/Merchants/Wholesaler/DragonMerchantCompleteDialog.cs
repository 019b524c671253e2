namespace Shopvane;

/// <summary>What the wholesaler gives for a complete set. It flies to its counters however the window closes.</summary>
public class DragonMerchantCompleteDialog : Component
{
    public Sprite[] RewardIcons = [];
    public Label[] RewardLabels = [];

    private IReadOnlyList<KeyValuePair<string, int>> _rewards = [];
    private Action? _callback;

    public void Setup(IReadOnlyList<KeyValuePair<string, int>> rewards, Action callback)
    {
        (_rewards, _callback) = (rewards, callback);
        for (var i = 0; i < rewards.Count; i++)
        {
            RewardIcons[i].SetSpriteToFit(ItemManager.Instance?.GetItem(rewards[i].Key)?.icon);
            RewardLabels[i].Text = "×" + rewards[i].Value;
        }
    }

    [Callable]
    public void TapClickCallback() => WQUIManager.CloseDialog(Owner);

    [Callable]
    public void OnDialogClosing()
    {
        for (var i = 0; i < _rewards.Count; i++)
        {
            Prizes.Give(_rewards[i].Key, _rewards[i].Value, "Wholesaler", RewardIcons[i].Owner.Position);
            InventoryHelper.Flags?.Add("totalDragonMerchantRewards" + _rewards[i].Key, _rewards[i].Value, "Achievements");
        }
        _callback?.Invoke();
    }
}
