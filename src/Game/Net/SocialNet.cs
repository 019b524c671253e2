using System.Globalization;

namespace Shopvane;

/// <summary>Who the player is to the game's web server. It asks that server nothing yet.</summary>
public class SocialNet : Component
{
    private const string playerKey = "QxPlayerKey";

    private static ulong _userId;

    /// <summary>The server line's own numbers of this player, told with every answer.</summary>
    public static uint cid { get; set; }

    public static uint eid { get; set; }

    /// <summary>0 until an account is known.</summary>
    public static ulong UserID
    {
        get
        {
            if (_userId == 0)
                ulong.TryParse(Prefs.GetString(playerKey), NumberStyles.None, CultureInfo.InvariantCulture, out _userId);
            return _userId;
        }
        set
        {
            if (value == UserID)
                return;
            _userId = value;
            Prefs.SetString(playerKey, value.ToString(CultureInfo.InvariantCulture));
            Prefs.Save();
        }
    }
}
