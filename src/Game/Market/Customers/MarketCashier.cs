namespace Shopvane;

/// <summary>The figure behind the till: the player, in the player's own clothes, or the neighbour whose market it is.</summary>
public class MarketCashier : Component
{
    private const float TipSeconds = 1.5f;
    private const int TipOdds = 30;

    /// <summary>How many times faster customers pay in rush hour. Otherwise the larger crowd would only make the queue longer.</summary>
    private const float RushPace = 2f;

    private const float IdleSeconds = 10f;
    private const float CelebrationSeconds = 3.6f;

    private float tipLeft, showIn, sellTimes, sellTime;
    private int secondsShown;
    private Animation? figure;

    /// <summary>Holds the figure.</summary>
    public SceneObject cashierParent;

    public MarketNpcBubble? BubbleGo;
    public Slider sellTimer;
    public Label timer_label;

    public string idleAnim = "idle_char";

    /// <summary>Played now and then, so that there is something to look at.</summary>
    public string showAnim = "talk1";

    /// <summary>Where purses open, relative to the cashier.</summary>
    public Vector3 walletPlace = new(0f, 110f, 0f);

    /// <summary>Where the tip about the checkout skill appears, relative to the bar.</summary>
    public Vector3 skillTipPlace = new(97f, 0f, 0f);

    /// <summary>The cashier of the player's own market.</summary>
    public static MarketCashier? Instance { get; private set; }

    public SceneObject? AnimGo { get; private set; }

    /// <summary>How many times faster than usual customers pay.</summary>
    public static float Pace => SuperMarket.Mode() == MarketMode.Burst ? RushPace : 1f;

    public override void Attached()
    {
        if (!MarketHud.isVisitMode)
            Instance = this;
    }

    public override void Start()
    {
        LoadCashier();
        QXCharactor.OnChangeSuitEvt += LoadCashier;
        sellTimer.Owner.Active = false;
        if (BubbleGo != null)
            BubbleGo.Owner.Active = false;
    }

    public override void Update()
    {
        if (tipLeft > 0f && (tipLeft -= Clock.Delta) <= 0f && BubbleGo != null)
            BubbleGo.Owner.Active = false;
        StepShow();
        if (sellTime < sellTimes)
            StepTimer();
    }

    public override void OnDestroy() => QXCharactor.OnChangeSuitEvt -= LoadCashier;

    /// <summary>Puts the figure behind the till. Called again when the player has changed clothes.</summary>
    public void LoadCashier()
    {
        foreach (var old in cashierParent.Children)
            Destroy(old);
        // In a neighbour's market, the neighbour stands behind the till.
        AnimGo = MarketHud.isVisitMode && MarketVisitOthersManager.GetOthersInfoByUid(ParkSystemManager.Instance.FriendUid) is { } owner
            ? IconManager.AddFigure(owner.iconId, cashierParent)
            : AddPlayersFigure();
        if (AnimGo == null)
            return;
        AnimGo.LocalPosition = Vector3.Zero;
        figure = AnimGo.GetInChildren<Animation>();
        showIn = IdleSeconds;
    }

    /// <summary>Lets the cashier say a line for this moment, though not every time.</summary>
    public static void ShowTip(NpcBubbleType npcType, NpcBubbleKey key)
    {
        if (Rng.Range(0, 100) < TipOdds)
            Instance?.Say(npcType, key);
    }

    /// <summary>Opens the skills. Before they are unlocked, the cashier greets the player, and a notice tells when they come.</summary>
    [Callable]
    public void OnClick()
    {
        if (MarketHud.isVisitMode)
            return;
        if (!HudEntry.Find("Skills", HudPlace.Market).IsOpen)
            Say(NpcBubbleType.Cashier, NpcBubbleKey.EnterGate);
        MarketHud.Instance.Alive()?.Lead("Skills");
    }

    public void Celebrate()
    {
        if (figure == null)
            return;
        figure.CrossFade("celebrate");
        showIn = CelebrationSeconds;
    }

    /// <summary>Starts the bar and the countdown that show how long the current payment takes.</summary>
    public void ShowSellTimer()
    {
        sellTimes = MarketConst.CashierTime;
        sellTime = 0f;
        sellTimer.Value = 0f;
        sellTimer.Owner.Active = sellTimes > 0f;
        ShowSeconds();
        MarketHud.ShowSkillInfoTips(sellTimer.Owner, SkillEffectType.JiezhangShijian, skillTipPlace);
    }

    private SceneObject? AddPlayersFigure() =>
        WQAssetManager.Load<SceneObject>("prefabs/characters/" + MarketTools.GetCashierPrefabByGender((int)GameRegister.PlayerSex)) is { } own
            ? MarketTools.AddChild(own, cashierParent)
            : null;

    private void Say(NpcBubbleType npcType, NpcBubbleKey key)
    {
        var text = BubbleTexts.Choose(npcType, key);
        if (BubbleGo == null || text.Length == 0)
            return;
        tipLeft = TipSeconds;
        BubbleGo.Say(text, showText: true);
    }

    private void StepShow()
    {
        showIn -= Clock.Delta;
        if (showIn > 0f || figure == null)
            return;
        var isIdle = figure.Leading?.Name == idleAnim;
        figure.CrossFade(isIdle ? showAnim : idleAnim);
        showIn = isIdle ? figure[showAnim]?.Length ?? 0f : IdleSeconds;
    }

    private void StepTimer()
    {
        sellTime += Clock.Delta * Pace;
        sellTimer.Value = sellTime / sellTimes;
        sellTimer.Owner.Active = sellTime < sellTimes;
        ShowSeconds();
    }

    /// <summary>Shows the whole seconds that are left, down to 1.</summary>
    private void ShowSeconds()
    {
        var left = (int)MathF.Round(sellTimes) - (int)sellTime;
        if (left == secondsShown || left < 1)
            return;
        secondsShown = left;
        timer_label.Text = $"{left}";
    }
}
