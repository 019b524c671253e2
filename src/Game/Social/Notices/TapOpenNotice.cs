namespace Shopvane;

/// <summary>The notice board at the farm's road. A mark on it tells of what the player hasn't read.</summary>
public class TapOpenNotice : WQTouchBehavior
{
    private const string Read = "noticeVersion";

    public WQDialog? noticeDialog;
    public SceneObject? news;

    /// <summary>All that hangs there. The gift code changes each week.</summary>
    private static string Notices => string.Join(' ', NoticeCurrency.NoticeCurrencyList.Select(static notice => $"{notice.picname}:{notice.Code}"));

    public override void Start()
    {
        DownloadNoticePic.Changed += ShowNews;
        ShowNews();
        DownloadNoticePic.noticeVersionCheck();
    }

    public override void OnDestroy() => DownloadNoticePic.Changed -= ShowNews;

    public override bool OnTap()
    {
        DownloadNoticePic.noticeVersionCheck();
        Prefs.SetString(Read, Notices);
        news.Show(false);
        if (!GameCenter.ShowActivityPage())
            WQUIManager.Instance?.OpenDialog(noticeDialog);
        return true;
    }

    private void ShowNews() => news.Show(Prefs.GetString(Read) != Notices);
}
