namespace QXFamily;

/// <summary>One of the family's boxes.</summary>
public class FamilyTaskBonusReward : Component
{
    private static readonly string[] Looks = ["chest-wood", "chest-silver", "chest-royal"];

    public Sprite box, openBox;

    /// <summary>The open box, and beside it what lay in it.</summary>
    public SceneObject open;

    public Grid finds;

    private FamilyTaskBonusRewardsDialog dialog;

    public bool isOpened { get; private set; }

    public void Setup(FamilyTaskBonusRewardsDialog owner, int place)
    {
        dialog = owner;
        var look = Looks[place % Looks.Length];
        (box.SpriteName, openBox.SpriteName) = (look + "-closed", look + "-open");
    }

    [Callable]
    public void OnClick()
    {
        if (isOpened)
            MarketTools.Notice("box_open");
        else
            dialog.Open(this);
    }

    public void Show(List<FamilyTaskRewardConf> rewards)
    {
        isOpened = true;
        (box.Owner.Active, open.Active) = (false, true);
        finds.Fill<GiftPackageItem, FamilyTaskRewardConf>(rewards, static (find, reward) => find.Show(new Currency.Item { key = reward.itemName, amount = reward.count }));
        for (var i = 0; i < rewards.Count; i++)
            MerchantRewards.Drop(rewards[i].itemName, rewards[i].count, Owner, i, rewards.Count);
    }
}
