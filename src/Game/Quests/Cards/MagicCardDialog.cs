using System.Collections;
using System.Globalization;

namespace Shopvane;

/// <summary>
/// The flip-card game: nine cards, nine rewards with their numbers. Whichever card is turned, the next number comes. The first turn is
/// free, each later one costs twice as much as the one before.
/// </summary>
public class MagicCardDialog : CardDeal<MagicCardGroupItem>
{
    private const int DealsPerDay = 20, PriceForAll = 458, PriceOfFriend = 200, LeastFriendGift = 185, MostFriendGift = 200;
    private const int GemsPayPoint = 15, GemsRow = 8, CardsPage = 53;
    private const int PlayerWithHelp = 4, LeastGems = 10;
    private const string Helped = "MagicCardHelped";

    public SceneObject TitleGroup, GuideModeDialog, Price;
    public Label TitleLabel, labelNum, PriceLabel, FreeLabel, GuideLabel, prizeAmount;

    /// <summary>What the next card brings, whichever it is.</summary>
    public Sprite prizeIcon;
    public Button AllButton;

    private MagicCardContent? deck;
    private List<MagicCardItem> table = [];
    private int validTime, multiplier = 1;
    private bool IsGuideMode, getAllReward;
    private double cdTime;

    /// <summary>The open game.</summary>
    public static MagicCardDialog? Instance { get; private set; }

    /// <summary>How many have been turned.</summary>
    public int MagicCardSetp { get; private set; }

    protected override float SecondsOpen => 3f;

    private bool IsOver => MagicCardSetp >= MagicCardContent.Size;

    private int NextPrice => MagicCardSetp == 0 ? 0 : 1 << MagicCardSetp;

    /// <summary>The player can pay for all at once, and saves something by it.</summary>
    private bool IsAllWorthIt =>
        InventoryHelper.CountOf(InventoryHelper.HardCurrency) >= PriceForAll && (1 << MagicCardContent.Size) - NextPrice > PriceForAll;

    private bool IsTurningAll => getAllReward && !IsOver;

    public override void Start()
    {
        base.Start();
        Instance = this;
        validTime = Math.Max(0, DealsPerDay + 1 - CountDeal());
        deck = ChooseDeck()?.Grown();
        if (deck != null)
            Deal(deck);
        GuideModeDialog.Active = false;
        Refresh();
    }

    public override void Update()
    {
        if (!IsTurningAll || IsGuideMode || Clock.RealTime < cdTime || Array.Find(CardObject, static card => !card.isSelect) is not { } card)
            return;
        cdTime = Clock.RealTime + 1.0;
        Turn(card, 0, false);
    }

    public void Touch(MagicCardGroupItem card)
    {
        if (IsGuideMode || getAllReward || IsOverForToday())
            return;
        HideMagicCardView();
        if (State != MagicCardDialogState.PlayState || card.isSelect)
            return;
        var price = NextPrice + (card.SpecialNum > 0 ? PriceOfFriend : 0);
        if (price == 0)
            Turn(card, 0, false);
        else
            Ask(GameText.Of(card.SpecialNum > 0 ? "card_friend" : "card_pay"), (GameText.Of("card_turn_for", price), () => Pay(card, price)), (GameText.Of("card_not_now"), null));
    }

    [Callable]
    public void OnOpenAllButtonClick()
    {
        if (IsGuideMode || getAllReward || IsOver || IsOverForToday())
            return;
        if (State != MagicCardDialogState.PlayState)
            HideMagicCardView();
        else if (InventoryHelper.CountOf(InventoryHelper.HardCurrency) >= PriceForAll)
            LargeSum.Ask(InventoryHelper.HardCurrency, PriceForAll, () => TryPayForAll());
        else
            OfferGems(() => TryPayForAll());
    }

    [Callable]
    public void LookRecordButtonClick()
    {
        if (!IsGuideMode && !IsTurningAll)
            WQUIManager.Instance?.OpenCustomDialog<MagicCardRecordDialog>()?.Setup(table, MagicCardSetp);
    }

