namespace Shopvane;

/// <summary>
/// A gift for every day on which the player comes, over a calendar of seven. A missed day or the end of the seventh begins it anew.
/// The web server knows the gifts and what day it is.
/// </summary>
public class SignInEveryDay : Component
{
    private const int GiftsOfADay = 3;
    private const float LongestWait = 6f, SecondsAfterStamp = 0.5f;

    /// <summary>The gifts that are shown until the server answers.</summary>
    public TextAsset SignInDataAsset;

    public SceneObject offLineTip;
    public SceneObject spinnerSun;
    public Button signButton;
    public Label tipLabel;
    public SignInDay[] days = [];

    /// <summary>The gifts of the selected day, each in a place of its own.</summary>
    public Grid rewards;

    public Sprite[] rewardSprites = [];

    public Label[] rewardNames = [];

    /// <summary>Beside today's gifts: what the next day brings.</summary>
    public SceneObject tomorrow;
    public Sprite tomorrowIcon;
    public Label tomorrowAmount;

    private List<OrderedMap> rewardList = [];
    private int selectIndex = -1, todayIndex, signedDays;
    private DateTime serverTime;
    private bool connecting, isAnswered, signsByItself;

    /// <summary>Today's gift has been taken.</summary>
    public static Action<bool>? SignAction { get; set; }

    private bool CanSign => isAnswered && selectIndex == todayIndex && selectIndex >= signedDays;

    /// <summary>Today's gift, as long as it waits.</summary>
    public static IEnumerable<Deed> Deeds() => HUD.Instance is { IsGiftWaiting: true } farm
        ? [new Deed("gift", "sign-in", GameText.Of("ui_DailyGift"), 1, 1) { Collect = _ => HUD.signIn(), CollectAtOnce = SignAtOnce }] : [];

    public override void Start()
    {
        offLineTip.Active = false;
        TakeRewards(Json.ReadMap(SignInDataAsset.Text));
        select(days[0]);
        GetSignInData();
    }

    public override void OnApplicationFocus(bool hasFocus)
    {
        if (hasFocus && !isAnswered)
            GetSignInData();
    }

    [Callable]
    public void closeReward() => WQUIManager.CloseDialog(Owner);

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
    }

    [Callable]
    public void signClick()
    {
        if (!CanSign)
            return;
        var gifts = Gifts(selectIndex).ToArray();
        for (var i = 0; i < gifts.Length; i++)
        {
            var place = rewardSprites[gifts[i].Slot].Owner.Position;
            var pickup = WQUIManager.Instance!.CreateMyDoober(gifts[i].Item, gifts[i].Amount, place, 0f, true, gifts.Length, i);
            pickup.Position = place;
            pickup.Get<MyDoober>()!.pauseTime = 1f;
        }
        SignInRecord.Sign(++signedDays, serverTime);
        days[selectIndex].Stamp();
        signButton.IsUsable = false;
        SignAction?.Invoke(true);
        Invoke(nameof(closeReward), SecondsAfterStamp);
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

    /// <summary>The player need not look at a spinner for ever; an answer that still comes is taken.</summary>
    [Callable]
    public void GetSignInDataTimeOut() => Fail(GameText.Of("sign_timeout"));

    private void Fail(string problem)
    {
        CancelInvoke(nameof(GetSignInDataTimeOut));
        connecting = spinnerSun.Active = false;
        offLineTip.Active = true;
        ToasterHelper.ShowInfoToaster(problem, 1.5f);
    }

    private void signInData(OrderedMap answer)
    {
        // Without a day of its own each answer would begin a new calendar.
        if (!SignInRecord.TryRead(SavedValue.Read(answer, "time", ""), out serverTime))
        {
            Fail(GameText.Of("net_failed"));
            return;
        }
        CancelInvoke(nameof(GetSignInDataTimeOut));
        connecting = spinnerSun.Active = offLineTip.Active = false;
        signButton.Owner.Active = true;
        TakeRewards(answer);
        isAnswered = true;
        (signedDays, todayIndex) = SignInRecord.Week(serverTime, days.Length);
        select(days[todayIndex]);
        if (todayIndex < signedDays)
            SignAction?.Invoke(true);
        else if (signsByItself)
            signClick();
    }

    /// <summary>The window only stamps the day, and goes.</summary>
    internal static void SignAtOnce()
    {
        WQUIManager.Instance?.OpenCustomDialog<SignInEveryDay>()?.signsByItself = true;
        ForcedQuestFlowState.ActionSatisfied();
    }

    private void TakeRewards(OrderedMap? source)
    {
        if (source?.GetValueOrDefault("reward") is List<object?> { Count: > 0 } table && table.Count >= days.Length)
            rewardList = [.. table.OfType<OrderedMap>()];
    }

    private IEnumerable<(int Slot, string Item, int Amount)> Gifts(int day) => day < rewardList.Count ? GiftsOf(rewardList[day]) : [];

    /// <param name="day">A row of the calendar.</param>
    internal static IEnumerable<(int Slot, string Item, int Amount)> GiftsOf(OrderedMap day)
    {
        for (var slot = 0; slot < GiftsOfADay; slot++)
            if (SavedValue.Read(day, $"num{slot + 1}", 0) is > 0 and var amount
                && SavedValue.Read(day, $"awardtype{slot + 1}", "") is var item && WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(item) != null)
                yield return (slot, item, DailyCoins.Grown(item, amount));
    }

    private static void ShowPicture(string? item, Sprite picture) =>
        picture.SetSprite(Currency.IconOf(item ?? ""), keepOldScale: true);
}
