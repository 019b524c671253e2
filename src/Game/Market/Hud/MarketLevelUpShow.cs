namespace Shopvane;

/// <summary>The announcement in the market's corner: a higher praise level, or a new licence. It disappears by itself.</summary>
public class MarketLevelUpShow : Component
{
    private const float ShownSeconds = 5f, ReadSeconds = 2f;

    public Label? labelLevel;

    /// <summary>The praise level as a plain number, as on the HUD.</summary>
    public Label? wholeLevel;

    /// <summary>Names the goods that this level brings.</summary>
    public Label? newGoods;

    /// <summary>The plate with the names of the new goods.</summary>
    public SceneObject? news;

    public SceneObject? levelUpContent;
    public SceneObject? ShouQuanContent;
    public Label? labelShouquan;

    /// <summary>Grows when the announcement appears.</summary>
    public SceneObject? board;

    private float left;

    /// <summary>Whether the player has had the time to read it.</summary>
    public bool IsRead => left <= ShownSeconds - ReadSeconds;

    /// <param name="lastLevel">The level celebrated before; the goods of all levels since then are named.</param>
    public void SetUp(TrucksEffectType type, string desc, int lastLevel = int.MaxValue)
    {
        Owner.Active = true;
        left = ShownSeconds;
        if (board != null)
        {
            board.LocalScale = new Vector3(0.3f);
            Tween.Scale(board, Vector3.One, 0.4f).With(Ease.OutBack).InRealTime();
        }
        levelUpContent.Show(type == TrucksEffectType.LevelUp);
        ShouQuanContent.Show(type == TrucksEffectType.ShouQuan);
        if (type == TrucksEffectType.ShouQuan)
        {
            labelShouquan.Write(desc);
            return;
        }
        var conf = MarketConfManager.instance;
        if (conf?.GetMarketPriseLevelConfByPriseLevel(conf.GetPriseLevel(SuperMarketMgr.Instance.mPrise)) is not { } row)
            return;
        labelLevel.Write(BubbleTexts.InPlayersLanguage(row.levelDesc ?? ""));
        wholeLevel.Write($"{row.level}");
        var names = NewGoods(Math.Min(lastLevel, row.level - 1), row.level);
        news.Show(names.Length > 0);
        newGoods.Write(names);
    }

    /// <summary>Hides the announcement a moment later.</summary>
    [Callable]
    public void LevelUpShowOver() => left = MathF.Min(left, 0.3f);

    /// <summary>A player who comes back from the farm shouldn't see old news.</summary>
    public override void OnDisable() => left = 0f;

    public override void Update()
    {
        left -= Clock.UnscaledDelta;
        if (left <= 0f)
            Owner.Active = false;
    }

    /// <summary>Names the new goods that the market has shelves for. Lines can only break between two names.</summary>
    public static string NewGoods(int after, int level)
    {
        var conf = MarketConfManager.instance!;
        var names = conf.markeGoods
            .Where(goods => goods.unlockPrise > 0 && conf.GetPriseLevel(goods.unlockPrise) is var at && at > after && at <= level
                && SuperMarket.Instance.Alive()?.shelfList.Exists(shelf => shelf.Kind == goods.kind) == true)
            .Select(static goods => goods.NameForCureentLanguage().Replace(' ', '\u00A0')).ToList();
        return names.Count == 0 ? "" : GameText.Of("ui_NewGoods", string.Join("\u00A0· ", names));
    }
}
