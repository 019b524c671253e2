namespace Shopvane;

/// <summary>The counter of the fair's tent: prizes for ribbons, handed over at once.</summary>
public class RewardDialog : Component
{
    /// <summary>The ribbons, in the order of their labels.</summary>
    private static readonly string[] Ribbons = ["Yellow_Ribbon_01", "Red_Ribbon_01", "Blue_Ribbon_01"];

    /// <summary>The saved number of ribbons that the player had when the counter was last open.</summary>
    private const string Seen = "RibbonsSeen";

    public Label TitleLabel;
    public Grid CraftGrid;
    public Label[] numLabel = [];

    /// <summary>How many ribbons have come since the counter was last open.</summary>
    public static int NewRibbons => Ribbons.Sum(InventoryHelper.CountOf) - InventoryHelper.GetFlag(Seen);

    public override void Start() => CraftingDialog.ShowTentGuideOnce();

    [Callable]
    public static void OnHelp() => CraftingDialog.ShowTentGuide();

    public void Setup(MyWorkshopCollect workshop)
    {
        if (WorkshopManager.Instance?.GetWorkshop(workshop.GetId()) is not { } record)
            return;
        TitleLabel.Text = record.GetItemName() ?? "";
        CraftGrid.Fill<RewardCard, ProtoInventoryItem>(Prizes(record), (card, prize) => card.Setup(this, prize, record.id));
        Refresh();
    }

    /// <summary>Shows how many ribbons there are now, and which prizes they still pay for.</summary>
    public void Refresh()
    {
        foreach (var card in CraftGrid.Owner.GetAllInChildren<RewardCard>())
            card.Refresh();
        for (var i = 0; i < Ribbons.Length; i++)
            numLabel[i].Text = LocaleFormatter.formatNumber(InventoryHelper.CountOf(Ribbons[i]));
        InventoryHelper.SetFlag(Seen, Ribbons.Sum(InventoryHelper.CountOf));
    }

    /// <summary>The prizes, sorted like what a workshop makes, but without those that need a much higher level.</summary>
    private static List<ProtoInventoryItem> Prizes(ProtoWorkshop workshop) => CraftingDialog.ItemsOf(workshop)
        .FindAll(static item => item.canBeVisibleBeforeAlmostUnlocked || item.levelUnlock <= WQLevelManager.CurLevel + 1);
}
