namespace Shopvane;

/// <summary>The notice board at the farm's road. A mark on it tells of what the player hasn't read.</summary>
public class TapOpenNotice : WQTouchBehavior
{
    private const string Read = "noticeVersion";

    public WQDialog? noticeDialog;
    public SceneObject? news;

    private static string Newest => NoticeCurrency.NoticeCurrencyList.FirstOrDefault()?.picname ?? "";

    public override void Start() => news.Show(Prefs.GetString(Read) != Newest);

    public override bool OnTouch(WQGestureEvent gesture)
    {
        if (gesture is not WQTapEvent)
            return false;
        Prefs.SetString(Read, Newest);
        news.Show(false);
        if (!GameCenter.ShowActivityPage())
            WQUIManager.Instance?.OpenDialog(noticeDialog);
        return true;
    }
}
