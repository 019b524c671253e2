namespace Shopvane;

/// <summary>The greeter at the entrance. Whoever steps in from the street hears a word of welcome; one at a time.</summary>
public class MarketRitualGirlCtrl : Component
{
    private const float BubbleSeconds = 3f;
    private const string Idle = "idle_char", Talk = "talk1";

    /// <summary>In percent, that she greets.</summary>
    public int odds = 100;

    public MarketNpcBubble BubbleObj;

    private Animation? figure;
    private float timeTick;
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
        if (timeTick > 0f && (timeTick -= Clock.Delta) <= 0f)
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
        if (timeTick <= 0f)
        {
            timeTick = BubbleSeconds;
            BubbleObj.Say(BubbleTexts.Choose(NpcBubbleType.LiyiGirl, NpcBubbleKey.OutWelcome), true);
        }
        figure.Alive()?.CrossFade(Talk);
        yield return Wait.Seconds(figure.Alive()?[Talk]?.Length ?? 0f);
        figure.Alive()?.CrossFade(Idle);
        isWelcoming = false;
    }

    private void DecorateEditorModeCallback(bool isDecorate)
    {
        foreach (var renderer in Owner.GetAllInChildren<Renderer>(true))
            renderer.Enabled = !isDecorate;
    }
}