    public override void OnCloseButtonClick()
    {
        if (IsGuideMode || IsTurningAll)
            return;
        // Who has only looked loses nothing.
        if (MagicCardSetp == 0 || IsOver || deck == null || validTime < 1)
        {
            Leave();
            return;
        }
        List<(string, Action?)> answers = [(GameText.Of("card_stay"), null), (GameText.Of("card_give_up"), Leave)];
        if (IsAllWorthIt)
            answers.Add((GameText.Of("card_turn_all", PriceForAll), () => TryPayForAll()));
        Ask(GameText.Of("card_leave"), [.. answers]);
    }

    /// <summary>A beginner does not go home with an empty purse. Once.</summary>
    [Callable]
    public static void OnDialogClosing()
    {
        if (WQLevelManager.CurLevel > PlayerWithHelp || InventoryHelper.CountOf(InventoryHelper.HardCurrency) >= LeastGems || InventoryHelper.GetFlag(Helped) > 0)
            return;
        InventoryHelper.SetFlag(Helped, 1);
        InventoryHelper.SetItemMinimumTo("currency", InventoryHelper.HardCurrency, LeastGems, "MagicCardConfimKeyEnough");
    }

    private static MagicCardContent? ChooseDeck()
    {
        if (MagicCardContent.All is not { Count: > 0 } decks)
            return null;
        if (Prefs.GetInt("MagicCardFirst") != 0)
            return decks[Rng.Range(0, decks.Count)];
        Prefs.SetInt("MagicCardFirst", 1);
        Prefs.Save();
        return decks[0];
    }

    /// <summary>Looking at the cards counts: whoever comes back for better ones comes twenty times a day at most.</summary>
    private static int CountDeal()
    {
        var today = Clock.LocalNow.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
        var count = Prefs.GetString("MagicCardLastTime") == today ? Prefs.GetInt("MagicCardAmount") + 1 : 1;
        Prefs.SetInt("MagicCardAmount", count);
        Prefs.SetString("MagicCardLastTime", today);
        Prefs.Save();
        return count;
    }

