namespace Shopvane;

/// <summary>On the game's menu: hides lessons while the menu is open, and until the windows to which it led are closed.</summary>
public class SilencesLessons : Component
{
    private Fold menu;
    private Camera? lessons;

    public override void Awake()
    {
        menu = Get<Fold>()!;
        lessons = Camera.Showing(LessonOverlay.Layer);
    }

    public override void LateUpdate() => Hide(menu.IsOpen || Lessons.AreHidden && WQUIManager.Instance?.HasOpenWindow == true);

    public override void OnDisable() => Hide(isHidden: false);

    private void Hide(bool isHidden)
    {
        Lessons.AreHidden = isHidden;
        if (lessons != null)
            lessons.Enabled = !isHidden;
    }
}
