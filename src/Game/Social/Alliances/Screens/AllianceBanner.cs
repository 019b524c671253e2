namespace Shopvane;

/// <summary>Shows the banner of an alliance.</summary>
public sealed class AllianceBanner : Component
{
    public const int Count = 24;

    /// <summary>How every banner's name begins at the guild service.</summary>
    private const string Prefix = "alliancesFlag_";

    private static readonly string[] Medals = ["", "medal-bronze", "medal-silver", "medal-gold"];

    public Sprite sprite;

    public static string NameOf(int number) => $"{Prefix}{number:00}";

    /// <summary>The number of a banner; 1 for an unknown name.</summary>
    public static int NumberOf(string icon) =>
        icon.StartsWith(Prefix, StringComparison.Ordinal) && int.TryParse(icon[Prefix.Length..], out var number) && number is > 0 and <= Count ? number : 1;

    public static string SpriteOf(string icon) => $"banner-{NumberOf(icon):00}";

    public void Show(string icon) => sprite.SetSpriteToFit(SpriteOf(icon));

    public static void ShowTier(Sprite medal, int tier)
    {
        medal.Owner.Active = tier > 0;
        if (tier > 0)
            medal.SetSpriteToFit(Medals[tier]);
    }
}
