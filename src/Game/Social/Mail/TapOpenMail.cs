namespace Shopvane;

/// <summary>The mailbox in front of the farmhouse. A letter waves from it as long as there are any.</summary>
public class TapOpenMail : WQTouchBehavior
{
    private static TapOpenMail? instance;

    public WQDialog? NewMailDalog;

    /// <summary>Over the mailbox, while there is post.</summary>
    public SceneObject? news;

    public override void Start()
    {
        instance = this;
        LocalMail.Changed += ShowNews;
        ShowNews();
    }

    public override void OnDestroy() => LocalMail.Changed -= ShowNews;

    public override bool OnTouch(WQGestureEvent gesture)
    {
        if (gesture is not WQTapEvent)
            return false;
        OpenDialog();
        return true;
    }

    public static void OpenDialog() => WQUIManager.Instance?.OpenDialog(instance.Alive()?.NewMailDalog);

    private void ShowNews() => news.Show(LocalMail.Count > 0);
}
