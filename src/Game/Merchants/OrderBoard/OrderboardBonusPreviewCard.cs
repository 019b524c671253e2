/*
 * Shows one reward's icon and amount, and its item's title as a tooltip while the card is pressed.
 * Setup comes first, as it stores the reward that OnPress looks up; without one, a press does
 * nothing.
 */
namespace Shopvane;

/// <summary>Something that a full bonus bar may bring.</summary>
public class OrderboardBonusPreviewCard : Component
{
    private const float PopSeconds = 0.25f;

    public Sprite? Icon;
    public Label? AmountLabel;
    public ParticleSystem? UpgradeEffect;
    public WQTooltip? TooltipPrefab;

    private ProtoOrderboardBonusReward? _reward;

    public void Setup(ProtoOrderboardBonus bonus, ProtoOrderboardBonusReward? reward)
    {
        if (reward is null)
            return;
        _reward = reward;
        Icon.SetSpriteToFit(ItemManager.Instance?.GetItem(reward.rewardId)?.icon);
        // Counts entries for the same item in the bonus's whole list. With two or more, the amount
        // is worded by the translated text; a single one, or no list, gives a plain "+5".
        var isOfSeveral = bonus.rewards?.Count(other => other.rewardId == reward.rewardId) > 1;
        var amount = LocaleFormatter.formatNumber(DailyCoins.PayWell(reward.rewardId!, reward.rewardAmount));
        AmountLabel.Write(isOfSeveral ? VLoc.T2("Dialogs", "OrderboardBonus_PreviewRewardAmount", "amount", amount) : "+" + amount);
    }

    public void PlayEffect() => UpgradeEffect.Alive()?.Play();

    public void PlayLabelAnimation()
    {
        if (AmountLabel.Alive()?.Owner is not { } label)
            return;
        // The present size is the goal of the pop, which starts at a fifth of it.
        var size = label.LocalScale;
        label.LocalScale = size * 0.2f;
        Tween.Scale(label, size, PopSeconds).With(Ease.OutBack).InRealTime();
    }

    [Callable]
    public void OnPress(bool pressed)
    {
        if (pressed && ItemManager.Instance?.GetItem(_reward?.rewardId) is { } item)
            WQTooltip.AddTooltip(Owner, TooltipPrefab, item.GetItemTitle());
    }
}
