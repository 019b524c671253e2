namespace Shopvane;

/// <summary>A gift package for money, in a small window, or in a large one if it contains more than three things. Leaving is as easy as buying.</summary>
public class GiftPackageDialog_Small : Component
{
    private const int FirstPurchase = 1, Welcome = 9;

    public Label titleLabel, descLabel, priceLabel;
    public GiftPackageItem[] rewards = [];

    /// <summary>Says that the payment doesn't renew.</summary>
    public SceneObject payOnce;

    /// <summary>The picture of the package, in the large window only.</summary>
    public Sprite? picture;

    /// <summary>A package was paid for and handed over.</summary>
    public static event Action<Currency>? Bought;

    private Currency gift;
    private int openPos;

    /// <summary>Whether this is the month card and today's gift waits. Then there is nothing to pay.</summary>
    private bool IsShareOfDay => gift.id == MonthCard.Gift && MonthCard.IsGiftWaiting;

    /// <summary>Today's gift of the month card, for the book to collect.</summary>
    public static IEnumerable<Deed> Deeds()
    {
        if (!MonthCard.IsGiftWaiting || IAPManager_New.GetGift(MonthCard.Gift) is not { } card)
            return [];
        return
        [
            new Deed("share_of_day", "month-card", GameText.Of(card.name), 1, 1)
            {
                Rewards = Prize.Amounts(card.items), Collect = place => TakeShareOfDay(card, place.Position),
            },
        ];
    }

    /// <summary>Whether this package is sold only once and the player has it.</summary>
    public static bool IsSoldOut(int id) => OnceKey(id) is { } once && Prefs.GetInt(once) == 1;

    /// <summary>Hands over a package that is paid for.</summary>
    internal static void HandOver(Currency gift, IReadOnlyList<Currency.Item> items)
    {
        if (OnceKey(gift.id) is { } once)
            Prefs.SetInt(once, 1);
        Prizes.Give(items, "Gift", Vector3.Zero);
        Bought?.Invoke(gift);
    }

    public void Setup(Currency package, int from)
    {
        (gift, openPos) = (package, from);
        titleLabel.Text = GameText.Of(gift.name);
        descLabel.Text = GameText.Of(gift.desc);
        payOnce.Active = !IsShareOfDay;
        if (IsShareOfDay)
            priceLabel.Key = "Dialogs:Quest_Collect";
        else
            PocketMoneyPill.ShowPrice(priceLabel, PayConstant.GetPayIdByGift(gift.id));
        GiftPackageItem.ShowAll(rewards, gift.items);
        picture.SetSpriteToFit(gift.icon);
    }

    [Callable]
    public void OnBuy()
    {
        if (IsShareOfDay)
        {
            TakeShareOfDay(gift, Vector3.Zero);
            WQUIManager.CloseDialog(Owner);
            return;
        }
        PaymentSDK.doCharge(PayConstant.GetPayIdByGift(gift.id), openPos, GameText.Of(gift.name), () =>
        {
            HandOver(gift, gift.items);
            ToasterHelper.ShowInfoToaster(GameText.Of("pay_thanks"), 1.5f);
            if (this != null)
                WQUIManager.CloseDialog(Owner);
        }, picture: gift.icon);
    }

    private static void TakeShareOfDay(Currency card, Vector3 from)
    {
        if (!MonthCard.IsGiftWaiting)
            return;
        MonthCard.NoteGift();
        Prizes.Give(card.items, "MonthCard", from);
        GameCenter.Instance!.ReceiveTodayMonthCard();
    }

    private static string? OnceKey(int id) => id switch
    {
        FirstPurchase => "QxFirstPay",
        Welcome => "QxXinShowPay",
        _ => null,
    };
}
