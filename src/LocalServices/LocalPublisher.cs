using System.Globalization;
using QXMondraPlugin;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>
/// Stands in for the publisher: an account that stays the same, switches, and gift codes from a local file. How it answers can be changed,
/// to try the game with a slow or silent service.
/// </summary>
public sealed class LocalPublisher : IPublisherSdk
{
    private const string AccountKey = "LocalPublisherAccount", OpenedCode = "OpenedGiftCode_";
    private const int DaysUntilReuse = 14;

    /// <summary>False until the first start gives a new player an account.</summary>
    public static bool IsSignedIn => Prefs.HasKey(AccountKey);

    /// <summary>Seconds until each answer. If negative, no answer ever comes.</summary>
    public float Delay { get; set; }

    /// <summary>How it answers from now on, to imitate faults.</summary>
    public AnswerKind Answers { get; set; }

    /// <summary>Saves a picture of the window under a path. Null if there is no window: then nothing can be shared.</summary>
    public Action<string>? TakePicture { get; set; }

    /// <summary>The result of each sign-in; "1" means success.</summary>
    public string Status { get; set; } = "1";

    /// <summary>The switches, as the publisher's server would send them.</summary>
    public OrderedMap Switches { get; set; } = new()
    {
        ["HollarinLoad"] = "1", ["GeneralControl"] = "1", ["iscode"] = 1L, ["Youlechang"] = "1_2_3_4",
    };

    public void initAPIT(int appId, Action<string> answer)
    {
        if (AccountCenter.IsNamed)
            AccountCenter.Instance.Login(isSignedIn => answer(isSignedIn ? Status : "0"));
        else
            Answer(answer, () => Status);
    }

    public string getUid()
    {
        if (!IsSignedIn)
            Prefs.SetInt(AccountKey, Rng.Range(1, 100_000_000));
        return $"{Prefs.GetInt(AccountKey)}";
    }

    /// <summary>Switches to another account.</summary>
    public static void SignIn(string account) => Prefs.SetInt(AccountKey, int.Parse(account, CultureInfo.InvariantCulture));

    public string getToken() => Secrets.Get(AccountKey) is { Length: > 0 } known ? known : NewToken();

    public void getPacksListT(Action<string> answer) =>
        Answer(answer, () => Json.Write(new OrderedMap { ["status"] = 1L, ["param"] = Switches, ["data"] = "" }));

    /// <summary>Redeems a gift code of the local file. It works again later: the notice board repeats its own every three weeks, events every year.</summary>
    public void getCDKeyT(string code, Action<string> cdkeyCallback) => Answer(cdkeyCallback, () =>
    {
        code = code.ToUpperInvariant();
        if (!ReadGiftCodes().TryGetValue(code, out var gifts) || Math.Abs(Clock.Today - Prefs.GetInt(OpenedCode + code)) < DaysUntilReuse)
            return """{"status":0}""";
        Prefs.SetInt(OpenedCode + code, Clock.Today);
        return Json.Write(new OrderedMap { ["status"] = 1L, ["data"] = ((List<object?>)gifts!).ConvertAll(Grow) });
    });

    /// <summary>Accepts neighbours as those who have invited the player, and nobody else.</summary>
    public void setInviteFriendUid(string uid, Action<string> answer)
    {
        var isKnown = Valley.Find(uid) is not null;
        Answer(answer, () => Json.Write(isKnown
            ? new OrderedMap { ["status"] = 1L }
            : new OrderedMap { ["status"] = 0L, ["msg"] = GameText.Of("invite_unknown") }));
    }

    public void showNearByPlayer(int page, Action<string> answer) => Answer(answer, LocalNearby.Near);

    public void getShakePlayerList(Action<string> answer) => Answer(answer, LocalNearby.Shaking);

    public void getInviteFriendAmount(Action<string> answer) =>
        Answer(answer, static () => Json.Write(new OrderedMap { ["data"] = LocalNearby.Invited.Count }));

    public void getQrCode(string text, Action<string> answer) => Answer(answer, () => LocalNearby.Rows(text));

    /// <summary>There is no camera, so the player types the text below the code.</summary>
    public void openQrCodePage(Action<string> answer) => WQUIManager.Instance?.OpenCustomDialog<CodePage>()?.Setup(answer);

    public void showWifiSettingPage() => UrlOpener.ShowNetworkSettings();

    public void sendLogT(int type, params (string Name, object Value)[] fields) =>
        Log.Info($"Publisher's log {type}: {string.Join(", ", fields.Select(static f => f.Name + " " + f.Value))}");

    public void setRanksT(string name, float score, float score_ext, string rules, Action<float, float, string> setRanksTCallback) =>
        Answer(answer => setRanksTCallback(score, score_ext, answer), static () => "");

    public void getRanksT(string name, int limit, string rules, Action<string> getRanksTCallback) =>
        Answer(getRanksTCallback, () => LocalRanks.Answer(name, limit));

    public bool checkWXShare() => TakePicture is not null;

    /// <summary>Saves a picture of the window among the player's own ones, to be shown to anybody.</summary>
    public void shareToWx(bool isShareFriend, int shareType, string content)
    {
        var folder = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.MyPictures, Environment.SpecialFolderOption.Create), "Shopvane");
        try
        {
            Directory.CreateDirectory(folder);
            TakePicture?.Invoke(Path.Combine(folder, Path.ChangeExtension(Path.GetFileName(content), "png")));
            WQEngineNotifications.RaiseSound("sndCamera");
            ToasterHelper.ShowInfoToaster(GameText.Of("share_saved"), 2f);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning("The picture cannot be saved: " + e.Message);
            ToasterHelper.ShowInfoToaster(GameText.Of("share_failed"), 2f);
        }
    }

    /// <summary>Lets the coins in a gift keep up with the player. The file has the amount for a beginner.</summary>
    private static object? Grow(object? gift)
    {
        var coins = $"0_{GameCenter.getItemIdByName(InventoryHelper.SoftCurrency)}_";
        return gift is string text && text.StartsWith(coins, StringComparison.Ordinal)
            ? coins + DailyCoins.RoundGrown(InventoryHelper.SoftCurrency, int.Parse(text[coins.Length..], CultureInfo.InvariantCulture))
            : gift;
    }

    private static OrderedMap ReadGiftCodes() => Json.ReadFile(Path.Combine(Assets.Folder, "config", "gift-codes.json"));

    private static string NewToken()
    {
        var token = Rng.StrongId();
        Secrets.SetSoon(AccountKey, token);
        return token;
    }

    private void Answer(Action<string> answer, Func<string> text)
    {
        if (Answers == AnswerKind.Never)
            return;
        LateAnswer.Give(Answers == AnswerKind.Late ? (float)StandIns.Web.Lateness.TotalSeconds : Delay, () =>
        {
            var said = Answers == AnswerKind.Wrong ? "<html>" : text();
            answer(said);
            if (Answers == AnswerKind.Twice)
                answer(said);
        });
    }
}
