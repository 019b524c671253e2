namespace Shopvane;

/// <summary>Quenna's greeting for a returning player: what the market earned meanwhile, and what is ready elsewhere, with the way there.</summary>
public class MarketOfflineRewards : Component
{
    public Label label_prises, label_coins, greeting, label_seeds;

    /// <summary>The row of what was earned, with its parts.</summary>
    public SceneObject earned, coinsPart, praisePart, seedsPart;

    /// <summary>Tells that the goods were sold at cost, each time in other words.</summary>
    public Label cost;

    public Grid parts;

    /// <summary>A card for each place that has something ready.</summary>
    public Grid places;

    /// <summary>The button's caption. It names all coins that the button brings, and only speaks of collecting when something was earned.</summary>
    public Label buttonText;

    /// <summary>The heights of the earnings and of the places when both are shown, and of either one alone.</summary>
    public float earnedAt, placesAt, aloneAt;

    /// <summary>How much room a row has between the window's edges.</summary>
    public float rowWidth;

    private const float LookSeconds = 0.5f, AloneScale = 1.25f;

    private const int MostPlaces = 4;

    private static readonly string[] CostTexts = ["VSoldAtCost", "VSoldAtCost2", "VSoldAtCost3"];

    private IReadOnlyList<AwayNews> shown = [];
    private List<string> leftBehind = [];
    private bool hasEarned;
    private int earnedCoins;
    private double nextLook;

    /// <summary>Runs when the dialog goes, however that happens.</summary>
    private Action? actionClose;

    public static MarketOfflineRewards? instance { get; private set; }

    /// <summary>All that waits for the player now.</summary>
    public static List<AwayNews> Waiting => [.. Feature.All.SelectMany(static feature => feature.WhileAway)];

    /// <summary>The way to the place that the player has chosen, if any.</summary>
    public Action? Way { get; private set; }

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
        // Once praise is full, more of it brings nothing. What fills it is still shown.
        var isFull = SuperMarketMgr.Instance.mPrise - praise >= MarketConfManager.instance!.GetPriseDataByPriseLevel(int.MaxValue);
        var hearts = isFull ? 0 : praise;
        greeting.Text = words;
        label_seeds.Text = "+" + seeds;
        coinsPart.Active = coins > 0;
        praisePart.Active = hearts > 0;
        seedsPart.Active = seeds > 0;
        cost.Owner.Active = coins > 0;
        cost.Key = GameText.InTurn(CostTexts);
        parts.Reposition();
        (hasEarned, earnedCoins) = (coins + hearts + seeds > 0, coins);
        label_prises.Text = LocaleFormatter.formatNumber(hearts);
        label_coins.Text = LocaleFormatter.formatNumber(coins);
        actionClose = close;
        leftBehind = SuperMarketMgr.Instance.LeftBehind;
        ShowPlaces();
    }

    /// <summary>How the game remembers what the player has left, to tell whether anything has changed.</summary>
    public static string Remembered(AwayNews news) => $"{news.Text} {news.Amount}";

    /// <summary>Collects what the places have earned, too.</summary>
    [Callable]
    public void OnConfirmClick()
    {
        foreach (var one in shown)
            if (!one.IsTaken)
                one.Collect?.Invoke(Owner);
        WQUIManager.CloseDialog(Owner);
    }

    /// <summary>Shows these places, larger when nothing else is in the window.</summary>
    public void Show(IReadOnlyList<AwayNews> news)
    {
        shown = news;
        places.Fill<AwayCard, AwayNews>(news, (card, one) => card.Setup(one, () => OnPlace(one, card)));
        var paid = news.Where(static one => one is { IsTaken: false, Collect: not null }).ToList();
        var sum = earnedCoins + paid.Sum(static one => one.Coins);
        var collect = GameText.Of("ui_Collect") + (sum > 0 ? " " + LocaleFormatter.formatNumber(sum) : "");
        buttonText.Text = hasEarned || paid.Count > 0 ? collect : GameText.Of("ui_ComeIn");
        Put(earned, parts, earnedAt, news.Count == 0);
        Put(places.Owner, places, placesAt, !hasEarned);

        void Put(SceneObject row, Grid cells, float usual, bool isAlone)
        {
            var scale = isAlone ? MathF.Min(AloneScale, rowWidth / cells.ContentSize.X) : 1f;
            row.LocalPosition = row.LocalPosition with { Y = isAlone ? aloneAt : usual };
            row.LocalScale = new Vector3(scale, scale, 1f);
        }
    }

    private void OnPlace(AwayNews news, AwayCard card)
    {
        if (news.IsTaken)
            return;
        news.Collect?.Invoke(card.Owner);
        nextLook = 0.0;
        if (news.Lead is null)
            return;
        Way = news.Lead;
        WQUIManager.CloseDialog(Owner);
    }

    /// <summary>Once shown, a place stays where it is, even if its money is paid. Some come later, as a server has to be asked for them.</summary>
    private void ShowPlaces()
    {
        var all = Waiting;
        var news = shown.Select(old => all.Find(one => one.Name == old.Name) ?? old with { IsTaken = true }).ToList();
        news.AddRange(Choose(all).Where(one => !news.Exists(old => old.Name == one.Name)).Take(MostPlaces - news.Count));
        // The ways are made anew each time, and don't count.
        if (shown.Count == 0 || !news.Select(Looks).SequenceEqual(shown.Select(Looks)))
            Show(news);

        static (string, string, bool) Looks(AwayNews one) => (one.Name, one.Amount, one.IsTaken);
    }

    /// <summary>
    /// What is new since the player left, and what the button can collect, the most money first. If the window would be empty, the best of the rest.
    /// </summary>
    private IEnumerable<AwayNews> Choose(List<AwayNews> all)
    {
        var news = all.Where(one => one.StaysNews || one.Collect is not null || !leftBehind.Contains(Remembered(one)))
            .Where(static one => one.Coins == 0 || !InventoryHelper.IsSmallChange(one.Coins))
            .OrderByDescending(static one => one.Coins).ToList();
        return news.Count + shown.Count > 0 || hasEarned ? news : all.OrderByDescending(static one => one.Coins).Take(1);
    }
}
