using System.Collections;
using System.Globalization;

namespace Shopvane;

/// <summary>
/// The flip-card game: nine cards, and nine rewards in a fixed order. Whichever card is turned, the next reward
/// comes, but two of the cards also hide a friend who adds coins. A player who watches these two while they are
/// shuffled finds them again. The first turn is free, and each later one costs twice as much as the one before.
/// </summary>
public class MagicCardDialog : CardDeal<MagicCardGroupItem>
{
    private const int DealsPerDay = 20, MostForAll = 458, FriendsCoins = 50;
    private const int CardsPage = 53;
    private const int PlayerWithHelp = 4, LeastGems = 10;
    private const string Helped = "MagicCardHelped", Deals = "MagicCardFirst", DealsThatDay = "MagicCardAmount", LastDay = "MagicCardLastTime";

    /// <summary>The list of the nine rewards, with the price of each turn. Its first child is the template of all.</summary>
    public Grid prizes;

    public SceneObject GuideModeDialog;
    public Label labelNum, friendLabel, GuideLabel, priceForAll;
    public Button AllButton;

    private MagicCardContent? deck;
    private int validTime, multiplier = 1;
    private bool getAllReward;
    private double cdTime;

    /// <summary>The open game, if any.</summary>
    public static MagicCardDialog? Instance { get; private set; }

    /// <summary>How many cards have been turned.</summary>
    public int MagicCardSetp { get; private set; }

    protected override float SecondsOpen => 3f;

    protected override bool CanBeFollowed => true;

    private bool IsOver => MagicCardSetp >= MagicCardContent.Size;

    private int NextPrice => PriceOf(MagicCardSetp + 1);

    /// <summary>The price of all cards that are left. It is never higher than turning them one by one.</summary>
    private int PriceForAll => Math.Min(MostForAll, Enumerable.Range(MagicCardSetp + 1, MagicCardContent.Size - MagicCardSetp).Sum(PriceOf));

    private bool IsTurningAll => getAllReward && !IsOver;

    private static int DealsToday => OnceADay.IsFromToday(LastDay) ? Prefs.GetInt(DealsThatDay) : 0;

    private static int FriendsGift => DailyCoins.RoundGrown(InventoryHelper.SoftCurrency, FriendsCoins);

    public override void Start()
    {
        base.Start();
        Instance = this;
        validTime = Math.Max(0, DealsPerDay - DealsToday);
        deck = MagicCardContent.All is { Count: > 0 } decks ? decks[Prefs.GetInt(Deals) % decks.Count].Grown() : null;
        Deal();
        GuideModeDialog.Active = false;
        friendLabel.Text = GameText.Of("card_friends", LocaleFormatter.formatNumber(FriendsGift));
        Refresh();
    }

    public override void Update()
    {
        if (!IsTurningAll || Clock.RealTime < cdTime)
            return;
        cdTime = Clock.RealTime + 1.0;
        TurnNext();
    }

    public void Touch(MagicCardGroupItem card)
    {
        if (getAllReward || IsOverForToday())
            return;
        HideMagicCardView();
        if (State != MagicCardDialogState.PlayState || card.isSelect)
            return;
        var price = NextPrice;
        if (price == 0)
            Turn(card, 0);
        else
            Ask(GameText.Of("card_pay"), (GameText.Of("card_turn_for", price), () => Pay(card, price)), (GameText.Of("card_not_now"), null));
    }

    [Callable]
    public void OnOpenAllButtonClick()
    {
        if (getAllReward || IsOver || IsOverForToday())
            return;
        if (State != MagicCardDialogState.PlayState)
            HideMagicCardView();
        else if (InventoryHelper.CountOf(InventoryHelper.HardCurrency) >= PriceForAll)
            LargeSum.Ask(InventoryHelper.HardCurrency, PriceForAll, () => TryPayForAll());
        else
            OfferGems(PriceForAll, () => TryPayForAll());
    }

    /// <summary>Cards that are paid for are turned before the dialog closes.</summary>
    public override void OnCloseButtonClick()
    {
        while (IsTurningAll)
            TurnNext();
        Get<FairGame>()!.Close();
    }

    /// <summary>A beginner who leaves with hardly any gems gets a few, once.</summary>
    [Callable]
    public static void OnDialogClosing()
    {
        if (WQLevelManager.CurLevel > PlayerWithHelp
            || InventoryHelper.CountOf(InventoryHelper.HardCurrency) >= LeastGems
            || InventoryHelper.GetFlag(Helped) > 0)
            return;
        InventoryHelper.SetFlag(Helped, 1);
        InventoryHelper.SetItemMinimumTo("currency", InventoryHelper.HardCurrency, LeastGems, "MagicCardConfimKeyEnough");
    }

    private static int PriceOf(int turn) => turn == 1 ? 0 : 1 << (turn - 1);

