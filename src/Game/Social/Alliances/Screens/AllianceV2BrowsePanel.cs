namespace Shopvane;

/// <summary>Alliances in a list: those that suit the player, the best ten, or what a search has found.</summary>
public sealed class AllianceV2BrowsePanel : AllianceV2BasePanel
{
    private const int Most = 50;

    public Grid ItemGrid;
    public DraggablePanel List;
    public SceneObject Spinner, Empty;

    /// <summary>The headings of the different lists.</summary>
    public SceneObject BrowseHead, TopHead, ResultsHead;

    public Checkbox ByKnights, ByStars;

    private Page page;
    private int question;

    public enum Page
    {
        Browse,
        ByKnights,
        ByStars,
        Results,
    }

    public override string TitleKey => "Embassy_Title";

    /// <summary>Runs the search whose results are shown.</summary>
    [Runtime] public Action<Action<GuildsV2.CallbackArgs, List<AllianceInfo>?>>? Search { get; set; }

    public void Show(Page shown)
    {
        page = shown;
        Manager.Switch(this);
    }

    public override void Start()
    {
        ByKnights.OnChanged = isOn => Turn(isOn, Page.ByKnights);
        ByStars.OnChanged = isOn => Turn(isOn, Page.ByStars);
    }

    public override void Refresh()
    {
        BrowseHead.Active = page == Page.Browse;
        ResultsHead.Active = page == Page.Results;
        TopHead.Active = page is Page.ByKnights or Page.ByStars;
        Fill([]);
        Empty.Active = false;
        Spinner.Active = true;
        // The player may have gone on to another list before the answer comes.
        var asked = ++question;
        switch (page)
        {
            case Page.Browse:
                AllianceManager.BrowseByKnights(0, Most, Answer);
                break;
            case Page.Results:
                Search?.Invoke(Answer);
                break;
            default:
                AllianceManager.GetTopAlliances(page == Page.ByKnights, Answer);
                break;
        }

        void Answer(GuildsV2.CallbackArgs args, List<AllianceInfo>? found)
        {
            if (this == null || asked != question || Manager.HandleFatalError(args))
                return;
            Spinner.Active = false;
            if (AllianceManager.IsError(args))
                return;
            // Alliances that speak the player's language come first.
            if (page == Page.Browse)
                found = found?.OrderByDescending(static alliance => alliance.Language == AllianceLanguages.Own).ToList();
            Fill(found ?? []);
            Empty.Active = found is not { Count: > 0 };
        }
    }

    [Callable]
    public void OnSearch() => Manager.Switch(Manager.SearchPanel);

    [Callable]
    public void OnFound() => Manager.EditPanel.Found();

    private void Turn(bool isOn, Page shown)
    {
        if (isOn && TopHead.Active && page != shown)
            Show(shown);
    }

    private void Fill(List<AllianceInfo> alliances)
    {
        ItemGrid.Fill<AllianceV2AllianceCard, AllianceInfo>(alliances, (card, alliance) => card.Setup(Manager, alliance));
        List.ResetPosition();
    }
}
