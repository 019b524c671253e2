using System.Globalization;

namespace Shopvane;

/// <summary>The lucky wheel: three turns a day are free, and what each brings is decided before it turns.</summary>
public class SocialDailyBonusManager_New : SavedComponent
{
    public const int TOTALROUND = 3;

    private const string Reminder = "rivermaid_returned", DateFormat = "yyyy/MM/dd H:mm:ss", GiftType = "3";

    private static readonly PerRun<List<PrizeWheelReward>> rewards = new(static () =>
        [.. Table("Asset_PrizeWheelReward").Rows<PrizeWheelReward>("Rewards>0>Reward")]);

    private OrderedDictionary<string, int> giftChances = [];
    private string lastPlayed = "1949/10/01 0:00:00";
    private int numSpinsCurRound;

    /// <summary>Kept for saved games that have it.</summary>
    private int numGiftFreeCurRound;

    public static SocialDailyBonusManager_New? Instance { get; private set; }

    /// <summary>How often the packages beside the wheel can be bought.</summary>
    public static event Action? GiftBuyNumChanged;

    /// <summary>As they lie on the wheel.</summary>
    public static List<PrizeWheelReward> Rewards => rewards.Value;

    /// <summary>In gems, for a turn beyond those that are free.</summary>
    public static int SpinPrice => WQProtoDatabase.GetSetting("SocialDailyBonusTimerBuyThroughCost") is { } price ? (int)price : 0;

    public int SpinsLeft
    {
        get
        {
            BeginDay();
            return TOTALROUND - numSpinsCurRound;
        }
    }

    private static string Today => Clock.LocalNow.Date.ToString(DateFormat, CultureInfo.InvariantCulture);

    public override void Attached() => Instance = this;

    public override void Awake() => GiftPackageDialog_Small.Bought += OnGiftBought;

    public override void OnDestroy() => GiftPackageDialog_Small.Bought -= OnGiftBought;

    /// <summary>By the rates that the player can read.</summary>
    /// <param name="random">From 0 up to the number that it is given.</param>
    public static PrizeWheelReward Choose(IReadOnlyList<PrizeWheelReward> prizes, Func<int, int> random)
    {
        var chosen = random(prizes.Sum(static prize => prize.rate));
        return prizes.First(prize => (chosen -= prize.rate) < 0);
    }

    /// <summary>Uses up a free turn, if there is one, and promises the prize: it is the player's whatever happens while the wheel turns.</summary>
    public PrizeWheelReward ChoosePrize()
    {
        if (SpinsLeft > 0)
            numSpinsCurRound++;
        InventoryHelper.Flags?.Add("totalRivermaid", 1, "Achievements");
        var prize = Choose(Rewards, static all => Rng.Range(0, all));
        if (prize.IsThing)
            InventoryHelper.Promise(prize.itemId, prize.amount);
        else
            ChangeChances(prize.itemId, 1);
        if (SpinsLeft == 0)
            NotificationManager.Instance?.AddLocalNotification(
                NotificationSubtype.Others, 2, Reminder, VLoc.T("App", Reminder) ?? "", WQTime.DayEndSeconds(), NotificationAggregation.None, "");
        WQGameManager.RequestSaveUserBlob();
        return prize;
    }

    public int ChancesOf(int gift)
    {
        BeginDay();
        return giftChances.GetValueOrDefault($"{gift}");
    }

    protected override void Exchange(SavedFields fields)
    {
        lastPlayed = fields.Value("lastPlayedDateTime", lastPlayed, lastPlayed);
        // After a clock that was ahead nobody waits longer than until tomorrow.
        if (fields.IsReading && IsBefore(Today, lastPlayed))
            lastPlayed = Today;
        numSpinsCurRound = fields.Value("numSpinsCurRound", numSpinsCurRound);
        fields.Value("numSpinsTotalRound", TOTALROUND);
        numGiftFreeCurRound = fields.Value("numGiftFreeCurRound", numGiftFreeCurRound);
        giftChances = fields.Counts("numGiftBuyList", giftChances);
    }

    /// <summary>A clock that is set back brings no new turns.</summary>
    private void BeginDay()
    {
        if (!IsBefore(lastPlayed, Today))
            return;
        (lastPlayed, numSpinsCurRound) = (Today, 0);
        foreach (var gift in IAPManager_New.GetGiftListByType(GiftType))
            giftChances[$"{gift.id}"] = Math.Max(1, giftChances.GetValueOrDefault($"{gift.id}"));
        GiftBuyNumChanged?.Invoke();
    }

    /// <summary>Of two days as they are written here.</summary>
    private static bool IsBefore(string day, string other) => string.CompareOrdinal(day, other) < 0;

    private void OnGiftBought(Currency gift)
    {
        if (gift.type == GiftType)
            ChangeChances($"{gift.id}", -1);
    }

    private void ChangeChances(string gift, int offset)
    {
        giftChances[gift] = Math.Max(0, giftChances.GetValueOrDefault(gift) + offset);
        GiftBuyNumChanged?.Invoke();
        WQGameManager.RequestSaveUserBlob();
    }

    private static XmlTable Table(string name) => new(Assets.Load<TextAsset>("config/shop/" + name)!.Text, name);
}
