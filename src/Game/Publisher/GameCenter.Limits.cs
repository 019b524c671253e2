namespace Shopvane;

/// <summary>Tells which of the market's four limited offers is due.</summary>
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

    /// <summary>The offer after this one. The first is for beginners, and doesn't come again once it was bought.</summary>
    public static LimitType GetNextLimit(LimitType oldType) => oldType < LimitType.D ? oldType + 1 : isBuyed(LimitType.A) ? LimitType.B : LimitType.A;

    public static void NoteBought(LimitType type)
    {
        Prefs.SetInt(Bought + type, 1);
        Prefs.Save();
    }
}
