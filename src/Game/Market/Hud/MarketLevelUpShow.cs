namespace Shopvane;

/// <summary>The announcement over the whole market: a higher praise level, or a new licence. A tap or a few seconds end it.</summary>
public class MarketLevelUpShow : Component
{
    private const float ShownSeconds = 3.2f;
    private const float FirstMarkSeconds = 0.35f, NextMarkSeconds = 0.14f;

    public Label? labelLevel;

    /// <summary>The level as the HUD counts it.</summary>
    public Label? wholeLevel;

    /// <summary>Names the goods that this level brings.</summary>
    public Label? newGoods;

    /// <summary>The plate with these names.</summary>
    public SceneObject? news;

    /// <summary>The level in hearts, diamonds and so on, which pop up one after another.</summary>
    public Grid? marks;

    public SceneObject? levelUpContent;
    public SceneObject? ShouQuanContent;
    public Label? labelShouquan;

    /// <summary>Grows when the announcement appears.</summary>
    public SceneObject? board;

    private float left;

    /// <param name="lastLevel">The one celebrated before: the goods of all levels since are told.</param>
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
        if (marks != null)
            ShowMarks(marks, row.smallLevel, row.icon);
    }

    private static void ShowMarks(Grid marks, int count, string? picture)
    {
        for (var i = 0; i < marks.Owner.Children.Count; i++)
        {
            var place = marks.Owner.Children[i];
            place.Active = i < count;
            place.GetInChildren<Sprite>(true).SetSpriteToFit(picture);
            place.LocalScale = new Vector3(0.01f, 0.01f, 1f);
            Tween.Scale(place, Vector3.One, 0.3f).With(Ease.OutBack).After(FirstMarkSeconds + i * NextMarkSeconds).InRealTime();
        }
        marks.Reposition();
    }

    /// <summary>Only what there are shelves for.</summary>
    private static string NewGoods(int after, int level)
    {
        var conf = MarketConfManager.instance!;
        var names = conf.markeGoods
            .Where(goods => goods.unlockPrise > 0 && conf.GetPriseLevel(goods.unlockPrise) is var at && at > after && at <= level
                && SuperMarket.Instance.Alive()?.shelfList.Exists(shelf => shelf.Kind == goods.kind) == true)
            .Select(static goods => goods.NameForCureentLanguage()).ToList();
        return names.Count == 0 ? "" : GameText.Of("ui_NewGoods", string.Join(" · ", names));
    }

    /// <summary>Hides it a moment later.</summary>
    [Callable]
    public void LevelUpShowOver() => left = MathF.Min(left, 0.3f);

    /// <summary>Who comes back from the farm finds no old news.</summary>
    public override void OnDisable() => left = 0f;

    public override void Update()
    {
        left -= Clock.UnscaledDelta;
        if (left <= 0f)
            Owner.Active = false;
    }
}
