namespace QX.Vdk;

/// <summary>At which networks the player is signed in.</summary>
public static class QXMiSocial
{
    /// <summary>Null where there are none.</summary>
    public static ISocialNetworks? Networks { get; set; }

    /// <summary>As others see the player there; null for who is not signed in.</summary>
    public static string? PlayerName(VDKSNID network) => Networks?.PlayerAt(network);

    public static bool IsConnected(VDKSNID network) => PlayerName(network) is not null;
}
