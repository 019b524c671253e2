namespace Shopvane;

/// <summary>Mr Finch behind his counter. He greets, thanks, speaks of his goods, and passes the time with his parrot when nobody wants anything.</summary>
public sealed class ShopKeeper : Component
{
    private const float ComingSeconds = 1.2f, WordSeconds = 6f, StorySeconds = 2.8f, IdleSeconds = 10f;
    private const float FromOutside = -460f, Bob = 4f, Hop = 12f;
    private const int IdleWords = 6, Stories = 4, StoryLines = 5, IdleOdds = 81;

    public SceneObject figure, speech, parrot, parrotSpeech;
    public Label words, parrotWords;

    private WQDialog dialog;
    private Vector3 place;
    private float idle;
    private double silentFrom;
    private bool hasArrived;
    private Routine? story;

    private bool IsInFront => WQUIManager.Instance?.GetOpenDialogs() is [.., var top] && top == dialog;

    public override void Awake()
    {
        place = figure.LocalPosition;
        speech.Active = parrotSpeech.Active = false;
    }

    public override void Update()
    {
        if (speech.Active && Clock.RealTime > silentFrom)
            speech.Active = parrotSpeech.Active = false;
        if (!hasArrived || story is { IsDone: false } || !IsInFront)
            return;
        if (Pointer.WasDown)
            idle = 0f;
        idle += Clock.UnscaledDelta;
        if (idle < IdleSeconds)
            return;
        idle = 0f;
        if (Rng.Range(0, 100) < IdleOdds)
            Chat();
        else
            story = StartRoutine(Tell(Rng.Range(1, Stories + 1)));
    }

    /// <summary>Lets him roll in behind his counter.</summary>
    public void Arrive(Action then)
    {
        dialog = GetInParents<WQDialog>()!;
        figure.LocalPosition = place with { X = place.X + FromOutside };
        var bob = Tween.Y(figure, place.Y + Bob, ComingSeconds / 8f).InRealTime().Repeat(back: true);
        Tween.X(figure, place.X, ComingSeconds).InRealTime().Then(() =>
        {
            bob.Kill();
            hasArrived = true;
            then();
        });
    }

    public void Greet(bool isFirst)
    {
        WQEngineNotifications.RaiseSound(isFirst ? "ShopHello" : "ShopHelloAgain");
        Say(Text(isFirst ? "Shop_Hello" : "Shop_Hello_" + Rng.Range(1, 4)));
    }

    public void Thank()
    {
        WQEngineNotifications.RaiseSound("ShopThanks");
        Say(Text("Shop_Thanks_" + Rng.Range(1, 4)));
    }

    /// <summary>Tells a player who doesn't want to buy after all that this is fine.</summary>
    public void Shrug()
    {
        WQEngineNotifications.RaiseSound("ShopOh");
        Say(Text("Shop_NotNow"));
    }

    public static void SayGoodbye(bool hasBought) => WQEngineNotifications.RaiseSound(hasBought ? "ShopByeBought" : "ShopBye");

    /// <summary>Speaks of one of his goods.</summary>
    public void Praise(int goods)
    {
        WQEngineNotifications.RaiseSound("ShopGoods_" + goods);
        Say(Text("ShopTalk_Goods_" + goods));
    }

    public void Say(string text)
    {
        Wake();
        Speak(speech, words, text, figure, place.Y);
    }

    /// <summary>Ends his story, as somebody is there.</summary>
    public void Wake()
    {
        idle = 0f;
        story?.Stop();
        parrotSpeech.Active = false;
    }

    [Callable]
    public void Chat()
    {
        if (!hasArrived)
            return;
        WQEngineNotifications.RaiseSound("ShopIdle");
        Say(Text("ShopTalk_Idle_" + Rng.Range(1, IdleWords + 1)));
    }

    private IEnumerator Tell(int number)
    {
        speech.Active = false;
        for (var line = 1; line <= StoryLines; line++)
        {
            WQEngineNotifications.RaiseSound($"ShopStory_{number - 1}_{line - 1}");
            var text = Text($"ShopStory_{number}_{line}");
            if (line is 1 or 2 or 4)
                Speak(parrotSpeech, parrotWords, text, parrot, parrot.LocalPosition.Y);
            else
                Speak(speech, words, text, figure, place.Y);
            yield return Wait.RealSeconds(StorySeconds);
        }
    }

    private void Speak(SceneObject bubble, Label label, string text, SceneObject who, float ground)
    {
        bubble.Active = true;
        label.Text = text;
        silentFrom = Clock.RealTime + WordSeconds;
        who.LocalPosition = who.LocalPosition with { Y = ground + Hop };
        Tween.Y(who, ground, 0.3f).With(Ease.OutBounce).InRealTime();
    }

    private static string Text(string key) => VLoc.T("Dialogs", key) ?? "";
}
