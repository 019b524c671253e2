namespace Shopvane;

/// <summary>A row of what a level brings, whose cells hop by turns.</summary>
public class UnlockList : Component
{
    private const float Turn = 3f;

    /// <summary>The distance between the middles of two cells, which is a little wider while there are few.</summary>
    public float cellWidth = 155f, wideCellWidth = 165f;

    public int most = 4;

    private readonly List<LevelUpItemCell> _cells = [];
    private SceneObject template;

    public int Count => _cells.Count;

    public override void Awake()
    {
        template = Owner.Children[0];
        template.Active = false;
    }

    /// <summary>Shows what the record lists itself. Unless that is to stand alone, it is followed by what can be bought and made from this level on.</summary>
    public void Show(ProtoCustomLevelUpDialog record)
    {
        var features = record.featureIcons.Zip(record.featureLocTexts, static (icon, text) => ((string?)icon, VLoc.T("Dialogs", text)));
        Fill(record.type == CustomLevelUpDialogType.UnlockedFeatures ? features : features.Concat(ItemsOf(record.level)));
    }

    /// <summary>What can be bought, and what can be made, from this level on.</summary>
    private static IEnumerable<(string? Icon, string? Text)> ItemsOf(int level) =>
    [
        .. PlayerManager.GetUnlockedItemsToShowOnLevelUp(level).Select(static item => (item.marketIcon, (string?)((ProtoData)item).GetItemTitle())),
        .. WQProtoDatabase.All<ProtoInventoryItem>().Where(item => item.levelUnlock == level && item is { showInStorage: true, purchaseCosts.Length: > 0 })
            .Select(static item => (item.icon, (string?)item.GetItemTitle())),
    ];

    private void Fill(IEnumerable<(string? Icon, string? Text)> things)
    {
        foreach (var cell in _cells)
            DestroyNow(cell.Owner);
        _cells.Clear();
        foreach (var (icon, text) in things.Take(most))
        {
            var cell = Instantiate(template, Owner);
            cell.Active = true;
            _cells.Add(cell.Get<LevelUpItemCell>()!);
            _cells[^1].Setup(icon, text);
        }
        var width = _cells.Count > 3 ? cellWidth : wideCellWidth;
        for (var i = 0; i < _cells.Count; i++)
            _cells[i].Owner.LocalPosition = new Vector3((i - (_cells.Count - 1) / 2f) * width, 0f, 0f);
        StopRoutines();
        if (Owner.ActiveInHierarchy)
            StartRoutine(PlayCellAnimationInTurns());
    }

    private IEnumerator PlayCellAnimationInTurns()
    {
        for (var turn = 0; _cells.Count > 0; turn++)
        {
            yield return Wait.RealSeconds(Turn);
            _cells[turn % _cells.Count].Hop();
        }
    }
}
