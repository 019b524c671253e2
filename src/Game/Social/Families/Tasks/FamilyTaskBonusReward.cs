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

    public void Setup(FamilyTaskBonusRewardsDialog owner, int place, bool isOpen)
    {
        dialog = owner;
        var look = Looks[place % Looks.Length];
        (box.SpriteName, openBox.SpriteName) = (look + "-closed", look + "-open");
        // The player has had what was in a box that was opened earlier.
        finds.Owner.Active = !isOpen;
        Open(isOpen);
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
        Open(true);
        finds.Fill<GiftPackageItem, Currency.Item>(Give(rewards, Owner), static (find, item) => find.Show(item));
    }

    /// <param name="place">Where the rewards come out.</param>
    public static List<Currency.Item> Give(List<FamilyTaskRewardConf> rewards, SceneObject place)
    {
        var found = rewards.ConvertAll(static reward => new Currency.Item
        {
            key = reward.itemName,
            amount = DailyCoins.RoundGrown(reward.itemName, reward.count),
        });
        Prizes.Give(found, "FamilyBox", place.Position);
        return found;
    }

    private void Open(bool isOpen) => (isOpened, box.Owner.Active, open.Active) = (isOpen, !isOpen, isOpen);
}
