namespace Shopvane;

/// <summary>
/// A box from Mr Finch beside good news. It contains a package for money, as its ribbon says. It counts as the day's only offer, so it is mostly hidden.
/// </summary>
public sealed class BoxEntrance : Component
{
    private const int Place = 70;
    private const float OpensAfter = 0.5f;

    private static readonly int[] Packages = [1, 2, 3];

    public SceneObject boxClose, boxOpen;
    public Label priceLabel;

    /// <summary>Fireworks that burst again when the box is opened.</summary>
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
