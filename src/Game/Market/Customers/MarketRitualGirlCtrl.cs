namespace Shopvane;

/// <summary>The greeter at the entrance. She greets everybody who comes in, but speaks only now and then: her bubble covers the shop's name.</summary>
public class MarketRitualGirlCtrl : Component
{
    private const float QuietSeconds = 12f;
    private const string Idle = "idle_char", Talk = "talk1";

    /// <summary>How likely she greets a customer, in percent.</summary>
    public int odds = 100;

    public MarketNpcBubble BubbleObj;

    private Animation? figure;
    /// <summary>Seconds until her bubble closes. Below zero, she keeps quiet for a while.</summary>
    private float timeTick = -QuietSeconds;
    private bool isWelcoming;

    public override void Start()
    {
        figure = GetInChildren<Animation>();
        figure.Alive()?.CrossFade(Idle);
        BuyerGotoBuy.OnBuyerVisitEvt += OnBuyerVisitEvtCallback;
        MarketNotifications.DecorateEditorMode += DecorateEditorModeCallback;
    }

    public override void Update()
    {
        if (timeTick > -QuietSeconds && (timeTick -= Clock.Delta) <= 0f)
            BubbleObj.Owner.Active = false;
    }

    public override void OnDestroy()
    {
        BuyerGotoBuy.OnBuyerVisitEvt -= OnBuyerVisitEvtCallback;
        MarketNotifications.DecorateEditorMode -= DecorateEditorModeCallback;
    }

    private void OnBuyerVisitEvtCallback()
    {
        if (!isWelcoming && Rng.Range(0, 100) < odds)
            StartRoutine(Welcome());
    }

    private IEnumerator Welcome()
    {
        isWelcoming = true;
        if (timeTick <= -QuietSeconds)
        {
            timeTick = MarketConst.NPCBubbleExistTime;
            BubbleObj.Say(BubbleTexts.Choose(NpcBubbleType.LiyiGirl, NpcBubbleKey.OutWelcome), showText: true);
        }
        figure.Alive()?.CrossFade(Talk);
        yield return Wait.Seconds(figure.Alive()?[Talk]?.Length ?? 0f);
        figure.Alive()?.CrossFade(Idle);
        isWelcoming = false;
    }

    private void DecorateEditorModeCallback(bool isDecorate)
    {
        foreach (var renderer in Owner.GetAllInChildren<Renderer>(includeInactive: true))
            renderer.Enabled = !isDecorate;
    }
}
