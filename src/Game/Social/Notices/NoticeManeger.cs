namespace Shopvane;

/// <summary>The notice board: two notices on each page.</summary>
public class NoticeManeger : Component
{
    private const float SwingSeconds = 0.2f;

    public NoticeSheet[] sheets = [];
    public Label label_Page;

    /// <summary>The dots for all possible pages. That of the present page is highlighted.</summary>
    public Sprite[] marks = [];

    public SceneObject leftNavigateButton, rightNavigateButton;

    private int _pageIndex;

    private static List<NoticeCurrency> Notices => NoticeCurrency.NoticeCurrencyList;

    private int Pages => (Notices.Count + sheets.Length - 1) / sheets.Length;

    public override void Start() => updatePage();

    [Callable]
    public void OnLeftClicked() => StartRoutine(Turn(-1));

    [Callable]
    public void OnRightClicked() => StartRoutine(Turn(1));

    /// <summary>Turns the page: both sheets swing off their pins, and the next ones in.</summary>
    private IEnumerator Turn(int by)
    {
        _pageIndex = Math.Clamp(_pageIndex + by, 0, Pages - 1);
        WQEngineNotifications.RaiseSound("sndBookFx");
        foreach (var sheet in sheets)
            Tween.Scale(sheet.Owner, new Vector3(0.01f, 1f, 1f), SwingSeconds / 2f);
        yield return Wait.RealSeconds(SwingSeconds / 2f);
        updatePage();
        foreach (var sheet in sheets)
            Tween.Scale(sheet.Owner, Vector3.One, SwingSeconds / 2f);
    }

    private void updatePage()
    {
        for (var i = 0; i < sheets.Length; i++)
        {
            var notice = Notices.ElementAtOrDefault(_pageIndex * sheets.Length + i);
            sheets[i].Owner.Active = notice is not null;
            if (notice is not null)
                sheets[i].Setup(notice);
        }
        label_Page.Text = VLoc.T2("Dialogs", "NoticeBoard_Page", "page", _pageIndex + 1, "pages", Pages) ?? "";
        for (var i = 0; i < marks.Length; i++)
        {
            marks[i].ShowAsPageDot(i == _pageIndex);
            marks[i].Owner.Active = Pages > 1 && i < Pages;
        }
        marks[0].GetInParents<Grid>()?.Reposition();
        leftNavigateButton.Active = _pageIndex > 0;
        rightNavigateButton.Active = _pageIndex < Pages - 1;
    }
}
