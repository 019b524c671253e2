namespace Shopvane;

public partial class GameCenter
{
    private const string LastSwitches = "LastSwitches";

    private static readonly string[] SwitchNames =
    [
        "commentCount", "IsMonthcardbuyed", "MonthcardCollect", "IsMonthcardbuyedCu", "MonthcardCollectCu", "ShowBtUI", "iscode", "ShowGiftsbox",
        "GeneralControl", "Youlechang", "CatchCowRatio", "IsShowCMMonthlyGift", "monthGiftPriceRange", "video_reward_key", "video_reward_coin", "HollarinLoad",
    ];

    /// <summary>Whether the publisher's switches have arrived.</summary>
    public bool gotParamPacks { get; private set; }

    public int statuss { get; private set; }

    /// <summary>All switches by name; null until an answer came.</summary>
    [Runtime]
    public OrderedMap? param { get; private set; }

    /// <summary>Called after each answer with switches.</summary>
    public Action? packageRefreshCallBack { get; set; }

    /// <summary>"0" refuses this version of the game.</summary>
    public string HollarinLoad { get; private set; } = "0";

    public int ShowBtUI { get; private set; } = 1;

    /// <summary>1 when players can enter gift codes.</summary>
    public int isCode { get; private set; }

    public string ShowGiftsbox { get; private set; } = "";

    /// <summary>Ids of the mini-games that are open, with "_" between them.</summary>
    public string Youlechang { get; private set; } = "0";

    public float CatchCowRatio { get; private set; } = 1f;

    public bool IsShowCMMonthlyGift { get; private set; }

    public string monthGiftPriceRange { get; private set; } = "0,0";

    /// <summary>How many gems a watched video pays.</summary>
    public int video_reward_key { get; private set; } = 2;

    public int video_reward_coin { get; private set; } = 200;

    public int theMonthCardLeftDay { get; private set; }

    public bool isMonthCardBuyed { get; private set; }

    public bool isTodayGiftCanRecieve { get; private set; }

    public int theMonthCardLeftDay2 { get; private set; }

    public bool isMonthCardBuyed2 { get; private set; }

    public bool isTodayGiftCanRecieve2 { get; private set; }

    /// <summary>Asks for the switches again.</summary>
    public void GetPackList()
    {
        if (GoogleSymble.isGoogle)
            packsCallback(Json.Write(new OrderedMap { ["status"] = 1L, ["param"] = RemoteSwitches() }));
        else
            Sdk?.getPacksListT(answer =>
            {
                if (this != null)
                    packsCallback(answer);
            });
    }

    /// <summary>Uses the switches of an earlier start. False if there are none, or if they refused this version.</summary>
    public bool TakeLastSwitches()
    {
        if (Json.ReadMap(Prefs.GetString(LastSwitches)) is not { } last || SavedValue.Read(last, "HollarinLoad", "1") == "0")
            return false;
        if (kelbId == 0)
            GetUid();
        Read(last);
        // Offers may be over by now.
        param ??= [];
        return gotParamPacks = true;
    }

    internal void Read(OrderedMap switches)
    {
        Prefs.SetString("commentCount", Text("commentCount", "-1"));
        theMonthCardLeftDay = Int("IsMonthcardbuyed");
        isMonthCardBuyed = theMonthCardLeftDay > 0;
        isTodayGiftCanRecieve = Flag("MonthcardCollect");
        RememberMonthCard("MonthcardBuy", theMonthCardLeftDay, isTodayGiftCanRecieve);
        theMonthCardLeftDay2 = Int("IsMonthcardbuyedCu");
        isMonthCardBuyed2 = theMonthCardLeftDay2 > 0;
        isTodayGiftCanRecieve2 = Flag("MonthcardCollectCu");
        RememberMonthCard("MonthcardBuy2", theMonthCardLeftDay2, isTodayGiftCanRecieve2);
        ShowBtUI = Int("ShowBtUI", 1);
        isCode = Int("iscode");
        ShowGiftsbox = Text("ShowGiftsbox");
        showsPaidOffers = Text("GeneralControl", "0") != "0";
        Youlechang = Text("Youlechang", "0");
        CatchCowRatio = Int("CatchCowRatio", 100) / 100f;
        IsShowCMMonthlyGift = Int("IsShowCMMonthlyGift") == 1;
        monthGiftPriceRange = Text("monthGiftPriceRange", "0,0");
        video_reward_key = Int("video_reward_key", 2);
        video_reward_coin = Int("video_reward_coin", 200);
        HollarinLoad = Text("HollarinLoad", "1");

        // A switch that cannot be read must not keep the player out.
        int Int(string key, int standard = 0) => SavedValue.Read(switches, key, standard);
        string Text(string key, string standard = "") => SavedValue.Read(switches, key, standard);
        // Some flags are sent as numbers, others as words.
        bool Flag(string key) => bool.TryParse(Text(key), out var isOn) ? isOn : Int(key) > 0;
    }

    /// <summary>Abroad each switch is asked for by name.</summary>
    private static OrderedMap RemoteSwitches()
    {
        var switches = new OrderedMap();
        foreach (var name in SwitchNames)
            if (Overseas?.getRemoteStringParam(name) is { Length: > 0 } value)
                switches[name] = value;
            else if (toldSwitches.Value.GetValueOrDefault(name) is { } told)
                switches[name] = told;
        return switches;
    }

    private void packsCallback(string answer)
    {
        QxLog.Info("packsCallback_param: " + answer);
        if (Json.ReadMap(answer) is { } packs)
        {
            statuss = QXUtil.GetOrDefault(packs, "status", 0);
            if (packs.GetValueOrDefault("param") is not OrderedMap switches)
                return;
            param = switches;
            if (statuss == 0)
            {
                RestoreMonthCards();
                return;
            }
            Read(switches);
            gotParamPacks = true;
            Prefs.SetString(LastSwitches, Json.Write(switches));
            Prefs.Save();
        }
        else
        {
            QxLog.Error("The publisher's switches cannot be read");
            RestoreMonthCards();
            param ??= [];
        }
        packageRefreshCallBack?.Invoke();
    }

    private static void RememberMonthCard(string key, int daysLeft, bool canCollect) => Prefs.SetString(key, $"{daysLeft}_{(canCollect ? 1 : 0)}");

    /// <summary>Without an answer of the publisher the month cards are as they were last time.</summary>
    private void RestoreMonthCards()
    {
        (theMonthCardLeftDay, isTodayGiftCanRecieve) = Stored("MonthcardBuy");
        isMonthCardBuyed = theMonthCardLeftDay > 0;
        (theMonthCardLeftDay2, isTodayGiftCanRecieve2) = Stored("MonthcardBuy2");
        isMonthCardBuyed2 = theMonthCardLeftDay2 > 0;

        static (int DaysLeft, bool CanCollect) Stored(string key) =>
            Prefs.GetString(key).Split('_') is [var days, var collect] && int.TryParse(days, out var left) ? (left, collect == "1") : default;
    }
}
