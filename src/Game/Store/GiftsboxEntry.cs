using System.Globalization;

namespace Shopvane;

/// <summary>
/// An entry of the server's text about where packages are offered, such as "3_47_100_2": the package, the place, the chance in
/// percent, and how often at most. We publish none.
/// </summary>
public sealed record GiftsboxEntry(int Box, int Place, int Odds, int Most)
{
    /// <summary>All entries; those that can't be read are left out.</summary>
    public static IEnumerable<GiftsboxEntry> All =>
        (GameCenter.Instance.Alive()?.ShowGiftsbox ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries).Select(Read).OfType<GiftsboxEntry>();

    private static GiftsboxEntry? Read(string text)
    {
        int[] numbers = [.. text.Split('_').Select(static part => int.TryParse(part, CultureInfo.InvariantCulture, out var number) ? number : -1)];
        return numbers is [>= 0 and var box, >= 0 and var place, >= 0 and var odds, >= 0 and var most] ? new GiftsboxEntry(box, place, odds, most) : null;
    }
}
