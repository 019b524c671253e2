namespace Shopvane;

/// <summary>Shows news cards side by side, one of them in the middle, and closes with the last one.</summary>
public class MotdMainDialog : Component
{
    private const float TurnSeconds = 0.25f;

    private static readonly Vector3 Middle = new(1.08f, 1.08f, 1f), Beside = new(0.92f, 0.92f, 1f);

    private readonly List<SceneObject> cards = [];

    public SceneObject ItemGrid, NewBannerPrefab;
    public WQSnappedPanel SnappedPanel;

    /// <summary>Marks the pages. Its first child is the template of a mark.</summary>
    public Grid pageMarks;

    public float HorizontalCardSpacing = 400f;

    private SceneObject? newBanner;

    /// <summary>The id of the card in the middle, while the dialog is open.</summary>
    public static string? SelectedMotdId { get; private set; }

    /// <summary>Opens a single card. It only has to meet its own rule, and needs no place in the row.</summary>
    /// <param name="type">The type of the card.</param>
    /// <param name="subject">What the card is about, such as an event's id.</param>
    public static SceneObject? OpenCustomMotd(MotdCardType type, string? subject = null) =>
        GetProtoMotdToShow(type, subject) is { } card ? OpenCustomMotd(card) : null;

    public static SceneObject? OpenCustomMotd(ProtoMotd card)
    {
        if (WQUIManager.Instance?.OpenCustomDialog<MotdMainDialog>() is not { } dialog)
            return null;
        dialog.Populate([card]);
        return dialog.Owner;
    }

    public static ProtoMotd? GetProtoMotdToShow(MotdCardType type, string? subject) => WQProtoDatabase.All<ProtoMotd>().FirstOrDefault(
        card => card.cardType == type && (subject == null || card.cardDataProtoId == subject) && card.customRequirements.EvaluateOrDefault(true));

    public override void Awake() => WQEngineNotifications.PanelSnapped += OnPanelSnapped;

    public override void OnDestroy()
    {
        WQEngineNotifications.PanelSnapped -= OnPanelSnapped;
        SelectedMotdId = null;
    }

    /// <param name="shown">The cards, in the order of the row.</param>
    public void Populate(IEnumerable<ProtoMotd> shown)
    {
        foreach (var card in shown)
            if ((card.IsOfflineVisible() || WQNetStatus.IsOnline()) && WQUIManager.Instance?.GetCustomDialogTemplate(card.prefab ?? "") is { } template)
                AddCard(card, template.Owner);
        Arrange();
        CloseIfEmpty();
    }

    public void DismissCardNow(Component card)
    {
        if (!cards.Remove(card.Owner))
            return;
        DestroyNow(card.Owner);
        Arrange();
        CloseIfEmpty();
    }

    private void AddCard(ProtoMotd record, SceneObject template)
    {
        var (card, row) = (UIHelper.AddChild(ItemGrid, template), Get<WQDialog>());
        // A card that can also be opened alone isn't a dialog of its own here, so its cross has to close the row.
        if (card.Get<WQDialog>() is { } dialog)
        {
            foreach (var button in card.GetAllInChildren<Button>(includeInactive: true))
                if (button.click?.target == dialog)
                    button.click = new Callback { target = row, method = nameof(WQDialog.Close) };
            DestroyNow(dialog);
        }
        if (card.Get<IMotdData>() is { } data)
            (data.MotdData, data.MotdMainDialog) = (record, this);
        // The player can drag the row by any card, as well as by the room beside them.
        foreach (var touched in card.GetAllInChildren<Collider>(includeInactive: true))
            if (touched.Get<Button>() == null)
                touched.Owner.Add<DragContent>();
        cards.Add(card);
    }

    private void Arrange()
    {
        foreach (var (i, card) in cards.Index())
            card.LocalPosition = new Vector3(i * HorizontalCardSpacing, 0f, 0f);
        pageMarks.Fill<WQPageMark, SceneObject>(cards.Count > 1 ? cards : [], (mark, card) => (mark.SnappedPanel, mark.TargetPage) = (SnappedPanel, card));
    }

    private void CloseIfEmpty()
    {
        if (cards.Count == 0)
            WQUIManager.CloseDialog(Owner);
    }

    private void OnPanelSnapped(SceneObject panel, SceneObject item)
    {
        if (panel != SnappedPanel.Panel.Owner)
            return;
        foreach (var card in cards)
            Tween.Scale(card, card == item ? Middle : Beside, TurnSeconds).InRealTime();
        if (newBanner != null)
            Destroy(newBanner);
        if (item.Get<IMotdData>()?.MotdData is not { } record)
            return;
        SelectedMotdId = record.id;
        if (record.runtimeViewed)
            return;
        newBanner = UIHelper.AddChild(item, NewBannerPrefab);
        record.runtimeViewed = true;
        WQGameManager.RequestSaveUserBlob();
    }
}
