namespace Economy;

/// <summary>The network that knows a player. Names are stored, numbers are sent.</summary>
public enum Snid
{
    None = 0,
    Facebook = 1,
    Twitter = 17,
    QX = 18,
    Glk = 22,
    Anonymous = 24,
    Brindo = 31,
    QXLive = 104,
    Kakao = 105,
    Cn360 = 106,
}
