namespace Shopvane;

public partial class MarketStarNpcConf
{
    /// <summary>A price: "coin,100". An empty text is free.</summary>
    public readonly struct ItemCount
    {
        public readonly string itemID = "";
        public readonly int count;

        public ItemCount(string? text)
        {
            if (string.IsNullOrEmpty(text))
                return;
            var parts = text.Split(',');
            itemID = parts[0];
            count = XMLNode.ToInt(parts[1]);
        }

        public void SetCount(Label label) => label.Text = $"{count}";
    }
}
