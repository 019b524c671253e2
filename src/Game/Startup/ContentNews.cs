namespace Shopvane;

/// <summary>Tells the player in a quiet moment that new content has come. It is used from the next start on.</summary>
public sealed class ContentNews : Component
{
    private const string Title = "DLC_Title";

    public override void Awake()
    {
        WQAssetManager.DownloadProcessSucceeded += OnNewContent;
        WQAssetManager.AppUpdateRequiredForNewContent += OnUpdateNeeded;
    }

    public override void OnDestroy()
    {
        WQAssetManager.DownloadProcessSucceeded -= OnNewContent;
        WQAssetManager.AppUpdateRequiredForNewContent -= OnUpdateNeeded;
    }

    private static void OnNewContent() => Attention.WhenFree(static () =>
    {
        if (WQGenericMultifunctionDialog.OpenLocalized(Title, "DLC_Available", "Yes", "No") is not { } dialog)
            return;
        dialog.HardwareBackButtonIndex = 1;
        dialog.DismissOnAnyButton = true;
        dialog.SetButtonCallbacks([static () => WQGameManager.Instance?.ModalWaitForSaveToComplete(static () => { }), static () => { }]);
    });

    /// <summary>Says once a day at most that new content needs a newer game: the player may not be able to update.</summary>
    private static void OnUpdateNeeded()
    {
        if (OnceADay.Take("ContentNeedsUpdate"))
            Attention.WhenFree(static () => WQGenericMultifunctionDialog.OpenLocalized(Title, "DLC_NeedAppUpdate", "OK")?.DismissOnAnyButton = true);
    }
}
