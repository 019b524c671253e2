using System.Globalization;

namespace Shopvane;

public partial class Currency
{
    /// <summary>An amount of one item, written as "coin,50"; a third part can name another picture.</summary>
    public class Item
    {
        public string key = "";
        public int amount;
        public string icon = "";
        public CommodityCategory category;

        public Item() { }

        public Item(string str)
        {
            // Some tables list several prices; only the first one counts.
            var parts = str.Split('|')[0].Split(',');
            if (parts.Length < 2)
                throw new FormatException("an item and its amount are separated by a comma");
            key = parts[0];
            // An amount that isn't a number becomes 0.
            _ = int.TryParse(parts[1], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out amount);
            if (parts.Length > 2)
                icon = parts[2];
        }

        /// <summary>The picture given here, or else the item's own.</summary>
        public string Icon
        {
            get
            {
                if (icon.Length == 0)
                    icon = IconOf(key);
                return icon;
            }
        }

        /// <summary>Some lists have a number in place of the picture.</summary>
        public float getIconToFloat() => float.TryParse(icon, CultureInfo.InvariantCulture, out var value) ? value : 0f;

        /// <summary>Reads entries that are separated by bars; none if there is no text.</summary>
        public static List<Item> LoadList(string? str) => str is null ? [] : [.. str.Split('|').Select(part => new Item(part))];
    }
}
