namespace Shopvane;

/// <summary>The arrow over the HUD's task button: there is something to do.</summary>
public class ArrowQuestIcon : Component
{
    public SceneObject? questArrow;

    public static ArrowQuestIcon? instance { get; private set; }

    public override void Attached() => instance = this;

    public override void Start() => Hide();

    /// <summary>Quests wait. Where the arrow to the small animals stands, one is enough.</summary>
    public void StartArrow()
    {
        if (ArrowTinyIcon.instance?.arrow.Alive()?.Active != true)
            questArrow.Show(true);
    }

    public void ExitArrow() => Hide();

    /// <summary>The player has seen it.</summary>
    [Callable]
    public void OnClick()
    {
        if (HUD.Instance != null)
            HUD.Instance.timecount = 0f;
        Hide();
    }

    private void Hide() => questArrow.Show(false);
}
