namespace Shopvane;

/// <summary>Which of the market's four offers is due.</summary>
public partial class GameCenter
{
    private const string Current = "limit_gift_id", Bought = "buyed_limit_gift_";

    public static LimitType CurLimit
    {
        get => (LimitType)(Prefs.GetInt(Current) + 1);
        set
        {
            Prefs.SetInt(Current, (int)value - 1);
            Prefs.Save();
        }
    }

    public static bool isBuyed(LimitType type) => Prefs.GetInt(Bought + type) == 1;

    /// <summary>The first is for beginners: who has bought it sees only the others again.</summary>
    public static LimitType GetNextLimit(LimitType oldType) => oldType < LimitType.D ? oldType + 1 : isBuyed(LimitType.A) ? LimitType.B : LimitType.A;

    public static void NoteBought(LimitType type)
    {
        Prefs.SetInt(Bought + type, 1);
        Prefs.Save();
    }
}
