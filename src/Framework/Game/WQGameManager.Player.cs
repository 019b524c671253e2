using System.Globalization;

namespace Shopvane;

public partial class WQGameManager
{
    private static readonly KeptNumber<long> playerId = new("PlayerID");

    /// <summary>The player's number at our services; 0 while it isn't known. The game server and the web server use another one.</summary>
    public static long PlayerID
    {
        get => playerId.Value;
        set => playerId.Value = value;
    }

    /// <summary>Sets the player's number. Another player than before restarts the game. A text that is no number, or 0, changes nothing.</summary>
    public static void SetPlayerId(string text)
    {
        if (!long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var id) || id == 0)
            return;
        var before = PlayerID;
        PlayerID = id;
        if (before == 0 || before == id)
            return;
        Instance?.CloudSyncInstance?.AppendDiagnosticCode("GM:QPI.R");
        QXUsersessionManager.Reset();
        QXMiSocial.Reset();
        Reload();
    }

    public static void ResetPlayerID() => playerId.Forget();
}
