namespace Shopvane;

/// <summary>
/// A gift for every day on which the player comes, in a calendar of seven days. It starts again
/// after a missed day, or after the seventh. The web server knows the gifts and the date.
/// </summary>
public class SignInEveryDay : Component
{
    private const int GiftsOfADay = 3;
    private const float LongestWait = 6f, SecondsAfterStamp = 0.5f, NoticeSeconds = 1.5f;

    /// <summary>What the days bring: the game's own table, until the server has sent another.</summary>
    private static readonly PerRun<List<OrderedMap>> KnownGifts = new(static () =>
        [.. (Json.ReadMap(Assets.Load<TextAsset>("config/sign-in")!.Text)!["reward"] as List<object?>)!.OfType<OrderedMap>()]);

    public SceneObject offLineTip;
    public SceneObject spinnerSun;
    public Button signButton;
    public Label signText;
    public Label tipLabel;
    public SignInDay[] days = [];

    /// <summary>The gifts of the selected day, each with its own picture and label.</summary>
    public Grid rewards;

    public Sprite[] rewardSprites = [];

    public Label[] rewardNames = [];

    /// <summary>Shown beside today's gifts: what the next day brings.</summary>
    public SceneObject tomorrow;
    public Sprite tomorrowIcon;
    public Label tomorrowAmount;

    private List<OrderedMap> rewardList = KnownGifts.Value;
    private int selectIndex = -1, todayIndex, signedDays;
    private DateTime serverTime;
    private bool connecting, isAnswered;

    /// <summary>Called when today's gift has been taken.</summary>
    public static Action<bool>? SignAction { get; set; }

    private bool CanSign => isAnswered && todayIndex >= signedDays;

    /// <summary>Today's gift as a line of the book, while it can be taken.</summary>
    public static IEnumerable<Deed> Deeds()
    {
        var (taken, today) = SignInRecord.Week(WQTime.getServerTime(), KnownGifts.Value.Count);
        return HUD.Instance is { IsGiftWaiting: true } && today >= taken
            ? [new Deed("gift", "sign-in", GameText.Of("ui_DailyGift"), 1, 1)
            {
                Rewards = [.. GiftsOf(today).Select(static gift => (gift.Item, gift.Amount))],
                Collect = SignAtOnce,
            }]
            : [];
    }

    public override void Start()
    {
        offLineTip.Active = false;
        select(days[0]);
        GetSignInData();
    }

    public override void OnApplicationFocus(bool hasFocus)
    {
        if (hasFocus && !isAnswered)
            GetSignInData();
    }

    /// <summary>Closes the window by itself. A click that was still meant for it doesn't reach what lies behind.</summary>
    [Callable]
    public void closeReward()
    {
        Pointer.NoteNews(WQUIManager.Instance!.Owner, isSure: true);
        WQUIManager.CloseDialog(Owner);
    }

    /// <summary>A click on today's card takes its gift. The other days show what they bring.</summary>
    public void OnDay(SignInDay day)
    {
        if (CanSign && day == days[todayIndex])
            signClick();
        else
            select(day);
    }

    public void select(SignInDay day)
    {
        selectIndex = Array.IndexOf(days, day);
        for (var i = 0; i < days.Length; i++)
        {
            var (_, first, count) = Gifts(i).FirstOrDefault();
            days[i].selected.Active = i == selectIndex;
            days[i].Show(first ?? "", count, i < signedDays, isAnswered && i == todayIndex);
        }
        for (var slot = 0; slot < rewardSprites.Length; slot++)
            rewardSprites[slot].Owner.Parent!.Active = false;
        foreach (var (slot, item, amount) in Gifts(selectIndex))
        {
            rewardSprites[slot].Owner.Parent!.Active = true;
            rewardNames[slot].Text = "×" + LocaleFormatter.formatNumber(amount);
            ShowPicture(item, rewardSprites[slot]);
            rewardSprites[slot].Get<ItemTooltip>()!.Item = WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(item);
        }
        rewards.Reposition();
        tomorrow.Active = selectIndex == todayIndex && selectIndex + 1 < days.Length;
        if (tomorrow.Active && Gifts(selectIndex + 1).FirstOrDefault() is var next)
        {
            ShowPicture(next.Item, tomorrowIcon);
            tomorrowAmount.Text = "×" + LocaleFormatter.formatNumber(next.Amount);
        }
        tipLabel.Text = selectIndex < signedDays ? GameText.Of("sign_taken")
            : selectIndex == todayIndex ? VLoc.T("Dialogs", $"SignIn_Day_{selectIndex + 1}") ?? "" : GameText.Of("sign_later");
        tipLabel.Owner.Active = isAnswered;
        signButton.IsUsable = CanSign;
        // Beside the gifts of another day, the button says which ones it brings.
        signText.Text = CanSign && selectIndex != todayIndex
            ? $"{GameText.Of($"ui_Day{todayIndex + 1}")} · {GameText.Of("sign_go")}"
            : GameText.Of("sign_go");
    }

