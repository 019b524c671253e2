namespace QX.Vdk;

/// <summary>Networks that a player can be signed in at, by their numbers in our services.</summary>
public enum VDKSNID
{
    Facebook = 1,
    Twitter = 13,
    QX = 18,
    GooglePlay = 21,
    Anonymous = 24,
    GameCenter = 36,

    /// <summary>Our own.</summary>
    QXXorb = 104,
}
