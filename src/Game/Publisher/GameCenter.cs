using System.Globalization;
using QXMondraPlugin;

namespace Shopvane;

/// <summary>The publisher's side of the game: the account, and the switches by which the servers steer this version.</summary>
public partial class GameCenter : Component
{
    private const int PublisherAppId = 340;

    /// <summary>The game's account numbers begin here. A smaller number comes from the publisher, and this is added to it.</summary>
    private const ulong FirstAccount = 300_000_000;

    private static readonly PerRun<IPublisherSdk?> sdk = new(static () => null);
    private static readonly PerRun<IOverseasSdk?> overseas = new(static () => null);
    private static bool showsPaidOffers;

    private string? status;
    private double initialisingUntil;

    public static GameCenter? Instance { get; private set; }

    /// <summary>The publisher's service; null when there is none.</summary>
    public static IPublisherSdk? Sdk
    {
        get => sdk.Value;
        set => sdk.Value = value;
    }

    /// <summary>The publisher's service abroad; null when there is none.</summary>
    public static IOverseasSdk? Overseas
    {
        get => overseas.Value;
        set => overseas.Value = value;
    }

    public static string AppId => PublisherAppId.ToString(CultureInfo.InvariantCulture);

    public static string ChannelId => (GoogleSymble.isGoogle ? Overseas?.getChannelId() : Sdk?.ChannelId) ?? "9999999";

    /// <summary>Whether to hide what costs money.</summary>
    public static bool isClear => !showsPaidOffers;

    /// <summary>Whether the game server doesn't know the account yet.</summary>
    public static bool IsAccountNew
    {
        get => Prefs.GetInt("QXServerRegister") == 1;
        set => Prefs.SetInt("QXServerRegister", value ? 1 : 0);
    }

    /// <summary>Whether a sign-in is under way. One whose answer got lost is given up after a while.</summary>
    public bool IsInitAPITing => Clock.RealTime < initialisingUntil;

    /// <summary>The account that the game uses as its user id; 0 until known.</summary>
    public ulong kelbId { get; private set; }

    public ulong realUid { get; private set; }

    public string token { get; private set; } = "";

    /// <summary>Whether pictures of the game can be shared.</summary>
    public bool isShowWXShare { get; private set; }

    public static SystemLanguage GameLanguage => LanguageMgr.Instance != null ? LanguageMgr.Instance.CurLanguageType : SystemLanguage.English;

    public override void Start()
    {
        Instance = this;
        // The month card has a new gift every day, also for a player who leaves the game open overnight.
        SocialNet.NewDay += GetPackList;
        Connect();
    }

    public override void OnDestroy() => SocialNet.NewDay -= GetPackList;

    /// <summary>Signs in, unless that is under way.</summary>
    public void InitAPIT()
    {
        if (IsInitAPITing)
            return;
        status = null;
        initialisingUntil = Clock.RealTime + GlobalConfigSingleton.config.bootTimeConst;
        if (GoogleSymble.isGoogle)
            initCallback("1");
        else
            Sdk?.initAPIT(PublisherAppId, answer =>
            {
                // The answer to an earlier try counts, too: a slow publisher would never be heard otherwise.
                if (this != null && !CheckStatus())
                    initCallback(answer);
            });
    }

    public bool CheckStatus() => status == "1";

    public bool IsKelbIdTokenValide() => kelbId != 0 && token != "";

    /// <summary>Finds the player's account: the one from the account server if there is one, else that of the last time, else the publisher's.</summary>
    public void GetUid()
    {
        if (AccountCenter.IsNamed && !GoogleSymble.isGoogle)
        {
            TakeAccount(AccountCenter.Instance);
            return;
        }
        realUid = ReadId("QxUid");
        kelbId = ReadId(GameRegister.PLAYERKEY_ADDRESSKEY);
        if (kelbId > FirstAccount && realUid != 0)
        {
            SocialNet.UserID = kelbId;
            token = "token";
            QxLog.Info("net", $"GameCenter GetUid1: uid=…{realUid % 1000:000}, kelbId=…{kelbId % 1000:000}");
            return;
        }
        var known = GoogleSymble.isGoogle ? Overseas?.getUid() : Sdk?.getUid();
        realUid = ulong.TryParse(known, NumberStyles.None, CultureInfo.InvariantCulture, out var uid) ? uid : 0;
        if (!GoogleSymble.isGoogle)
            token = Sdk?.getToken() ?? "";
        kelbId = realUid >= FirstAccount ? realUid : realUid + FirstAccount;
        IsAccountNew = true;
        QxLog.Info("net", $"GameCenter GetUid3: uid=…{realUid % 1000:000}, kelbId=…{kelbId % 1000:000}");
        SocialNet.UserID = kelbId;
        SendPageTypeLog(2, "5", $"注册时间:{Clock.LocalNow:yyyy-MM-dd}", "");
        Prefs.SetString(GameRegister.PLAYERKEY_ADDRESSKEY, kelbId.ToString(CultureInfo.InvariantCulture));
        Prefs.SetString("QxUid", realUid.ToString(CultureInfo.InvariantCulture));
        Prefs.Save();
    }

    /// <param name="shareType">What it shows: 3 is a new level.</param>
    /// <param name="content">The picture's name.</param>
    public static void ShareToWX(bool isShareFriend, int shareType, string content)
    {
        if (GoogleSymble.isGoogle)
            Overseas?.shareFBWithCallback(content, static result => QxLog.Info($"Shared: {result == 1}"));
        else
            Sdk?.shareToWx(isShareFriend, shareType, content);
    }

    public static void ShowWifiSettingPage() => Sdk?.showWifiSettingPage();

    private void Connect()
    {
        isShowWXShare = (GoogleSymble.isGoogle ? Overseas?.canShare() : Sdk?.checkWXShare()) == true;
        if (GoogleSymble.isGoogle)
        {
            Overseas?.initAPI(isHorizontal: true, Question, Hear);
            SendRoundLog(-100, -1, -1, -1, 0, 0);
        }
        else
        {
            Sdk?.listen(Hear);
        }
        InitAPIT();
    }

    private void initCallback(string answer)
    {
        status = answer;
        GetUid();
        GetPackList();
        initialisingUntil = 0.0;
    }

    /// <summary>Uses the account from the account server. Without one the player keeps the last id, but can't get into the game server.</summary>
    private void TakeAccount(AccountCenter account)
    {
        if (ulong.TryParse(account.KelbId, NumberStyles.None, CultureInfo.InvariantCulture, out var uid))
        {
            IsAccountNew |= uid != ReadId(GameRegister.PLAYERKEY_ADDRESSKEY);
            Prefs.SetString(GameRegister.PLAYERKEY_ADDRESSKEY, account.KelbId);
            Prefs.SetString("QxUid", account.KelbId);
            Prefs.Save();
        }
        (realUid, kelbId, token) = (ReadId("QxUid"), ReadId(GameRegister.PLAYERKEY_ADDRESSKEY), account.Token);
        SocialNet.UserID = kelbId;
    }

    private static ulong ReadId(string key) =>
        ulong.TryParse(Prefs.GetString(key, "-1"), NumberStyles.None, CultureInfo.InvariantCulture, out var id) ? id : 0;
}
