namespace Shopvane;

/// <summary>Offers a gift package to a player who has done nothing for a while, and not again too soon.</summary>
public class NoInputOpenGift : Component
{
    private const int FirstGift = 1, LaterGift = 3, IdleGift = 105, LeastLevel = 7;

    private double lastOpentime = double.NegativeInfinity, noInputTime;
    private int duration = 10, cd = 30;

    public override void Start()
    {
        noInputTime = Clock.UnscaledTime;
        if (IAPManager_New.GetGift(IdleGift) is { } gift)
            (duration, cd) = (gift.duration, gift.cd);
    }

    public override void Update()
    {
        var now = Clock.UnscaledTime;
        if (Pointer.IsUsed)
            noInputTime = now;
        if (cd < 1 || now - lastOpentime <= cd || now - noInputTime <= duration || WQLevelManager.CurLevel < LeastLevel
            || WQUIManager.Instance == null || !Attention.IsFree)
            return;
        lastOpentime = now;
        IAPManager_New.OpenGiftDialog(GiftPackageDialog_Small.IsSoldOut(FirstGift) ? LaterGift : FirstGift, IAPManager_New.OpenedInGame, odds: true);
    }
}
