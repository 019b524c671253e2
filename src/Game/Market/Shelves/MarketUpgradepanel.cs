namespace Shopvane;

/// <summary>The window of a shelf's upgrade: the shelf before and after it, with the price.</summary>
public class MarketUpgradepanel : Component
{
    // How high a shelf can be without reaching the text above it.
    private const float ShelfRoom = 112f;

    public MarketUpgradeItem left;
    public MarketUpgradeItem right;
    public Label shelfNameLabel;
    public Label needCost;

    /// <summary>How long the shelf is closed for the work.</summary>
    public Label time;

    public Sprite needCostSprite;
    public SceneObject? FtueBiaoshi;

    public Action? onOk;
    public Action? onCancle;

    [Runtime] public MarketShelf cur_shelf;

    public static MarketUpgradepanel? Instance { get; private set; }

    public override void Awake() => Instance = this;

    public override void Start()
    {
        if (Lessons.IsOnRails())
        {
            FtueBiaoshi.Show(true);
            needCost.Text = GameCenter.GameLanguage == SystemLanguage.English ? "Free for this time" : "本次免费";
        }
    }

    public void Init(MarketShelf shelf)
    {
        cur_shelf = shelf;
        var cost = shelf.UpgradeCost;
        PriceTag.Show(needCostSprite, needCost, cost.key, cost.amount);
        time.Text = MarketTools.ShortTime(shelf.shelfConf!.upgradeTime);
        shelfNameLabel.Text = GameText.Of($"LevleUp_{(MarketShelfType)shelf.Kind}");
        var level = (int)shelf.shelfOffer!.level;
        left.Show(shelf, level, shelf.shelfConf!.restockNum);
        right.Show(shelf, level + 1, MarketConfManager.instance!.GetShelfLevelDataByIdLevel(shelf.shelfId, level + 1)!.restockNum);
        // Both pictures have the same scale, to show how the shelf grows.
        left.picture.Owner.LocalScale = right.picture.Owner.LocalScale = new Vector3(MathF.Min(1f, ShelfRoom / right.picture.Height));
    }

    [Callable]
    public void OnConfirm() => onOk?.Invoke();

    [Callable]
    public void OnCancle() => onCancle?.Invoke();

    public void Close() => WQUIManager.CloseDialog(Owner);
}
