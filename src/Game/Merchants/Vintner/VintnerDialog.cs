namespace Shopvane;

/// <summary>What the vintner wishes for is drawn on her counter. She tries whatever is served to her, and says how it is.</summary>
public class VintnerDialog : MerchantDialog
{
    private const int Verdicts = 6;
    private const float ArrivalSeconds = 0.7f, NodSeconds = 0.12f, NodShare = 1.04f;

    public SceneObject she;
    public ParticleSystem hearts;

    /// <summary>The pictures of her wishes, on the front of the counter.</summary>
    public HandedGoods wishes;

    private int last = -1;

    public override void Awake() => OfferChanged += ShowWishes;

    public override void Setup(MerchantMangerComponent merchant)
    {
        base.Setup(merchant);
        ShowWishes();
    }

    protected override void OfferCellSoldCallback(MerchantOfferCell cell)
    {
        base.OfferCellSoldCallback(cell);
        Tween.Pause(ArrivalSeconds, Owner).Then(Judge);
    }

    private void ShowWishes() => wishes.Lay(
    [
        .. _merchant!.GetOffers()
            .Where(static offer => offer.state != "wait")
            .SelectMany(static offer => offer.items ?? [])
            .Select(static good => good.itemId),
    ]);

    private void Judge()
    {
        last = (last + Rng.Range(1, Verdicts)) % Verdicts;
        IntroLabel.Write(VLoc.T("Dialogs", $"Vintner_Verdict_{last + 1}"));
        hearts.Play();
        var size = she.LocalScale;
        Tween.Scale(she, size * NodShare, NodSeconds).Then(() => Tween.Scale(she, size, NodSeconds));
    }
}
