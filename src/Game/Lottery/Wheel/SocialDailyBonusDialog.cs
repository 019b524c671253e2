namespace Shopvane;

/// <summary>The window of the lucky wheel, whose keeper comments on everything.</summary>
public class SocialDailyBonusDialog : Component, IHardwareBackButtonHandler
{
    private const int Lines = 4;
    private const float RestSeconds = 0.5f, PopSeconds = 0.4f;

    public SocialDailyBonusWheel Wheel;
    public SocialDailyBonusWheelSlot[] slots = [];
    public SceneObject[] spins = [];
    public Label SpinsLeftText, speech, CostLabel, prizeName, prizeHint;
    public Sprite costIcon, prizeIcon;

    /// <summary>Shows how to turn the wheel, to players who have never done so.</summary>
    public SceneObject hint;

    public SceneObject PrizeWinContainer;

    /// <summary>Can't be touched while the wheel turns.</summary>
    public Collider closeButton;

    private PrizeWheelReward? prize;
    private int shownSpins = -1;

    private static SocialDailyBonusManager_New Manager => SocialDailyBonusManager_New.Instance!;

    public override void Start()
    {
        Wheel.Released = OnReleased;
        Wheel.Stopped = () => StartRoutine(ShowPrize());
        hint.Active = Prefs.GetString("QxFirstDaily").Length == 0;
        PriceTag.Show(costIcon, CostLabel, InventoryHelper.HardCurrency, SocialDailyBonusManager_New.SpinPrice);
        Deal();
        Say("Open", "WheelOpen");
    }

    /// <summary>There are new turns at midnight.</summary>
    public override void Update()
    {
        if (Manager.SpinsLeft != shownSpins)
            ShowSpins();
    }

    /// <summary>A player who leaves before taking the prize gets it, too.</summary>
    public override void OnDestroy() => Take(isSeen: false);

    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags)
    {
        if (!Wheel.Spinning && prize == null)
            return;
        flags.CloseDialogInEngine = false;
        OnPrizeClick();
    }

    [Callable]
    public void OnPrizeClick()
    {
        if (Wheel.Spinning || !PrizeWinContainer.Active)
            return;
        Take(isSeen: true);
        PrizeWinContainer.Active = false;
        Say("Done", "WheelDone");
        Deal();
    }

    [Callable]
    public static void ShowChances() => WQUIManager.Instance?.OpenCustomDialog<PrizeWheelChances>();

    /// <summary>Puts the prizes on the wheel, each in its own place.</summary>
    private void Deal()
    {
        foreach (var (slot, reward) in slots.Zip(SocialDailyBonusManager_New.Rewards))
        {
            reward.Grow();
            slot.SetItemIcon(reward);
        }
        Wheel.CanSpin = closeButton.Enabled = true;
    }

    private void ShowSpins()
    {
        var left = shownSpins = Manager.SpinsLeft;
        SpinsLeftText.Text = VLoc.T2("Dialogs", "Wheel_SpinsLeft", "left", left, "all", SocialDailyBonusManager_New.TOTALROUND) ?? "";
        foreach (var (i, spin) in spins.Index())
            spin.Get<Sprite>()!.Alpha = i < left ? 1f : 0.3f;
    }

    private void OnReleased()
    {
        hint.Active = false;
        Prefs.SetString("QxFirstDaily", "true");
        if (Manager.SpinsLeft > 0)
        {
            Spin();
            return;
        }
        Wheel.ResetWheel();
        var price = SocialDailyBonusManager_New.SpinPrice;
        Question.Ask(VLoc.T("Dialogs", "Wheel_Title") ?? "", VLoc.T2("Dialogs", "Wheel_OneMore", "price", price) ?? "", () =>
        {
            if (this == null || Wheel.Spinning || prize != null)
                return;
            // If it is past midnight now, there are free turns again.
            if (Manager.SpinsLeft > 0 || InventoryHelper.Pay(InventoryHelper.HardCurrency, price, "PrizeWheel_BuyThroughWait", "social_dailybonus"))
                Spin();
        }, picture: Currency.IconOf(InventoryHelper.HardCurrency));
    }

    private void Spin()
    {
        Wheel.CanSpin = closeButton.Enabled = false;
        prize = Manager.ChoosePrize();
        Wheel.SpinTo(SocialDailyBonusManager_New.Rewards.IndexOf(prize));
    }

    private IEnumerator ShowPrize()
    {
        yield return Wait.Seconds(RestSeconds);
        PrizeWinContainer.Active = true;
        prizeIcon.SetSpriteToFit(prize!.Icon);
        prizeName.Text = prize.Name;
        // A pack isn't given, but for sale once more.
        prizeHint.Key = prize.IsThing ? "Dialogs:Wheel_Tap" : "bonus_done";
        var size = prizeIcon.Owner.LocalScale;
        prizeIcon.Owner.LocalScale = size * 0.01f;
        Tween.Scale(prizeIcon.Owner, size, PopSeconds).With(Ease.OutBack);
        WQSoundManager.Instance?.PlaySoundEvent("sndWheelWin");
        Say(prize.IsThing ? "Prize" : "Gift", prize.IsThing ? "WheelPrize" : "WheelGift");
    }

    /// <param name="isSeen">Whether the prize flies from the shell to its counter.</param>
    private void Take(bool isSeen)
    {
        var won = prize;
        prize = null;
        if (won is not { IsThing: true })
            return;
        InventoryHelper.KeepPromise(won.itemId, won.amount);
        if (isSeen)
        {
            Prizes.Give(won.itemId, won.amount, "SocialDailyBonus", prizeIcon.Owner.Position);
            WQGameNotifications.RaiseRiverMaidAwardPrize(won.itemId, won.amount);
        }
        else
        {
            InventoryHelper.AddItem("currency", won.itemId, won.amount, "SocialDailyBonus");
        }
    }

    private void Say(string occasion, string voice)
    {
        speech.Text = VLoc.T("Dialogs", $"Wheel_{occasion}_{Rng.Range(1, occasion == "Gift" ? 3 : Lines + 1)}") ?? "";
        WQSoundManager.Instance?.PlaySoundEvent(voice);
    }
}
