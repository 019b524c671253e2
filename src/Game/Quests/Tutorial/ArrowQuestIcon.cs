namespace Shopvane;

/// <summary>The arrow over the HUD's task button: there is something to do. The first time on a day somebody says so.</summary>
public class ArrowQuestIcon : Component
{
    /// <summary>The arrow has not been seen for so long.</summary>
    private const float waitTime = 45f;

    private const float LeastSeconds = 0.7f;
    private const string Words = "ArrowQuestIcon", Speaker = "Orla_Fennimore_01";

    public SceneObject? questArrow;

    /// <summary>The button below it.</summary>
    public SceneObject book;

    private double time;

    public static ArrowQuestIcon? instance { get; private set; }

    public override void Attached() => instance = this;

    public override void Start()
    {
        time = Clock.Time;
        questArrow.Show(false);
    }

    /// <summary>Something waits in the book.</summary>
    public void StartArrow() => questArrow.Show(true);

    public void ExitArrow()
    {
        if (questArrow.Alive()?.Active != true)
            return;
        time = Clock.Time;
        questArrow.Show(false);
    }

    /// <summary>The player has nothing to do, and may be spoken to.</summary>
    public bool CanArrow() => questArrow.Alive()?.Active == false && Clock.Time - time > waitTime && Attention.IsFree && !FarmHarvest.Ready.Any();

    /// <summary>Somebody tells of the book. The arrow comes once the player goes on.</summary>
    public void StartNotify()
    {
        FTUENotifDialog.ShowDialog("Dialogs", Words, Speaker);
        BouncyArrow.AttachArrow(book, ArrowDirection.Down, 0f, 0f);
        Routines.Run(FTUENotifDialog.Instance!.Owner, LeaveWhenRead());
    }

    /// <summary>The player has seen it.</summary>
    [Callable]
    public void OnClick()
    {
        if (HUD.Instance != null)
            HUD.Instance.timecount = 0f;
        ExitArrow();
    }

    /// <summary>The press that ends it does what it was meant for.</summary>
    private IEnumerator LeaveWhenRead()
    {
        yield return Wait.Seconds(LeastSeconds);
        while (FTUENotifDialog.IsShown && !Pointer.WentDown && WQUIManager.Instance is { HasOpenWindow: false })
            yield return null;
        FTUENotifDialog.HideDialog();
        BouncyArrow.DetachArrow(book);
        if (this != null)
            StartArrow();
    }
}