    /// <summary>Counts a deal when its first card is turned. Until then the same deck stays, so that nobody can come back for a better one.</summary>
    private static void CountDeal()
    {
        Prefs.SetInt(Deals, Prefs.GetInt(Deals) + 1);
        Prefs.SetInt(DealsThatDay, DealsToday + 1);
        Prefs.SetString(LastDay, Clock.LocalNow.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture));
        Prefs.Save();
    }

    /// <summary>Puts a friend on two of the cards.</summary>
    private void Deal()
    {
        var friends = 0;
        for (var i = 0; i < CardObject.Length; i++)
        {
            var isFriend = friends < 2 && (Rng.Range(0, 100) < 30 || CardObject.Length - i <= 2 - friends);
            CardObject[i].ShowFriend(isFriend ? ++friends : 0, FriendsGift);
        }
    }

    private bool IsOverForToday()
    {
        if (validTime > 0)
            return false;
        HideMagicCardView();
        ToasterHelper.ShowInfoToaster(GameText.Of("card_enough"), 1.5f);
        return true;
    }

    /// <summary>Checks everything again, as the question may have been open for a while.</summary>
    private void Pay(MagicCardGroupItem card, int price)
    {
        if (card.isSelect || IsOver || getAllReward)
            return;
        if (InventoryHelper.CountOf(InventoryHelper.HardCurrency) < price)
            OfferGems(price, null);
        else
            Turn(card, price);
    }

    private bool TryPayForAll()
    {
        if (this == null || getAllReward || IsOver || InventoryHelper.CountOf(InventoryHelper.HardCurrency) < PriceForAll)
            return false;
        InventoryHelper.Currency!.Remove(InventoryHelper.HardCurrency, PriceForAll, "MagicCardRemove");
        getAllReward = true;
        var times = multiplier;
        foreach (var reward in deck!.MagicCard.Skip(MagicCardSetp))
            if (Amount(reward, ref times) is > 0 and var amount)
                InventoryHelper.Promise(reward.key, amount);
        foreach (var card in CardObject)
            if (card is { SpecialNum: > 0, isSelect: false })
                InventoryHelper.Promise(InventoryHelper.SoftCurrency, FriendsGift);
        WQEngineNotifications.RaiseSound("sndRewardRain");
        Refresh();
        return true;
    }

    private void TurnNext() => Turn(Array.Find(CardObject, static card => !card.isSelect)!, 0);

    private void Turn(MagicCardGroupItem card, int price)
    {
        if (MagicCardSetp == 0)
            CountDeal();
        if (price > 0)
            InventoryHelper.Currency!.Remove(InventoryHelper.HardCurrency, price, "MagicCardRemove");
        var reward = deck!.MagicCard[MagicCardSetp++];
        var amount = Amount(reward, ref multiplier);
        card.ShowReward(reward, amount);
        card.Choose();
        var place = card.Owner.Position;
        if (card.SpecialNum > 0)
            Give(InventoryHelper.SoftCurrency, FriendsGift);
        if (amount > 0)
        {
            Give(reward.key, amount);
            var isCoins = reward.key == InventoryHelper.SoftCurrency;
            GameCenter.SendConsumeTypeLog(118, isCoins ? amount : 0, isCoins ? 0 : amount, CardsPage, -9999);
        }
        else if (Prefs.GetInt("MagicCardGuide") == 0)
            StartRoutine(ShowFirstDoubleMessage(reward.num));
        Refresh();

        void Give(string item, int count)
        {
            if (getAllReward)
                InventoryHelper.KeepPromise(item, count);
            Prizes.Give(item, count, "MagicCard", place);
        }
    }

    /// <summary>The amount that a reward pays; 0 for a card that multiplies the next one.</summary>
    private static int Amount(MagicCardItem reward, ref int multiplier)
    {
        var times = multiplier;
        multiplier = !reward.IsDouble ? 1 : times == 1 ? reward.num : times + reward.num;
        return reward.IsDouble ? 0 : reward.num * times;
    }

    private void Refresh()
    {
        labelNum.Text = GameText.Of("card_rounds", validTime);
        AllButton.IsUsable = !getAllReward && !IsOver;
        if (AllButton.IsUsable)
            priceForAll.Text = LocaleFormatter.formatNumber(PriceForAll);
        var times = 1;
        prizes.Fill<MagicCardPrize, MagicCardItem>(deck?.MagicCard ?? [], (row, reward) =>
        {
            var factor = times > 1 ? $" ×{times}" : "";
            var words = Amount(reward, ref times) > 0 ? LocaleFormatter.formatNumber(reward.num) + factor : GameText.Of("card_next_prize", times);
            row.Show(reward, words, PriceOf(reward.id), MagicCardSetp + 1);
        });
    }

    /// <summary>Offers the smallest amount of gems that is enough for a price.</summary>
    private static void OfferGems(int price, Action? then)
    {
        var missing = price - InventoryHelper.CountOf(InventoryHelper.HardCurrency);
        if (IAPManager_New.StoreCurrencyList.Where(HasEnough).MinBy(static row => row.items[0].amount) is not { } gems)
        {
            WQEngineNotifications.RaiseNeedMorePremiumCurrency("magiccard", "magiccard", price);
            return;
        }
        PaymentSDK.doCharge(gems.payid, CardsPage, Currency.Words(gems.items), () =>
        {
            Prizes.Give(gems.items, "shopItemGrid", Vector3.Zero);
            then?.Invoke();
        }, picture: gems.icon);

        bool HasEnough(StoreCurrency row) =>
            row is { payid: > 0, items: [{ key: var item, amount: var amount }] } && item == InventoryHelper.HardCurrency && amount >= missing;
    }

    /// <summary>Explains the first card that multiplies.</summary>
    private IEnumerator ShowFirstDoubleMessage(int times)
    {
        Prefs.SetInt("MagicCardGuide", 1);
        Prefs.Save();
        GuideLabel.Text = VLoc.T2("App", "MagicCardMessage", "num", times) ?? "";
        GuideModeDialog.Active = true;
        yield return Wait.Seconds(5f);
        GuideModeDialog.Active = false;
    }

    private static void Ask(string text, params (string Text, Action? Run)[] answers)
    {
        if (WQGenericMultifunctionDialog.Open("", text, Array.ConvertAll(answers, static a => a.Text)) is not { } question)
            return;
        question.DismissOnAnyButton = question.DismissOnFocusOutside = true;
        question.SetButtonCallbacks(Array.ConvertAll(answers, static a => a.Run)).HardwareBackButtonIndex = Array.FindIndex(answers, static a => a.Run is null);
    }
}