    /// <summary>All lie there in the order in which they will come. Two of the cards show a friend.</summary>
    private void Deal(MagicCardContent cards)
    {
        table = cards.MagicCard;
        var friends = 0;
        for (var i = 0; i < table.Count; i++)
        {
            var isFriend = friends < 2 && (Rng.Range(0, 100) < 30 || table.Count - i <= 2 - friends);
            CardObject[i].Deal(table[i], isFriend ? ++friends : 0);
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

    /// <summary>The question may have been open for a while: all is looked at again.</summary>
    private void Pay(MagicCardGroupItem card, int price)
    {
        if (card.isSelect || IsOver || getAllReward || IsGuideMode)
            return;
        if (InventoryHelper.CountOf(InventoryHelper.HardCurrency) < price)
            OfferGems(null);
        else
            Turn(card, price, card.SpecialNum > 0);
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
        WQEngineNotifications.RaiseSound("sndRewardRain");
        Refresh();
        return true;
    }

    private void Turn(MagicCardGroupItem card, int price, bool hasFriendGift)
    {
        if (price > 0)
            InventoryHelper.Currency!.Remove(InventoryHelper.HardCurrency, price, "MagicCardRemove");
        var reward = deck!.MagicCard[MagicCardSetp++];
        card.Show(reward, true);
        card.Choose();
        var place = card.Owner.Position;
        if (hasFriendGift)
            Prizes.Give(InventoryHelper.HardCurrency, Rng.Range(LeastFriendGift, MostFriendGift), "MagicCard", place);
        if (Amount(reward, ref multiplier) is > 0 and var amount)
        {
            if (getAllReward)
                InventoryHelper.KeepPromise(reward.key, amount);
            Prizes.Give(reward.key, amount, "MagicCard", place);
            var isCoins = reward.key == InventoryHelper.SoftCurrency;
            GameCenter.SendConsumeTypeLog(118, isCoins ? amount : 0, isCoins ? 0 : amount, CardsPage, -9999);
        }
        else if (Prefs.GetInt("MagicCardGuide") == 0)
            StartRoutine(ShowFirstDoubleMessage(reward.num));
        Refresh();
    }

    /// <summary>0 for a card that multiplies the next reward.</summary>
    private static int Amount(MagicCardItem reward, ref int multiplier)
    {
        var times = multiplier;
        multiplier = !reward.IsDouble ? 1 : times == 1 ? reward.num : times + reward.num;
        return reward.IsDouble ? 0 : reward.num * times;
    }

    private void Refresh()
    {
        TitleGroup.Active = multiplier > 1 || MagicCardSetp == 0;
        TitleLabel.Text = multiplier > 1 ? GameText.Of("card_next_prize", multiplier) : GameText.Of("card_title");
        labelNum.Text = GameText.Of("card_rounds", validTime);
        ShowNextPrize();
        PriceLabel.Text = NextPrice.ToString(CultureInfo.InvariantCulture);
        Price.Active = !IsOver && !getAllReward && NextPrice > 0;
        FreeLabel.Owner.Active = !Price.Active;
        FreeLabel.Text = GameText.Of(IsOver ? "card_done" : "VFreeUnlock");
        AllButton.IsUsable = !getAllReward && !IsOver;
    }

    private void ShowNextPrize()
    {
        prizeIcon.Owner.Active = prizeAmount.Owner.Active = !IsOver && deck != null;
        if (IsOver || deck?.MagicCard[MagicCardSetp] is not { } next)
            return;
        var times = multiplier;
        var amount = Amount(next, ref times);
        prizeIcon.SetSpriteToFit(next.IsDouble ? "flip-card-front-double" : Currency.IconOf(next.key));
        prizeAmount.Text = next.IsDouble ? GameText.Of("card_next_prize", times) : LocaleFormatter.formatNumber(amount);
    }

    private static void OfferGems(Action? then)
    {
        if (IAPManager_New.StoreCurrencyList.Find(static row => row.id == GemsRow) is not { } gems)
        {
            WQEngineNotifications.RaiseNeedMorePremiumCurrency("magiccard", "magiccard", PriceForAll);
            return;
        }
        PaymentSDK.doCharge(GemsPayPoint, CardsPage, Currency.Words(gems.items), () =>
        {
            Prizes.Give(gems.items, "shopItemGrid", Vector3.Zero);
            then?.Invoke();
        }, picture: "gems-crate");
    }

    /// <summary>The first card that multiplies is explained; meanwhile nothing else can be done.</summary>
    private IEnumerator ShowFirstDoubleMessage(int times)
    {
        IsGuideMode = true;
        yield return Wait.Seconds(2f);
        GuideLabel.Text = VLoc.T2("App", "MagicCardMessage", "num", times) ?? "";
        GuideModeDialog.Active = true;
        yield return Wait.Seconds(2f);
        IsGuideMode = false;
        Prefs.SetInt("MagicCardGuide", 1);
        Prefs.Save();
        yield return Wait.Seconds(1f);
        GuideModeDialog.Active = false;
    }

    private void Leave()
    {
        WQUIManager.CloseDialog(Owner);
        WQEngineNotifications.RaiseOpenGameCenter();
    }

    private static void Ask(string text, params (string Text, Action? Run)[] answers)
    {
        if (WQGenericMultifunctionDialog.Open("", text, Array.ConvertAll(answers, static a => a.Text)) is not { } question)
            return;
        question.DismissOnAnyButton = question.DismissOnFocusOutside = true;
        question.SetButtonCallbacks(Array.ConvertAll(answers, static a => a.Run)).HardwareBackButtonIndex = Array.FindIndex(answers, static a => a.Run is null);
    }
}
