namespace Vap;

/// <summary>An ad that was chosen for a place in the game.</summary>
public sealed partial class Ad(string slotName, string impressionId)
{
    public string SlotName => slotName;

    public string ImpressionId => impressionId;

    public AdCreativeType CreativeType { get; private set; }

    public string? SlotType { get; private set; }

    public string? NetworkId { get; private set; }

    public string? RedirectURL { get; private set; }

    public long LineItemId { get; private set; } = -1;

    public long CreativeId { get; private set; } = -1;

    /// <summary>Seconds until the ad can be closed.</summary>
    public long InterstitialCloseDelay { get; private set; } = -1;

    public long LoadTimeout { get; private set; } = -1;

    public long ToastDuration { get; private set; } = -1;

    public long ProviderTimeout { get; private set; } = -1;

    /// <summary>How long the ad may be kept before it is shown.</summary>
    public long PrecacheTTL { get; private set; } = -1;

    /// <summary>Texts for the buttons around the ad.</summary>
    public Dictionary<string, string> LocalizationDictionary { get; } = [];

    public List<string> TrackingURLs { get; } = [];

    public bool InternalFeatureAccess { get; private set; }

    public bool CloseAdOnClickThru { get; private set; }

    public AdContent? MainContent { get; private set; }

    public AdContent? RedirectContent { get; private set; }

    public AdCredit? Credit { get; private set; }

    public AdReward? Reward { get; private set; }

    public string? W2EActivityId { get; private set; }

    public string? ImageURL => CreativeType == AdCreativeType.Image ? MainContent?.Payload : null;

    /// <summary>The address that a click opens; null for none. Only web pages can be opened, never a file or a program.</summary>
    public string? Target =>
        CreativeType != AdCreativeType.Image ? null : RedirectContent?.Payload ?? (AdContent.IsWebAddress(RedirectURL) ? RedirectURL : null);
}
