using PlayerSuitClothHelper;

namespace Shopvane;

// What players tell about themselves, kept in the preferences.
public partial class GameRegister
{
    public const string PLAYERKEY_ROLESUIT = "QxRoleSuit", PLAYERKEY_SEX = "QxSex", PLAYERKEY_NAME = "QxName", PLAYERKEY_HADNAMEED = "QxHadNamed";

    private const string PLAYERKEY_AGEGROUP = "QxAgeGroup", PLAYERKEY_BIRTHDAY = "QxBirthday";
    private const string PLAYER_CITY = "player_city", PLAYER_GEXING_SIGN = "player_sign", ConstructionMatketlevel = "constructMarketLevel";

    /// <summary>The market level whose first visit still shows gift boxes.</summary>
    public static int NextConstructMarketLevel
    {
        get => Prefs.GetInt(ConstructionMatketlevel, 2);
        set => Prefs.SetInt(ConstructionMatketlevel, value);
    }

    public static Gender PlayerSex => Prefs.GetInt(PLAYERKEY_SEX, (int)Gender.Female) == (int)Gender.Man ? Gender.Man : Gender.Female;

    /// <summary>The group of people with whom the player talks on the square.</summary>
    public static int AgeGroup => Prefs.GetInt(PLAYERKEY_AGEGROUP);

    /// <summary>The VIP level that others see beside the player's name.</summary>
    public static int VipLevel => IAPManager_New.CurVipLevel;

    /// <summary>What the player's own figure wears.</summary>
    public static string PlayerSuit => Prefs.GetString(PLAYERKEY_ROLESUIT, PlayerSuitClothConfManager.FirstSuit(PlayerSex));

    public static bool IsBirthdayKnown => Prefs.HasKey(PLAYERKEY_BIRTHDAY);

    /// <summary>The birthday as it was typed: year, month and day with "-" between them.</summary>
    public static string PlayerBirthday
    {
        get => Prefs.GetString(PLAYERKEY_BIRTHDAY, "1990-1-1");
        set => Keep(PLAYERKEY_BIRTHDAY, value);
    }

    public static string PlayerCity
    {
        get => Read(PLAYER_CITY) is { Length: > 0 } city ? city : GameText.Of("profile_earth");
        set => Keep(PLAYER_CITY, Uri.EscapeDataString(value));
    }

    /// <summary>A few words about the player, for friends.</summary>
    public static string PlayerStrSign
    {
        get => Read(PLAYER_GEXING_SIGN);
        set => Keep(PLAYER_GEXING_SIGN, Uri.EscapeDataString(value));
    }

    /// <summary>The player's name. Everybody without one is called the same.</summary>
    public static string getPlayerName() => Read(PLAYERKEY_NAME) is { Length: > 0 } name ? name : GameText.Of("profile_guest");

    /// <summary>Saves the player's new name, which <see cref="NameManager.checkRightful"/> must have allowed.</summary>
    public static void Rename(string name)
    {
        Prefs.SetString(PLAYERKEY_NAME, Uri.EscapeDataString(name));
        Prefs.SetInt(PLAYERKEY_AGEGROUP, 0);
        Prefs.SetInt(PLAYERKEY_HADNAMEED, 1);
        Prefs.Save();
        GiveNameDialog.UpdatePlayerName?.Invoke();
        GameCenter.UpdateUserInfo(getPlayerName(), "");
    }

    private static string Read(string key) => Uri.UnescapeDataString(Prefs.GetString(key, ""));

    private static void Keep(string key, string value)
    {
        Prefs.SetString(key, value);
        Prefs.Save();
    }
}
