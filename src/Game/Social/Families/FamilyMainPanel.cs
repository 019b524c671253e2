namespace QXFamily;

/// <summary>The family's hall: its house, what it says, does and gives, and who belongs to it.</summary>
public class FamilyMainPanel : Component
{
    public Label title, level;
    public FamilyCrest crest;
    public TabSelect tabTaskSelect;

    public static FamilyMainPanel? instance { get; private set; }

    public override void Attached() => instance = this;

    public override void Start()
    {
        FamilyInfoMgr.Instance.refreshFamilyInfoCallback += Show;
        FamilyInfoMgr.Instance.openTaskCallback += OnTasks;
        FamilyTaskContent.openBoxCallback += ShowBonusWarning;
        Show(FamilyInfoMgr.Instance.mFamilyInfo);
        ShowBonusWarning();
    }

    public override void OnDestroy()
    {
        FamilyInfoMgr.Instance.refreshFamilyInfoCallback -= Show;
        FamilyInfoMgr.Instance.openTaskCallback -= OnTasks;
        FamilyTaskContent.openBoxCallback -= ShowBonusWarning;
    }

    [Callable]
    public void OnFamilyTask() => tabTaskSelect.Select();

    private void OnTasks(IReadOnlyList<FamilyTask> tasks) => ShowBonusWarning();

    private void ShowBonusWarning() => tabTaskSelect.warningTips.Active = FamilyTaskContent.IsBoxReady;

    private void Show(FamilyInfo info)
    {
        (title.Text, level.Text) = (info.name, $"{info.level}");
        crest.Show(info.name);
    }
}
