namespace Shopvane;

/// <summary>An item that may be found: how many if it is certain, else how likely.</summary>
public class FarmSceneRewardCell : Component
{
    private const float LeastChance = 0.01f, GlidePerSecond = 0.75f;

    public Sprite Icon;
    public Label AmountLabel;
    public Label? RarityLabel;
    public Slider LuckMeter;
    public ItemTooltip? tooltip;

    private float chance;

    public ProtoInventoryItem Item { get; private set; }

    public void Setup(ProtoInventoryItem item)
    {
        Item = item;
        Icon.SetSpriteToFit(item.icon);
        if (tooltip != null)
            tooltip.Item = item;
    }

    public void Show(float dropRate, int amount, bool atOnce)
    {
        chance = dropRate > 0f ? Math.Max(dropRate, LeastChance) : 0f;
        AmountLabel.Text = amount > 0 ? LocaleFormatter.formatNumber(amount) : "";
        if (atOnce)
            Fill(chance);
    }

    public override void Update()
    {
        if (LuckMeter.Value != chance)
            Fill(Maths.MoveTowards(LuckMeter.Value, chance, GlidePerSecond * Clock.Delta));
    }

    private void Fill(float value)
    {
        LuckMeter.Value = value;
        LuckMeter.bar!.Owner.Active = value > 0f;
        LuckMeter.bar.SpriteName = value switch { > 0.66f => "bar-green", > 0.33f => "bar-blue", _ => "bar-orange" };
        RarityLabel.Write(value is > 0f and < 1f ? LootTableManager.GetRarity(Item.id, value, out _) : "");
    }
}
