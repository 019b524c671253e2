namespace Shopvane;

/// <summary>The card of a building: what it is, what it earns, and a button that buys the next step.</summary>
public class MarketJzUpGradeItem : Component
{
    private const float WaySeconds = 0.8f;
    private static readonly Color Missing = new(1f, 1f, 1f, 0.5f);

    public Label lblName, lblLevel, lblFirst, lblSecond, lblCost;
    public Sprite icon, iconCost;
    public Sprite[] Stars = [];
    public Slider Progress;
    public SceneObject btnUpGrade, MaxLevelObj;

    /// <summary>The button that collects what the building has earned.</summary>
    public SceneObject btnCollect;
    public Sprite iconCollect;

    /// <summary>The caption of the upgrade button: open, upgrade or add a star.</summary>
    public Label lblStep;

    private MarketJzUpGradePanel panel;

    /// <summary>Whether the next step is free, because a lesson leads the player to it.</summary>
    private bool isFree;

    [Runtime] public MarketBuilding Building { get; private set; } = null!;

    /// <summary>The price of the next step.</summary>
    public Currency.Item Price => Building.Data.Now!.Price;

    private JzUpgradeType NextStep =>
        Building.Data.Level == 0 ? JzUpgradeType.Unlock : Building.Data.Now!.star == Building.Data.Next!.star ? JzUpgradeType.Upgrade : JzUpgradeType.Star;

    public void SetUp(MarketBuilding building, MarketJzUpGradePanel panel)
    {
        (Building, this.panel) = (building, panel);
        updateMsg();
    }

    /// <summary>Pays for the next step. The camera moves to the building when it opens or gets a star.</summary>
    [Callable]
    public void OnUpGrade() => LargeSum.Ask(Price.key, isFree ? 0 : Price.amount, Pay);

    [Callable]
    public void OnCollect()
    {
        Building.OnCollect();
        updateMsg();
    }

    private void Pay()
    {
        var (data, step) = (Building.Data, NextStep);
        var price = Price;
        if (panel == null || panel.Get<WQDialog>()!.IsClosing || data.Level >= data.Now!.maxLevel)
            return;
        if (!isFree && !InventoryHelper.Pay(price.key, price.amount, Building.PaymentReason))
            return;
        data.Level++;
        if (step == JzUpgradeType.Upgrade)
        {
            Building.Improve(step);
            WQSoundManager.Instance?.PlaySoundEvent("starNpcUpgrade");
            updateMsg();
            return;
        }
        panel.OnClose();
        SuperMarket.Instance!.CameraFollow(Building.Owner, WaySeconds, callback: () => Building.Improve(step));
    }

    private void updateMsg()
    {
        var data = Building.Data;
        var now = data.Now!;
        var isOpen = data.Level > 0;
        var isTop = data.Level >= now.maxLevel;
        lblName.Text = Building.Title;
        lblLevel.Text = isOpen ? GameText.Of("VLevel", data.Level) : "";
        (lblFirst.Text, lblSecond.Text) = Building.Benefits;
        icon.SetSpriteToFit(Building.PictureOf(isOpen ? now : data.Next!));
        for (var i = 0; i < Stars.Length; i++)
        {
            Stars[i].Owner.Active = isOpen;
            Stars[i].color = i < now.star ? Color.White : Missing;
        }
        Progress.Owner.Active = isOpen && !isTop;
        Progress.Value = data.Progress;
        lblStep.Text = GameText.Of(NextStep switch { JzUpgradeType.Unlock => "ui_Unlock", JzUpgradeType.Star => "ui_AddStar", _ => "ui_Upgrade" });
        isFree = Lessons.IsOnRails();
        iconCost.Owner.Active = !isFree;
        if (isFree)
            lblCost.Text = GameText.Of("VFreeUnlock");
        else
            PriceTag.Show(iconCost, lblCost, now.Price.key, now.Price.amount);
        btnCollect.Active = Building.bubble.Active;
        iconCollect.SetSpriteToFit(Building is MarketHouseControl ? "praise" : "coin");
        btnUpGrade.Active = !isTop;
        MaxLevelObj.Active = isTop;
    }
}
