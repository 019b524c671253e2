namespace QXFamily;

/// <summary>Nine boxes after a day's work. The first costs nothing, each further one a little more.</summary>
public class FamilyTaskBonusRewardsDialog : Component
{
    public Label labelOpenDesc, priceLabel;

    /// <summary>The price of the next box. Hidden if that is free.</summary>
    public SceneObject price;

    public Grid grid;

    /// <summary>The number of the next box, beginning with 1. The free one counts even if it was opened in the book.</summary>
    private int curOpenTime;

    /// <summary>The day whose boxes these are. The player may still open them after midnight.</summary>
    private string day = "";

    public override void Start()
    {
        day = FamilyTaskContent.Today;
        curOpenTime = FamilyTaskContent.IsFreeBoxTaken ? 2 : 1;
        grid.Fill<FamilyTaskBonusReward, int>(Enumerable.Range(0, 9), (box, place) => box.Setup(this, place, isOpen: place < curOpenTime - 1));
        UpdateData();
    }

    /// <summary>Opens a box, if the player pays for it.</summary>
    public void Open(FamilyTaskBonusReward box)
    {
        var rows = FamilyConfManager.GetBoxRewards(curOpenTime);
        var time = curOpenTime;
        if (rows.Count == 0)
            MarketTools.Notice("chest_none_left");
        else if (rows[0].cost == 0)
            Give(box, rows);
        else
            GemPurchase.Offer(
                rows[0].cost, "Family", "Box", "FamilyTaskItem",
                () => this != null && time == curOpenTime && !box.isOpened, () => Give(box, rows));
    }

    /// <summary>Opens the free box without showing the others. It doesn't matter which one is taken: they all hold the same.</summary>
    /// <param name="place">Where its rewards come out.</param>
    public static void OpenFirst(SceneObject place)
    {
        if (!FamilyTaskContent.IsBoxReady || FamilyConfManager.GetBoxRewards(1) is not [{ cost: 0 }, ..] rows)
            return;
        FamilyTaskContent.CountFree();
        FamilyTaskBonusReward.Give(Draw(rows), place);
        WQEngineNotifications.RaiseSound("sndFamilyBox");
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Draws different rows, each as likely as the others.</summary>
    public static List<FamilyTaskRewardConf> Draw(List<FamilyTaskRewardConf> rows) =>
        [.. rows.OrderBy(static _ => Rng.Range(0, int.MaxValue)).Take(Math.Max(1, rows[0].rawardNum))];

    private void Give(FamilyTaskBonusReward box, List<FamilyTaskRewardConf> rows)
    {
        curOpenTime++;
        FamilyTaskContent.CountOpened(day);
        box.Show(Draw(rows));
        WQEngineNotifications.RaiseSound("sndFamilyBox");
        WQGameManager.RequestSaveUserBlob();
        UpdateData();
    }

    private void UpdateData()
    {
        var next = FamilyConfManager.GetBoxRewards(curOpenTime).FirstOrDefault();
        labelOpenDesc.Text = next is null ? "" : next.cost == 0 ? VLoc.T("Dialogs", "FamilyBoxes_First") ?? "" : GameText.Of("box_cost");
        price.Active = next?.cost > 0;
        priceLabel.Text = $"{next?.cost}";
    }
}