    [Callable]
    public void signClick()
    {
        if (!CanSign)
            return;
        select(days[todayIndex]);
        Sign(++signedDays, serverTime, [.. Gifts(todayIndex)], slot => rewardSprites[slot].Owner.Position);
        days[todayIndex].Stamp();
        signButton.IsUsable = false;
        Invoke(nameof(closeReward), SecondsAfterStamp);
    }

    /// <summary>Ends the spinner after a while. An answer that comes later still counts.</summary>
    [Callable]
    public void GetSignInDataTimeOut() => Fail(GameText.Of("sign_timeout"));

    /// <summary>Takes today's gifts without the window. They fly out of the touched place.</summary>
    internal static void SignAtOnce(SceneObject touched)
    {
        var from = touched.Position;
        SocialNet.Ask(HUD.Instance!, answer =>
        {
            if (!SignInRecord.TryRead(SavedValue.Read(answer, "time", ""), out var now))
                return;
            var gifts = LearnGifts(answer);
            var (taken, today) = SignInRecord.Week(now, gifts.Count);
            // Two touches bring two answers, and only the first one counts.
            if (today >= taken)
                Sign(taken + 1, now, [.. GiftsOf(gifts[today])], _ => from);
        }, static problem => ToasterHelper.ShowInfoToaster(problem, NoticeSeconds), "logic=Sign");
        ForcedQuestFlowState.ActionSatisfied();
    }

    /// <summary>Takes over the server's table of gifts, if it is long enough. From then on the book promises these, too.</summary>
    internal static List<OrderedMap> LearnGifts(OrderedMap answer)
    {
        if (answer.GetValueOrDefault("reward") is List<object?> table && table.Count >= KnownGifts.Value.Count)
            KnownGifts.Value = [.. table.OfType<OrderedMap>()];
        return KnownGifts.Value;
    }

    private void GetSignInData()
    {
        if (connecting)
            return;
        connecting = true;
        spinnerSun.Active = true;
        offLineTip.Active = signButton.Owner.Active = false;
        Invoke(nameof(GetSignInDataTimeOut), LongestWait);
        SocialNet.Ask(this, signInData, Fail, "logic=Sign");
    }

    private void Fail(string problem)
    {
        CancelInvoke(nameof(GetSignInDataTimeOut));
        connecting = spinnerSun.Active = false;
        offLineTip.Active = true;
        ToasterHelper.ShowInfoToaster(problem, NoticeSeconds);
    }

    private void signInData(OrderedMap answer)
    {
        // Without the server's date, each answer would begin a new calendar.
        if (!SignInRecord.TryRead(SavedValue.Read(answer, "time", ""), out serverTime))
        {
            Fail(GameText.Of("net_failed"));
            return;
        }
        CancelInvoke(nameof(GetSignInDataTimeOut));
        connecting = spinnerSun.Active = offLineTip.Active = false;
        signButton.Owner.Active = true;
        rewardList = LearnGifts(answer);
        isAnswered = true;
        (signedDays, todayIndex) = SignInRecord.Week(serverTime, days.Length);
        select(days[todayIndex]);
        if (todayIndex < signedDays)
            SignAction?.Invoke(true);
    }

    /// <param name="day">The day of the calendar, counted from 1.</param>
    /// <param name="time">The server's time.</param>
    /// <param name="gifts">What the day brings.</param>
    /// <param name="placeOf">Where the gift of a slot begins to fly.</param>
    private static void Sign(int day, DateTime time, (int Slot, string Item, int Amount)[] gifts, Func<int, Vector3> placeOf)
    {
        foreach (var (i, gift) in gifts.Index())
            WQUIManager.Instance!.CreateMyDoober(gift.Item, gift.Amount, placeOf(gift.Slot), 0f, grantImmediate: true, gifts.Length, i)
                .Get<MyDoober>()!.pauseTime = 1f;
        SignInRecord.Sign(day, time);
        SignAction?.Invoke(true);
    }

    private IEnumerable<(int Slot, string Item, int Amount)> Gifts(int day) => day < rewardList.Count ? GiftsOf(rewardList[day]) : [];

    /// <param name="day">The day of the calendar, counted from 0.</param>
    private static IEnumerable<(int Slot, string Item, int Amount)> GiftsOf(int day) => GiftsOf(KnownGifts.Value[day]);

    private static IEnumerable<(int Slot, string Item, int Amount)> GiftsOf(OrderedMap day)
    {
        for (var slot = 0; slot < GiftsOfADay; slot++)
            if (SavedValue.Read(day, $"num{slot + 1}", 0) is > 0 and var amount
                && SavedValue.Read(day, $"awardtype{slot + 1}", "") is var item && WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(item) != null)
                yield return (slot, item, DailyCoins.Grown(item, amount));
    }

    private static void ShowPicture(string? item, Sprite picture) =>
        picture.SetSprite(Currency.IconOf(item ?? ""), keepOldScale: true);
}
