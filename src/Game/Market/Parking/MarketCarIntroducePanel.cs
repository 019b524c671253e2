namespace Shopvane;

/// <summary>Introduces a car: its price, what it earns, and how long it can stay somewhere.</summary>
public class MarketCarIntroducePanel : Component
{
    private const float Seconds = 0.1f;
    private const float Nearness = -30f;

    /// <summary>UI units by which the car may move, as when the list is still coming to rest.</summary>
    private const float Tolerance = 20f;

    private static readonly Vector3 Tiny = new(0.01f, 0.01f, 1f);

    public Sprite spIcon, spPrice;
    public Label lblName, lblPrice, lblPriceCaption, lblEarn, lblMaxTime;
    public SceneObject content;

    /// <summary>The places of the window for a car on the right side and on the left side of the screen. arrows holds the tail for each.</summary>
    public Vector3[] contentPos = [];
    public SceneObject[] arrows = [];

    private SceneObject? car;

    public static MarketCarIntroducePanel? Instance { get; private set; }

    public override void Attached() => Instance = this;

    /// <param name="beside">What the tail points at. The window lies on the side where there is more room.</param>
    public static void Open(CarConf conf, SceneObject beside)
    {
        Instance.Alive()?.OnClose();
        var panel = MarketTools.AddChild(Assets.Load<MarketCarIntroducePanel>("supermarket/parking/introduction")!, beside.GetInParents<WQDialog>()!.Owner);
        panel.car = beside;
        panel.Owner.Position = beside.Position;
        panel.Owner.LocalPosition = panel.Owner.LocalPosition with { Z = Nearness };
        panel.SetUp(conf, panel.Owner.Position.X > 0f ? TweenDir.right : TweenDir.left);
        panel.Owner.LocalScale = Tiny;
        Tween.Scale(panel.Owner, Vector3.One, Seconds).InRealTime();
    }

    public override void Update()
    {
        // The list was scrolled: the tail would point at another car.
        if (car.Alive() is { } shown && MathF.Abs(shown.Position.Y - Owner.Position.Y) > Tolerance * UIRoot.Unit)
            Destroy(Owner);
    }

    [Callable]
    public void OnClose()
    {
        Tween.Scale(Owner, Tiny, Seconds).InRealTime().Then(() => Destroy(Owner));
    }

    private void SetUp(CarConf conf, TweenDir dir)
    {
        var offer = MarketConfManager.instance!.GetCarConf(conf.id, 0)!;
        var price = conf.IsForTicketsOnly ? offer.upgradeTicket! : offer.upgradeCurrency;
        spIcon.SetSpriteToFit(conf.image);
        lblName.Text = conf.name;
        lblPriceCaption.Text = GameText.Of(conf.IsForTicketsOnly ? "Exchangeprice" : "Lcheprice");
        PriceTag.Show(spPrice, lblPrice, price.key, price.amount);
        lblEarn.Text = LocaleFormatter.formatNumber(conf.earn.amount);
        lblMaxTime.Text = MarketTools.ShortTime(conf.maxParkTime);
        var side = dir == TweenDir.right ? 0 : 1;
        content.LocalPosition = contentPos[side];
        for (var i = 0; i < arrows.Length; i++)
            arrows[i].Active = i == side;
    }
}
