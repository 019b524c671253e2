using System.Globalization;
using QXGame;

namespace QXFamily;

/// <summary>What the family gives its members, and what the player has taken already. Days and weeks go by the server's clock.</summary>
public static class FamilyGifts
{
    /// <summary>How many weekly chests there are, and what the player has to contribute for each further one.</summary>
    public const int Tiers = 5, SharePerTier = 50;

    private const string WeekGift = "Family_ConGiftWeek", WeekKnown = "Family_ConWeekGift_Clear", DayForm = "yyyy-MM-dd HH:mm:ss";

    /// <summary>Weeks are counted from this Monday.</summary>
    private static readonly DateTime FirstWeek = new(2017, 1, 2);

    private static readonly FamilyGiftType[] Daily = [FamilyGiftType.SigninGift, FamilyGiftType.WelfareGift];

    private static FamilyInfoMgr Family => FamilyInfoMgr.Instance;

    /// <summary>How many gifts can be taken now.</summary>
    public static int Waiting => !Family.HasFamily ? 0
        : Daily.Count(CanTake) + (Ranking is null ? 0 : 1) + Enumerable.Range(1, Tiers).Count(CanTakeWeek);

    /// <summary>Whether anything waits that the player has earned with the family, and would lose by leaving it.</summary>
    public static bool HasEarned => RankAward.OfFamilies.Any() || FamilyTaskContent.IsBoxReady || Enumerable.Range(1, Tiers).Any(CanTakeWeek);

    /// <summary>The prize for the family's place last week, while it waits.</summary>
    public static RankAward? Ranking => RankAward.All.FirstOrDefault(static award => award.Type == RankType.FAMILYLEVEL);

    /// <summary>How long it is until the family's next place is known.</summary>
    public static TimeSpan UntilMonday => WQTime.getServerTime() is var now ? now.Date.AddDays(1 + (7 - (int)now.DayOfWeek) % 7) - now : default;

    /// <summary>The gifts that can be taken now, as the book shows them, with the free one of today's boxes.</summary>
    public static IEnumerable<Deed> Deeds()
    {
        if (!Family.HasFamily)
            yield break;
        foreach (var type in Daily)
            if (CanTake(type) && Of(type) is { } gift)
                yield return ToDeed($"family_{type}", gift, () => Take(type));
        for (var tier = 1; tier <= Tiers; tier++)
            if (tier is var reached && CanTakeWeek(reached) && FamilyConfManager.GetGift(FamilyGiftType.ConWeekGift, level: reached) is { } chest)
                yield return ToDeed($"family_week_{reached}", chest, () => TakeWeek(reached));
        if (FamilyTaskContent.IsBoxReady)
            yield return new Deed("family_box", "chest-wood-closed", VLoc.T("Dialogs", "FamilyBoxes_Title") ?? "", 1, 1)
            {
                Collect = FamilyTaskBonusRewardsDialog.OpenFirst,
            };
    }

    public static FamilyGiftConf? Of(FamilyGiftType type) => FamilyConfManager.GetGift(type, type == FamilyGiftType.WelfareGift ? (int)Family.mSelf.job : 0);

    public static bool CanTake(FamilyGiftType type) => !OnceADay.IsFromToday(KeyOf(type), WQTime.getServerTime());

    /// <summary>Takes a gift of the day; null if it was taken already.</summary>
    public static FamilyGiftConf? Take(FamilyGiftType type)
    {
        if (!CanTake(type) || Of(type) is not { } gift)
            return null;
        if (type != FamilyGiftType.WelfareGift)
            FmRequest.Send(type == FamilyGiftType.SigninGift ? NetProtocols.C_UI_ALLY_BOX_SIGN : NetProtocols.C_UI_ALLY_AD);
        Prefs.SetString(KeyOf(type), WQTime.getServerTime().ToString(DayForm, CultureInfo.InvariantCulture));
        return gift;
    }

    public static bool IsWeekTaken(int tier)
    {
        BeginWeek();
        return Prefs.GetInt(WeekGift + tier) == 1;
    }

    public static bool CanTakeWeek(int tier) => IsReached(tier) && !IsWeekTaken(tier);

    public static FamilyGiftConf? TakeWeek(int tier)
    {
        if (!CanTakeWeek(tier) || FamilyConfManager.GetGift(FamilyGiftType.ConWeekGift, level: tier) is not { } gift)
            return null;
        Prefs.SetInt(WeekGift + tier, 1);
        return gift;
    }

    public static int WeekOf(DateTime time) => (int)Math.Ceiling(Math.Ceiling((time - FirstWeek).TotalDays) / 7d);

    /// <summary>Gives a gift. The one for the member's job may bring an extra.</summary>
    public static void Give(FamilyGiftConf gift, SceneObject from)
    {
        var isLucky = gift.type == (int)FamilyGiftType.WelfareGift && Rng.Range(0, 100) >= gift.odds;
        Prizes.Give([.. gift.Goods, .. isLucky ? gift.extra ?? [] : []], "FamilyGift", from.Position);
        WQEngineNotifications.RaiseSound("sndGift");
        WQGameManager.RequestSaveUserBlob();
    }

    private static Deed ToDeed(string key, FamilyGiftConf gift, Func<FamilyGiftConf?> take) => new(key, gift.icon, VLoc.T("Dialogs", gift.name) ?? "", 1, 1)
    {
        Rewards = Prize.Amounts(gift.Goods),
        Collect = place =>
        {
            if (take() is { } taken)
                Give(taken, place);
        },
    };

    private static bool IsReached(int tier) => Family.mLocalPropersity >= tier * SharePerTier;

    /// <summary>Closes the chests in a new week, but not when the clock was set back over a Monday: the player's contribution would open them again.</summary>
    private static void BeginWeek()
    {
        var week = WeekOf(WQTime.getServerTime());
        if (int.TryParse(Prefs.GetString(WeekKnown), out var known) && known - week is 0 or 1)
            return;
        Prefs.SetString(WeekKnown, $"{week}");
        for (var tier = 1; tier <= Tiers; tier++)
            Prefs.SetInt(WeekGift + tier, 0);
    }

    private static string KeyOf(FamilyGiftType type) => "Family_" + type;
}
