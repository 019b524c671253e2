namespace Shopvane;

/// <summary>Shows a price: the picture of its item, and the amount, which is red while the player has less. The component sits on the amount's label.</summary>
public sealed class PriceTag : Component
{
    private static readonly Color TooMuch = Color.Parse("#C0392F");

    private Label amount = null!;
    private (Color Letters, Color Rim) usual;
    private (string Item, int Count) price;

    public static void Show(Sprite? icon, Label? amount, string item, int count)
    {
        icon.SetSpriteToFit(Currency.IconOf(item));
        if (amount == null)
            return;
        amount.Text = LocaleFormatter.formatNumber(count);
        var tag = amount.Owner.GetOrAdd<PriceTag>();
        if (tag.price != default && tag.price != (item, count))
            amount.GetInParents<Button>()?.Renew();
        tag.price = (item, count);
        tag.Compare();
    }

    public override void Attached()
    {
        amount = Get<Label>()!;
        usual = (amount.color, amount.outline);
    }

    public override void Awake() => WQEngineNotifications.ResourceChanged += OnResourceChanged;

    public override void OnDestroy() => WQEngineNotifications.ResourceChanged -= OnResourceChanged;

    private void OnResourceChanged(string inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        if (itemName == price.Item)
            Compare();
    }

    /// <summary>Letters with an outline, as on buttons, keep their colour: only the outline turns red.</summary>
    private void Compare()
    {
        var isTooMuch = InventoryHelper.CountOf(price.Item) < price.Count;
        var hasRim = usual.Rim.A > 0f;
        amount.color = isTooMuch && !hasRim ? TooMuch : usual.Letters;
        amount.outline = isTooMuch && hasRim ? TooMuch : usual.Rim;
    }
}
