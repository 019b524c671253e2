using System.Globalization;

namespace Shopvane;

/// <summary>The lucky wheel. Three turns a day are free, and what each brings is decided before the wheel turns.</summary>
public class SocialDailyBonusManager_New : SavedComponent
{
    public const int TOTALROUND = 3;

    private const string Reminder = "rivermaid_returned", DateFormat = "yyyy/MM/dd H:mm:ss", GiftType = "3";

    private static readonly PerRun<List<PrizeWheelReward>> rewards = new(static () =>
        [.. Table("Asset_PrizeWheelReward").Rows<PrizeWheelReward>("Rewards>0>Reward")]);

    private OrderedDictionary<string, int> giftChances = [];
    private string lastPlayed = "1949/10/01 0:00:00";
    private int numSpinsCurRound;

    /// <summary>Not used any more, but kept for saved games that have it.</summary>
    private int numGiftFreeCurRound;

    /// <summary>The packages beside the wheel can be bought more or less often than before.</summary>
    public static event Action? GiftBuyNumChanged;

    public static SocialDailyBonusManager_New? Instance { get; private set; }

    /// <summary>The prizes, as they lie on the wheel.</summary>
    public static List<PrizeWheelReward> Rewards => rewards.Value;

    /// <summary>The price in gems for a turn when no free one is left.</summary>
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

    /// <summary>Draws a prize by the chances that the player can read.</summary>
    /// <param name="random">Returns a number from 0 to below the one that it gets.</param>
    public static PrizeWheelReward Choose(IReadOnlyList<PrizeWheelReward> prizes, Func<int, int> random) =>
        Weighted.Pick(prizes, static prize => prize.rate, random)!;

    /// <summary>Uses up a free turn, if there is one, and promises the prize: the player has it whatever happens while the wheel turns.</summary>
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
        RemindOfTomorrow();
        WQGameManager.RequestSaveUserBlob();
        return prize;
    }

    public int ChancesOf(int gift)
    {
        BeginDay();
        return giftChances.GetValueOrDefault($"{gift}");
    }

    public override void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        base.RestoreFromBlobData(membersAndValues);
        RemindOfTomorrow();
    }

    protected override void Exchange(SavedFields fields)
    {
        lastPlayed = fields.Value("lastPlayedDateTime", lastPlayed, lastPlayed);
        numSpinsCurRound = fields.Value("numSpinsCurRound", numSpinsCurRound);
        fields.Value("numSpinsTotalRound", TOTALROUND);
        numGiftFreeCurRound = fields.Value("numGiftFreeCurRound", numGiftFreeCurRound);
        giftChances = fields.Counts("numGiftBuyList", giftChances);
    }

    /// <summary>Brings the free turns of a new day. Going back to yesterday brings none, and tomorrow's come all the same.</summary>
    private void BeginDay()
    {
        (var last, lastPlayed) = (lastPlayed, Today);
        if (string.CompareOrdinal(last, lastPlayed) >= 0)
            return;
        numSpinsCurRound = 0;
        foreach (var gift in IAPManager_New.GetGiftListByType(GiftType))
            giftChances[$"{gift.id}"] = Math.Max(1, giftChances.GetValueOrDefault($"{gift.id}"));
        GiftBuyNumChanged?.Invoke();
    }

    /// <summary>The next free turns come at midnight, but the player is reminded of them at this hour.</summary>
    private void RemindOfTomorrow()
    {
        NotificationManager.Instance?.RemoveLocalNotification(NotificationSubtype.Others, Reminder);
        if (numSpinsCurRound == TOTALROUND)
            NotificationManager.Instance?.AddLocalNotification(
                NotificationSubtype.Others, 2, Reminder, VLoc.T("App", Reminder) ?? "", WQTime.CurrentUnix() + WQTime.DAY, NotificationAggregation.None, "");
    }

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
