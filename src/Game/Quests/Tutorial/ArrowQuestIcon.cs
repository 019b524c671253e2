namespace Shopvane;

/// <summary>The arrow over the book on the HUD, shown while something waits there. The first time each day, somebody also says so.</summary>
public class ArrowQuestIcon : Component
{
    /// <summary>How long the arrow must have been away before it may come again.</summary>
    private const float waitTime = 45f;

    private const float LeastSeconds = 0.7f;
    private const string Words = "ArrowQuestIcon", Speaker = "Orla_Fennimore_01";

    public SceneObject? questArrow;

    /// <summary>The button below the arrow.</summary>
    public SceneObject book;

    private double time;

    public static ArrowQuestIcon? instance { get; private set; }

    /// <summary>Whether the arrow can be seen.</summary>
    public static bool IsPointing => instance.Alive()?.questArrow.Alive()?.ActiveInHierarchy == true;

    public override void Attached() => instance = this;

    public override void Start()
    {
        time = Clock.Time;
        questArrow.Show(false);
    }

    /// <summary>Shows the arrow, as something waits in the book.</summary>
    public void StartArrow() => questArrow.Show(true);

    public void ExitArrow()
    {
        if (questArrow.Alive()?.Active != true)
            return;
        time = Clock.Time;
        questArrow.Show(false);
    }

    /// <summary>Whether the arrow may come: the player has nothing to do, and may be spoken to.</summary>
    public bool CanArrow() => questArrow.Alive()?.Active == false && Clock.Time - time > waitTime && Attention.IsFree && !FarmHarvest.Ready.Any();

    /// <summary>Somebody tells of the book. The arrow comes once the player goes on.</summary>
    public void StartNotify()
    {
        FTUENotifDialog.ShowDialog("Dialogs", Words, Speaker);
        BouncyArrow.AttachArrow(book, ArrowDirection.Down, 0f, 0f);
        Routines.Run(FTUENotifDialog.Instance!.Owner, LeaveWhenRead());
    }

    /// <summary>Removes the arrow, as the player has seen it.</summary>
    [Callable]
    public void OnClick()
    {
        if (HUD.Instance != null)
            HUD.Instance.timecount = 0f;
        ExitArrow();
    }

    /// <summary>Ends the speech with the player's next press, which also does what it was meant for.</summary>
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
