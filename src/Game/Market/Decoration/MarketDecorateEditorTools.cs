namespace Shopvane;

/// <summary>Shows the decoration that is being put up over its next place, with buttons to put it here, put it everywhere or stop.</summary>
public class MarketDecorateEditorTools : Component
{
    private static readonly Vector3 LeastHandle = new(150f, 110f, 0f);

    public Sprite icon;

    /// <summary>What the next one costs, or how many are left in storage.</summary>
    public Label price;
    public Sprite priceIcon;

    /// <summary>The caption of the button that puts the decoration up. It says whether that buys one.</summary>
    public Label put;

    private MarketDecorateConf conf = null!;
    private Action? all, one, close;

    public void SetUp(MarketDecorateConf conf, Action all, Action one, Action close) => (this.conf, this.all, this.one, this.close) = (conf, all, one, close);

    public void UpdateMsg()
    {
        var setting = MarketDecorationSetting.Instance!;
        DecorateItem.Show(icon, conf, setting.curDecorateContainerID);
        icon.Owner.LocalScale *= setting.PlaceOf(conf.kind, setting.curDecorateContainerID).LocalScale;
        // Floors and walls are seen as they will be, behind the shelves.
        if ((DecorateType)conf.kind is DecorateType.Floor or DecorateType.Wall)
            icon.Owner.LocalPosition = icon.Owner.LocalPosition with { Z = -Owner.LocalPosition.Z };
        else
            icon.Owner.GetOrAdd<Floats>();
        // The player can grab any part of the picture, even a tall plant by its leaves.
        var handle = Get<BoxCollider>()!;
        (handle.center, handle.size) = (icon.Owner.LocalPosition with { Z = 0f }, Vector3.Max(LeastHandle, icon.Owner.LocalScale with { Z = 0f }));
        var stored = SuperMarketMgr.Instance.GetDecorateCount(conf.id);
        priceIcon.SetSprite(stored > 0 ? "storehouse" : Currency.IconOf(conf.cost.key), keepOldScale: true);
        put.Key = stored > 0 ? "ui_DecorateOne" : "ui_Buy";
        price.Text = LocaleFormatter.formatNumber(stored > 0 ? stored : conf.cost.amount);
    }

    [Callable]
    public void OnAll() => all?.Invoke();

    [Callable]
    public void OnSetting() => one?.Invoke();

    [Callable]
    public void OnClose()
    {
        close?.Invoke();
        Close();
    }

    public void Close()
    {
        Pointer.NoteChange();
        Destroy(Owner);
    }

    /// <summary>While a finger is on the decoration, it moves that and not the hall.</summary>
    [Callable]
    public static void OnPress(bool pressed) => SuperMarket.handleGesture = !pressed;

    [Callable]
    public void OnDrag(Vector2 delta) => MarketDecorationSetting.Instance!.MoveTool(MarketDecorationSetting.Instance.Nearest(conf.kind), follow: false);

    public override void OnDestroy() => SuperMarket.handleGesture = true;
}
