namespace Shopvane;

/// <summary>The rush hour on the HUD: its button, its countdown and the light that fills the hall.</summary>
public partial class MarketHud
{
    private const float BrightestGlow = 0.9f, FaintestGlow = 0.35f, GlowSeconds = 1.1f, WarningSeconds = 4f;

    private Tween? pulse;

    /// <summary>Tells that only few shelves have goods.</summary>
    private WQToaster? warning;

    /// <summary>The button that starts a rush hour.</summary>
    public SceneObject energyThumb;

    /// <summary>How much of the rush hour is left.</summary>
    public Slider burstCounDown;

    /// <summary>Runs along the countdown.</summary>
    public SceneObject? burstEffect;

    /// <summary>Covers the screen with a pulsing light.</summary>
    public Widget? burstTex;

    /// <summary>Shows the seconds until energy can be gained again, in place of the amount.</summary>
    public Label? energyCdTips;
    public SceneObject? energyAmount;

    [Callable]
    public void OnThumbClick()
    {
        if (!energyThumb.Active || SuperMarket.Mode() != MarketMode.Normal || SuperMarket.Instance is not { } market)
            return;
        if (!market.HasGoods)
            MarketTools.Notice("VRushNeedsGoods");
        else if (market.IsWellStocked || IsWarned(market))
            StartRushHour(market);
    }

    public void StartRushHour(SuperMarket market)
    {
        warning.Alive()?.Dismiss();
        var addTimes = MarketSkillManager.RateOf(SkillEffectType.Shuangshiyishijian);
        var seconds = market.RushSeconds;
        SuperMarketMgr.Instance.mBurstEndTime = WQTime.CurrentUnix() + seconds;
        SuperMarketMgr.Instance.mBurstRemainTime = seconds;
        market.ChangeMode(MarketMode.Burst, autoChange: true, addTimes);
        if (shuangshiyiUIaddTimePos != null)
            ShowSkillInfoTips(shuangshiyiUIaddTimePos, SkillEffectType.Shuangshiyishijian, Vector3.Zero);
        WQEngineNotifications.RaiseDeed(DeedKind.RushHour);
        WQEngineNotifications.RaiseSound("sndRushStart");
    }

    /// <summary>Shows the countdown in place of the energy, or the energy again.</summary>
    public void DisplayBurst(bool enable)
    {
        burstCounDown.Owner.Active = enable;
        normalEnergyProgress.Owner.Active = !enable;
        energyThumb.Active = false;
        if (!enable)
        {
            SuperMarketMgr.Instance.mEnergy = 0;
            MarketNotifications.RaisePopularityChange(0);
        }
        ActiveBurstTexture(enable);
    }

    /// <param name="share">The part of the rush hour that is left, from 0 to 1.</param>
    public void ShowBurstTime(float share)
    {
        burstCounDown.Value = share;
        if (burstEffect != null)
            burstEffect.LocalPosition = burstEffect.LocalPosition with { X = (share - 0.5f) * burstCounDown.width };
    }

    /// <param name="seconds">Until energy can be gained again; 0 hides the countdown.</param>
    public void ShowEnergyCd(float seconds)
    {
        if (energyCdTips == null)
            return;
        energyCdTips.Owner.Active = seconds > 0f;
        energyAmount.Show(seconds <= 0f);
        energyCdTips.Text = GameText.Of("VSecondRefill", seconds);
    }

    /// <summary>
    /// Tells why the button is grey. Only a press while these words are there means that the rush hour shall begin anyway, and a double click is too quick.
    /// </summary>
    private bool IsWarned(SuperMarket market)
    {
        if (warning.Alive() is { } words)
            return words.HasSlidIn;
        // Until another notice has gone, such as the one that speaks of the full energy, the button would seem dead.
        WQToaster.DismissAllToasters();
        warning = MarketTools.ShowMarketToaster(GameText.Of("VRushFewShelves", market.StockedShelves, market.shelfList.Count), WarningSeconds);
        return false;
    }

    private void ActiveBurstTexture(bool enable)
    {
        if (burstTex == null || enable == (pulse != null))
            return;
        // Comes first, as the confetti starts at the upper edge.
        burstTex.Owner.WorldScale = (WQUIManager.FullScreenDimensions + new Vector3(800f, 200f, 0f)) * UIRoot.Unit;
        burstTex.Owner.Active = enable;
        pulse?.Kill();
        pulse = null;
        if (!enable)
            return;
        burstTex.Alpha = BrightestGlow;
        // Slow and faint: a whole screen that flashes hurts the eyes.
        pulse = Tween.Alpha(burstTex, FaintestGlow, GlowSeconds).With(Ease.InOutSine).Repeat(back: true);
    }
}
