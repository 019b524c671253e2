namespace Economy;

/// <summary>The network that identifies a player. The names are stored, the numbers are sent.</summary>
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
