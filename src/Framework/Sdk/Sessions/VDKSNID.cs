namespace QX.Vdk;

/// <summary>The networks where a player can be signed in, by their numbers in our services.</summary>
public enum VDKSNID
{
    Facebook = 1,
    Twitter = 13,
    QX = 18,
    GooglePlay = 21,
    Anonymous = 24,
    GameCenter = 36,

    /// <summary>Our own network.</summary>
    QXXorb = 104,
}
