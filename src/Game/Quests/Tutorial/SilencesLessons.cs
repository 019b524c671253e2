namespace Shopvane;

/// <summary>On the game's menu: hides lessons while the menu is open, and while the window is open to which it led.</summary>
public class SilencesLessons : Component
{
    private Fold menu;
    private Camera? lessons;
    private WQDialog? window;
    private bool wasOpen;

    public override void Awake()
    {
        menu = Get<Fold>()!;
        lessons = Camera.Showing(LessonOverlay.Layer);
    }

    public override void LateUpdate()
    {
        if (wasOpen && !menu.IsOpen)
            window = WQUIManager.Instance?.TopWindow;
        wasOpen = menu.IsOpen;
        Show(!menu.IsOpen && window == null);
    }

    public override void OnDisable() => Show(true);

    private void Show(bool isShown)
    {
        if (lessons != null)
            lessons.Enabled = isShown;
    }
}
