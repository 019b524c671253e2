namespace Shopvane;

/// <summary>Quenna's greeting for a returning player: what the market earned meanwhile, and what is ready elsewhere, with the way there.</summary>
public class MarketOfflineRewards : Component
{
    public Label label_prises, label_coins, greeting, label_seeds;

    /// <summary>The row of what was earned with its parts, and the note that the goods were sold at cost.</summary>
    public SceneObject earned, coinsPart, praisePart, seedsPart, cost;

    public Grid parts;

    /// <summary>A card for each place that has something ready.</summary>
    public Grid places;

    /// <summary>The button's caption, which only speaks of collecting when something was earned.</summary>
    public Label buttonText;

    /// <summary>The heights of the earnings and of the places when both are shown, and of either one alone.</summary>
    public float earnedAt, placesAt, aloneAt;

    /// <summary>How much room a row has between the window's edges.</summary>
    public float rowWidth;

    private const float LookSeconds = 0.5f, AloneScale = 1.25f;

    private const int MostPlaces = 4;

    private IReadOnlyList<AwayNews> shown = [];
    private List<string> leftBehind = [];
    private bool hasEarned;
    private double nextLook;

    /// <summary>Runs when the dialog goes, however that happens.</summary>
    private Action? actionClose;

    public static MarketOfflineRewards? instance { get; private set; }

    /// <summary>All that waits for the player now.</summary>
    public static List<AwayNews> Waiting => [.. Feature.All.SelectMany(static feature => feature.WhileAway)];

    /// <summary>Whether the player has chosen one of the places to go to.</summary>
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
        coinsPart.Active = coins > 0;
        praisePart.Active = praise > 0;
        seedsPart.Active = seeds > 0;
        cost.Active = coins > 0;
        parts.Reposition();
        hasEarned = coins + praise + seeds > 0;
        if (!hasEarned)
            buttonText.Key = "ui_ComeIn";
        label_prises.Text = LocaleFormatter.formatNumber(praise);
        label_coins.Text = LocaleFormatter.formatNumber(coins);
        actionClose = close;
        leftBehind = SuperMarketMgr.Instance.LeftBehind;
        ShowPlaces();
    }

    /// <summary>How the game remembers what the player has left, to tell whether anything has changed.</summary>
    public static string Remembered(AwayNews news) => $"{news.Name} {news.Amount}";

    [Callable]
    public void OnConfirmClick() => WQUIManager.CloseDialog(Owner);

    /// <summary>Shows these places, larger when nothing else is in the window.</summary>
    public void Show(IReadOnlyList<AwayNews> news)
    {
        shown = news;
        places.Fill<AwayCard, AwayNews>(news, (card, one) => card.Setup(one, () =>
        {
            IsLeading = true;
            one.Lead();
        }));
        Put(earned, parts, earnedAt, news.Count == 0);
        Put(places.Owner, places, placesAt, !hasEarned);

        void Put(SceneObject row, Grid cells, float usual, bool isAlone)
        {
            var scale = isAlone ? MathF.Min(AloneScale, rowWidth / cells.ContentSize.X) : 1f;
            row.LocalPosition = row.LocalPosition with { Y = isAlone ? aloneAt : usual };
            row.LocalScale = new Vector3(scale, scale, 1f);
        }
    }

    /// <summary>Once shown, a place stays where it is. Some come later, as a server has to be asked for them.</summary>
    private void ShowPlaces()
    {
        var all = Waiting;
        var news = shown.Select(old => all.Find(one => one.Name == old.Name)).OfType<AwayNews>().ToList();
        news.AddRange(Choose(all).Where(one => !news.Exists(old => old.Name == one.Name)).Take(MostPlaces - news.Count));
        // Only names and amounts are compared, because the ways are made anew each time.
        if (shown.Count == 0 || !news.Select(static one => (one.Name, one.Amount)).SequenceEqual(shown.Select(static one => (one.Name, one.Amount))))
            Show(news);
    }

    /// <summary>What is new since the player left, the most money first. The rest is only shown if the window would be empty.</summary>
    private IEnumerable<AwayNews> Choose(List<AwayNews> all)
    {
        var news = all.FindAll(one => !leftBehind.Contains(Remembered(one)) && (one.Coins == 0 || !InventoryHelper.IsSmallChange(one.Coins)));
        return (news.Count == 0 && !hasEarned ? all : news).OrderByDescending(static one => one.Coins);
    }
}
