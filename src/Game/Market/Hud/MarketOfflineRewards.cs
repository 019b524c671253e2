namespace Shopvane;

/// <summary>Quenna greets who comes back: what the market earned meanwhile, and what is ready elsewhere, with the way there.</summary>
public class MarketOfflineRewards : Component
{
    public Label label_prises, label_coins, greeting, label_seeds;

    /// <summary>All that was earned, what is shown of each, and how it was sold.</summary>
    public SceneObject earned, coinsPart, praisePart, seedsPart, cost;

    public Grid parts;

    /// <summary>A card for each place that has something ready.</summary>
    public Grid places;

    /// <summary>Nothing to collect is no reason to say so.</summary>
    public Label buttonText;

    /// <summary>Where what was earned stands beside the places, and where either stands alone.</summary>
    public float earnedAt, placesAt, aloneAt;

    private const float LookSeconds = 0.5f, AloneScale = 1.25f;

    private List<AwayNews> shown = [];
    private bool hasEarned;
    private double nextLook;

    /// <summary>Runs when the dialog goes, however that happens.</summary>
    private Action? actionClose;

    public static MarketOfflineRewards? instance { get; private set; }

    /// <summary>The player has chosen where to go first.</summary>
    public bool IsLeading { get; private set; }

    public override void Awake() => instance = this;

    public override void Update()
    {
        if (Clock.RealTime < nextLook)
            return;
        nextLook = Clock.RealTime + LookSeconds;
        ShowPlaces();
    }

    public override void OnDestroy()
    {
        if (!App.IsQuitting)
            actionClose?.Invoke();
    }

    public void SetUp(int praise, int coins, string words, int seeds, Action close)
    {
        greeting.Text = words;
        label_seeds.Text = "+" + seeds;
        (coinsPart.Active, praisePart.Active, seedsPart.Active, cost.Active) = (coins > 0, praise > 0, seeds > 0, coins > 0);
        parts.Reposition();
        hasEarned = coins + praise + seeds > 0;
        if (!hasEarned)
            buttonText.Key = "ui_ToWork";
        label_prises.Text = LocaleFormatter.formatNumber(praise);
        label_coins.Text = LocaleFormatter.formatNumber(coins);
        actionClose = close;
        ShowPlaces();
    }

    [Callable]
    public void OnConfirmClick() => WQUIManager.CloseDialog(Owner);

    private void ShowPlaces()
    {
        var news = Feature.All.SelectMany(static feature => feature.WhileAway).ToList();
        // Their ways are made anew each time.
        if (shown.Count > 0 && news.Select(static one => (one.Name, one.Amount)).SequenceEqual(shown.Select(static one => (one.Name, one.Amount))))
            return;
        shown = news;
        places.Fill<AwayCard, AwayNews>(news, (card, one) => card.Setup(one, () =>
        {
            IsLeading = true;
            one.Lead();
        }));
        Put(earned, earnedAt, news.Count == 0);
        Put(places.Owner, placesAt, !hasEarned);

        void Put(SceneObject row, float usual, bool isAlone)
        {
            row.LocalPosition = row.LocalPosition with { Y = isAlone ? aloneAt : usual };
            row.LocalScale = isAlone ? new Vector3(AloneScale, AloneScale, 1f) : Vector3.One;
        }
    }
}
