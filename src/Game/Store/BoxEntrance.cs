namespace Shopvane;

/// <summary>
/// A box from Mr Finch beside good news: a package for money, and its ribbon says so. It is the day's one offer, so it mostly isn't there.
/// </summary>
public sealed class BoxEntrance : Component
{
    private const int Place = 70;
    private const float OpensAfter = 0.5f;

    private static readonly int[] Packages = [1, 2, 3];

    public SceneObject boxClose, boxOpen;
    public Label priceLabel;

    /// <summary>They burst again when it is opened.</summary>
    public Firework[] fireworks = [];

    private Currency? package;

    public override void Start()
    {
        var choice = Array.FindAll(Packages, static id => !GiftPackageDialog_Small.IsSoldOut(id));
        package = IAPManager_New.OfferNow(choice[Rng.Range(0, choice.Length)]);
        Owner.Active = package != null;
        boxOpen.Active = false;
        if (package != null)
            PocketMoneyPill.ShowPrice(priceLabel, package.payId);
    }

    [Callable]
    public void OpenClick()
    {
        if (!boxClose.Active || package is not { } gift)
            return;
        boxClose.Active = false;
        boxOpen.Active = true;
        var size = boxOpen.LocalScale;
        boxOpen.LocalScale = size * 0.8f;
        Tween.Scale(boxOpen, size, OpensAfter).With(Ease.OutBack).InRealTime().Then(() => IAPManager_New.OpenGiftDialog(gift.id, Place));
        WQEngineNotifications.RaiseSound("sndGift");
        foreach (var firework in fireworks)
            firework.Again();
    }
}
