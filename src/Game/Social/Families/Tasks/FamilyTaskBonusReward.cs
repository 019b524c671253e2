namespace QXFamily;

/// <summary>One of the family's boxes.</summary>
public class FamilyTaskBonusReward : Component
{
    private static readonly string[] Looks = ["chest-wood", "chest-silver", "chest-royal"];

    public Sprite box, iconReward;
    public Label amount;

    private FamilyTaskBonusRewardsDialog dialog;
    private string look;

    public bool isOpened { get; private set; }

    public void Setup(FamilyTaskBonusRewardsDialog owner, int place)
    {
        (dialog, look) = (owner, Looks[place % Looks.Length]);
        box.SpriteName = look + "-closed";
        iconReward.Owner.Active = amount.Owner.Active = false;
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
        box.SpriteName = look + "-open";
        iconReward.Owner.Active = amount.Owner.Active = true;
        iconReward.SetSpriteToFit(Currency.IconOf(rewards[0].itemName));
        amount.Text = LocaleFormatter.formatNumber(rewards[0].count);
        for (var i = 0; i < rewards.Count; i++)
            MerchantRewards.Drop(rewards[i].itemName, rewards[i].count, Owner, i, rewards.Count);
    }
}
