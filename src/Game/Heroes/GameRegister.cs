/*
 * Reads the player's sex, suit, birthday and name from the preferences at each access, with a
 * default for whatever is not stored. Nothing is cached here, so a changed preference shows at the
 * next read. The default suit depends on PlayerSex.
 */
using PlayerSuitClothHelper;

namespace Shopvane;

/// <summary>What the player told about themselves, from the preferences.</summary>
public static class GameRegister
{
    public const string PLAYERKEY_ROLESUIT = "QxRoleSuit", PLAYERKEY_SEX = "QxSex";

    /// <summary>The market level whose first visit still shows gift boxes.</summary>
    public static int NextConstructMarketLevel
    {
        get => Prefs.GetInt("constructMarketLevel", 2);
        set => Prefs.SetInt("constructMarketLevel", value);
    }

    /// <summary>
    /// Any stored number other than that of Man, like a missing one, reads as Female.
    /// </summary>
    public static Gender PlayerSex => Prefs.GetInt(PLAYERKEY_SEX, (int)Gender.Female) == (int)Gender.Man ? Gender.Man : Gender.Female;

    /// <summary>What the player's own figure wears.</summary>
    public static string PlayerSuit =>
        Prefs.GetString(PLAYERKEY_ROLESUIT, PlayerSex == Gender.Man ? PlayerSuitClothConfManager.CurrentMaleSuit : PlayerSuitClothConfManager.CurrentFemaleSuit);

    public static bool IsBirthdayKnown => Prefs.HasKey("QxBirthday");

    public static string PlayerBirthday
    {
        get => Prefs.GetString("QxBirthday", "1990-1-1");
        set => Prefs.SetString("QxBirthday", value);
    }

    public static string getPlayerName()
    {
        var name = Prefs.GetString("QxName", "");
        // The name is stored escaped, so "A%20B" comes back as "A B"; an empty one falls through
        // to a default in the game's language.
        if (name.Length > 0)
            return Uri.UnescapeDataString(name);
        return GameCenter.Instance?.GameLanguage == SystemLanguage.Chinese ? "店主" : "Shopkeeper";
    }
}
