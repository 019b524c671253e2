namespace QXFamily;

/// <summary>The family's hall, with its chat, its tasks, its gifts and its members.</summary>
public class FamilyMainPanel : Component
{
    public Label title, level;
    public FamilyCrest crest;
    public TabSelect tabTaskSelect, chat, gifts;

    public static FamilyMainPanel? instance { get; private set; }

    public override void Attached() => instance = this;

    public override void Start()
    {
        FamilyInfoMgr.Instance.refreshFamilyInfoCallback += Show;
        FamilyInfoMgr.Instance.openTaskCallback += OnTasks;
        FamilyTaskContent.openBoxCallback += ShowWaiting;
        Show(FamilyInfoMgr.Instance.mFamilyInfo);
        ShowWaiting();
    }

    public override void OnDestroy()
    {
        FamilyInfoMgr.Instance.refreshFamilyInfoCallback -= Show;
        FamilyInfoMgr.Instance.openTaskCallback -= OnTasks;
        FamilyTaskContent.openBoxCallback -= ShowWaiting;
    }

    [Callable]
    public void OnFamilyChat() => chat.Select();

    [Callable]
    public void OnFamilyTask() => tabTaskSelect.Select();

    [Callable]
    public static void OnCrest() => WQUIManager.Instance?.OpenDialogByName("FamilyCrest");

    public void ShowCrest() => crest.Show(FamilyInfoMgr.Instance.mFamilyInfo.name);

    public void ShowWaiting()
    {
        tabTaskSelect.warningTips.Active = FamilyTaskContent.IsBoxReady;
        gifts.warningTips.Active = FamilyGifts.Waiting > 0;
    }

    public override void Update() => chat.warningTips.Active = ChatManager.Instance.FamilyUnread > 0;

    private void OnTasks(IReadOnlyList<FamilyTask> tasks) => ShowWaiting();

    private void Show(FamilyInfo info)
    {
        (title.Text, level.Text) = (info.name, $"{info.level}");
        ShowCrest();
    }
}
