namespace Shopvane;

/// <summary>The announcement over the whole market: a higher praise level, or a new licence. A tap or a few seconds end it.</summary>
public class MarketLevelUpShow : Component
{
    private const float ShownSeconds = 3.2f;

    public Sprite? levelIcon;
    public Label? labelLevel;
    public Label? levelNum;

    /// <summary>The level as the HUD counts it; <see cref="levelNum"/> begins anew with every badge.</summary>
    public Label? wholeLevel;

    /// <summary>Names the goods that this level brings.</summary>
    public Label? newGoods;

    public SceneObject[] arrLevel = [];
    public SceneObject? levelUpContent;
    public SceneObject? ShouQuanContent;
    public Label? labelShouquan;

    /// <summary>Grows when the announcement appears.</summary>
    public SceneObject? board;

    private float left;

    public void SetUp(TrucksEffectType type, string desc)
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
        levelIcon.SetSpriteToFit(row.icon);
        labelLevel.Write(BubbleTexts.InPlayersLanguage(row.levelDesc ?? ""));
        levelNum.Write(row.smallLevel.ToString());
        wholeLevel.Write(row.level.ToString());
        newGoods.Write(NewGoods(row.level));
        for (var i = 0; i < arrLevel.Length; i++)
        {
            arrLevel[i].Active = i < row.smallLevel;
            if (arrLevel[i].GetInChildren<Sprite>(true) is { } icon)
                icon.SpriteName = row.icon ?? "";
        }
    }

    /// <summary>Only what there are shelves for.</summary>
    private static string NewGoods(int level)
    {
        var conf = MarketConfManager.instance!;
        var names = conf.markeGoods
            .Where(goods => goods.unlockPrise > 0 && conf.GetPriseLevel(goods.unlockPrise) == level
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
