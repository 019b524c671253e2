namespace Shopvane;

/// <summary>An order that also pays points. When its time is up, another one takes its place.</summary>
public class EventOfferCell : MerchantOfferCell
{
    private static readonly Color Plain = Color.Parse("#4A3320");

    public Label PointsLabel, ExpireLabel;

    /// <summary>Tells on the counter where the good comes from, until there is something to do there.</summary>
    public Label SourceLabel;

    /// <summary>Lies under the points while a boost is running, in the boost's colour.</summary>
    public Sprite BoostBanner;

    /// <summary>Guests behind the counter, of whom each order shows one.</summary>
    public SceneObject[] guests = [];

    private bool isWaitShown;

    private static EventMerchantComponent? Merchant => EventMerchantComponent.Instance;

    public override void Setup(ProtoMerchantOffer mo, bool isDismiss)
    {
        // Set first, as the card is updated while it is being set up.
        isWaitShown = mo.state == "wait";
        base.Setup(mo, isDismiss);
        ShowPoints();
        SourceLabel.Text = TuJianItem.Find(mo.itemId)?.Source is ProtoData source
            ? VLoc.T2("Dialogs", "Event_GoodFrom", "source", source.GetItemTitle()) ?? ""
            : "";
        // No two orders show the same guest at once, and the next order brings somebody else.
        var guest = (2 * mo.index + mo.itemId.Sum(static letter => letter) % 2) % guests.Length;
        foreach (var (i, one) in guests.Index())
            one.Active = i == guest;
    }

    /// <summary>Lets the guest who has ordered cheer.</summary>
    public void Thank() => guests.FirstOrDefault(static one => one.Active)?.Get<Animation>()?.CrossFade("cheer");

    /// <summary>To have the missing goods at once costs only a part of their price here.</summary>
    public override void SetUpBuyThrough(bool shouldShowToaster, float percentFullCost) =>
        base.SetUpBuyThrough(shouldShowToaster, percentFullCost * TuningManager.GetDynamicTuningValue("EventOffer_CompleteOfferPercent") / 100f);

    public override void Update()
    {
        base.Update();
        if (data is null || Merchant.Alive()?.GetOffers() is not { } offers || data.index >= offers.Count)
            return;
        var present = offers[data.index];
        if (present != data || isWaitShown != (present.state == "wait"))
            Setup(present, isDismiss: true);
        var left = (int)Math.Max(0, data.dismissTime - WQTime.CurrentUnix());
        ExpireLabel.Text = WQTime.SecondsAsFormattedString(Merchant!.UsableSeconds(left), 2).Trim();
    }

    public void ShowPoints()
    {
        var boost = Merchant.Alive()?.ActiveBoost;
        BoostBanner.Owner.Active = boost is not null;
        if (boost is not null)
            BoostBanner.color = ColorOf(boost.Data);
        PointsLabel.color = boost is null ? Plain : Color.White;
        PointsLabel.Text = LocaleFormatter.formatNumber(boost?.Apply(data!.points) ?? data!.points);
    }

    /// <summary>Reads a colour, which the data writes as "246,168,48".</summary>
    private static Color ColorOf(ProtoBoost boost)
    {
        return boost.color?.Split(',').Select(Share).ToArray() is [var red, var green, var blue] ? new Color(red, green, blue, 1f) : Color.White;

        static float Share(string part) => int.TryParse(part, out var value) ? Math.Clamp(value, 0, 255) / 255f : 0f;
    }
}
