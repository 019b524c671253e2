namespace QX.Vdk;

/// <summary>What this build tells services about itself.</summary>
public static class QXConstants
{
    public const long AppVersionRequiredByForcedUpdate = 15;

    /// <summary>The lowest version that can read the saves of this one.</summary>
    public const long AppVersionRequiredByCloudSync = 7;

    /// <summary>Names the list of apologies that this version can read.</summary>
    public const long AppVersionRequiredByOops = 6;

    /// <summary>The kind of device, as services number them; this one counts as a phone.</summary>
    public const int ClientId = 3;

    /// <summary>A placeholder for the game's id at the network where friends read its stories. Publishers get the real one there.</summary>
    public const string FacebookAppId = "100000000000000";

    /// <summary>The locale of the game's texts, such as "en_US". Set with each new language.</summary>
    public static string LocaleCode { get; set; } = null!;
}
