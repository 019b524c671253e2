namespace QXFamily;

/// <summary>A package of Mr Finch's, below the family's gifts. Its price moves now and then, to be noticed.</summary>
public class FamilyPack : Component
{
    /// <summary>The package's number.</summary>
    public int gift;

    public Sprite icon;
    public Label packName, price;
    public SceneObject buybtn;

    public override void Start()
    {
        var pack = IAPManager_New.GetGift(gift);
        Owner.Active = pack is not null && !GameCenter.isClear;
        if (pack is null)
            return;
        icon.SetSpriteToFit(pack.icon);
        packName.Key = pack.name;
        PocketMoneyPill.ShowPrice(price, pack.payId);
    }

    [Callable]
    public void OnOpen() => IAPManager_New.OpenGiftDialog(gift, FamilyWelfarerContent.OpenedHere);

    public void Play() => Tween.Scale(buybtn, new Vector3(1.08f, 1.08f, 1f), 0.15f).With(Ease.OutBack).Then(() => Tween.Scale(buybtn, Vector3.One, 0.2f));
}
