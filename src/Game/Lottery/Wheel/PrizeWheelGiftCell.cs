namespace Shopvane;

/// <summary>A gift package beside the lucky wheel. It costs what its button says, and can be bought once a day.</summary>
public class PrizeWheelGiftCell : Component
{
    /// <summary>From where it was bought, for the statistics.</summary>
    private const int FromWheel = 45;

    public int giftId;
    public Sprite icon;
    public Label nameLabel, label_curPrice;

    public override void Start()
    {
        SocialDailyBonusManager_New.GiftBuyNumChanged += Setup;
        Setup();
    }

    public override void OnDestroy() => SocialDailyBonusManager_New.GiftBuyNumChanged -= Setup;

    [Callable]
    public void OnClick()
    {
        if (SocialDailyBonusManager_New.Instance!.ChancesOf(giftId) > 0)
            IAPManager_New.OpenGiftDialog(giftId, FromWheel);
    }

    private void Setup()
    {
        if (IAPManager_New.GetGift(giftId) is not { } gift)
            return;
        icon.SetSpriteToFit(gift.icon);
        nameLabel.Text = GameText.Of(gift.name);
        PocketMoneyPill.ShowPrice(label_curPrice, PayConstant.GetPayIdByGift(giftId));
        // Pale while it was bought today.
        Owner.Get<Panel>()!.alpha = SocialDailyBonusManager_New.Instance!.ChancesOf(giftId) > 0 ? 1f : 0.5f;
    }
}
