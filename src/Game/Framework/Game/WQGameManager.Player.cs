/*
 * Keeps the player's id in a static field backed by the preferences, where it is stored as text.
 * SetPlayerId is the way in for an id that comes as text, and decides whether the game must start
 * anew.
 */
using System.Globalization;

namespace Shopvane;

public partial class WQGameManager
{
    private const string PlayerIdKey = "PlayerID";

    private static long playerId;

    /// <summary>0 while nobody knows it.</summary>
    public static long PlayerID
    {
        get
        {
            // 0 means not read yet; text that is missing or no number leaves it at 0.
            if (playerId == 0)
                long.TryParse(Prefs.GetString(PlayerIdKey), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out playerId);
            return playerId;
        }
        set
        {
            // Comparing with the property loads the stored id first, so an unchanged one is not
            // written again.
            if (value == PlayerID)
                return;
            playerId = value;
            Prefs.SetString(PlayerIdKey, value.ToString(CultureInfo.InvariantCulture));
            Prefs.Save();
        }
    }

    /// <summary>Another player than before starts the game anew. What is no number, or 0, changes nothing.</summary>
    public static void SetPlayerId(string text)
    {
        if (!long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var id) || id == 0)
            return;
        var before = PlayerID;
        PlayerID = id;
        // From 0 to 42 the id is only stored; from 42 to 43 the session is dropped and the game
        // reloads.
        if (before == 0 || before == id)
            return;
        Instance.Alive()?.CloudSyncInstance?.AppendDiagnosticCode("GM:QPI.R");
        DaduClientV2.CurrentSessionObject = null;
        Reload();
    }

    public static void ResetPlayerID()
    {
        playerId = 0;
        Prefs.DeleteKey(PlayerIdKey);
    }
}
