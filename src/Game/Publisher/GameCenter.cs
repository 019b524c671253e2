namespace Shopvane;

/// <summary>The publisher's side of the game: account, server switches, rewards and pages.</summary>
public partial class GameCenter : Component
{
    public static GameCenter? Instance { get; private set; }

    /// <summary>The account that the game uses as its user id; 0 until known.</summary>
    public ulong kelbId { get; private set; }

    public string token { get; private set; } = "";

    /// <summary>The server switches have arrived.</summary>
    public bool gotParamPacks { get; private set; }

    /// <summary>"0" refuses this version of the game.</summary>
    public string HollarinLoad { get; private set; } = "0";

    public int ShowBtUI { get; private set; } = 1;

    public int isCode { get; private set; }

    public string ShowGiftsbox { get; private set; } = "";

    public string Youlechang { get; private set; } = "0";

    public int video_reward_key { get; private set; } = 2;

    public int video_reward_coin { get; private set; } = 200;

    /// <summary>True hides paid offers.</summary>
    public static bool isClear => !showsPaidOffers;

    private static bool showsPaidOffers;

    public SystemLanguage GameLanguage => LanguageMgr.Instance != null ? LanguageMgr.Instance.CurLanguageType : SystemLanguage.English;
}
