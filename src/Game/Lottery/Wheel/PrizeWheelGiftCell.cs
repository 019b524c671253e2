namespace Shopvane;

/// <summary>A gift package beside the lucky wheel. It can be bought once a day, and once more each time that the wheel stops at it.</summary>
public class PrizeWheelGiftCell : Component
{
    /// <summary>Tells the statistics where the package was bought.</summary>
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
        else
            MarketTools.Notice("GNotice14");
    }

    private void Setup()
    {
        if (IAPManager_New.GetGift(giftId) is not { } gift)
            return;
        icon.SetSpriteToFit(gift.icon);
        nameLabel.Text = GameText.Of(gift.name);
        PocketMoneyPill.ShowPrice(label_curPrice, PayConstant.GetPayIdByGift(giftId));
        // Pale if it can't be bought any more today.
        Owner.Get<Panel>()!.alpha = SocialDailyBonusManager_New.Instance!.ChancesOf(giftId) > 0 ? 1f : 0.5f;
    }
}
