namespace Shopvane;

/// <summary>"Where do I get this?": every item of the farm, with what brings it forth and the way there.</summary>
public class TuJianDialog : Component
{
    private const int Orders = 1;

    /// <summary>Its first child is the template of all cards.</summary>
    public Grid contentGrid;

    public DraggablePanel draggablePanel;

    /// <summary>The tabs of the pages, in the pages' order.</summary>
    public Checkbox[] tabs = [];

    private SceneObject? gotoTarget;
    private int shown;

    /// <summary>The id of what brings an item forth, or an empty text.</summary>
    public static string getJumpByID(string id) => TuJianItem.Find(id)?.jump ?? "";

    public static bool Knows(string itemId) => TuJianItem.Find(itemId) is not null;

    /// <summary>Opens the guide over the dialog where the player asks. That dialog stays, unless the player follows the guide.</summary>
    public static void Open(string itemId) => WQUIManager.Instance?.OpenCustomDialog<TuJianDialog>()?.GotoItem(itemId);

    public override void Start()
    {
        for (var i = 0; i < tabs.Length; i++)
        {
            var page = i + 1;
            tabs[i].OnChanged = isOn =>
            {
                if (isOn && page != shown)
                    Show(page);
            };
        }
        if (shown == 0)
            Show(OrderItems().Count > 0 ? Orders : Orders + 1);
    }

    [Callable]
    public void OnDialogClosing() => HideArrow();

    /// <summary>Opens the item's page and points at its card.</summary>
    public void GotoItem(string itemId)
    {
        Show(OrderItems().Exists(entry => entry.id == itemId) ? Orders : TuJianItem.Find(itemId)?.tab ?? Orders + 1);
        if (Array.Find(contentGrid.Owner.GetAllInChildren<TuJianCard>().ToArray(), card => card.ItemId == itemId) is not { } found)
            return;
        UIDragPanelHelper.SpringPanelItemCenter(draggablePanel, found.Owner);
        gotoTarget = found.Way;
        // The arrow comes from the side, as what is looked for stands above the button.
        BouncyArrow.AttachArrow(gotoTarget, ArrowDirection.Left, 0f, 0f);
    }

    private void Show(int page)
    {
        HideArrow();
        shown = page;
        if (page <= tabs.Length)
            tabs[page - 1].IsOn = true;
        var entries = page == Orders ? OrderItems() : TuJianItem.All.Where(entry => entry.tab == page);
        contentGrid.Fill<TuJianCard, TuJianItem>(
            entries.Where(static entry => ItemManager.Instance?.GetItem(entry.id) is not null), static (card, entry) => card.Setup(entry));
        draggablePanel.ResetPosition();
    }

    private void HideArrow()
    {
        if (gotoTarget != null)
            BouncyArrow.DetachArrow(gotoTarget);
        gotoTarget = null;
    }

    /// <summary>The goods that the village asks for at the moment.</summary>
    private static List<TuJianItem> OrderItems()
    {
        var items = new List<TuJianItem>();
        foreach (var offer in OrderboardMerchantComponent._Instance.Alive()?.GetOffers() ?? [])
            if (offer.itemId is { } id && TuJianItem.Find(id) is { } entry && !items.Contains(entry))
                items.Add(entry);
        return items;
    }
}
