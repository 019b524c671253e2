namespace Shopvane;

/// <summary>What the back key does, from the topmost thing down to leaving the game. On a desktop it is Escape.</summary>
public sealed class WQHardware
{
    private static readonly PerRun<WQHardware> Made = new(static () => new WQHardware());

    public static WQHardware Singleton => Made.Value;

    /// <summary>Whether the key may act now; null means always.</summary>
    public Func<bool>? BackButtonEnabledCallback { private get; set; }

    /// <summary>Dismisses whatever is only there for a moment, such as a notice. Returns whether there was something.</summary>
    public Func<bool>? DismissUICallback { private get; set; }

    /// <summary>Called when nothing else has used the key.</summary>
    public Action? BackButtonExitCallback { get; set; }

    /// <summary>Takes every press while the key may act, in place of everything else.</summary>
    public Action? BackButtonStartCallback { private get; set; }

    public bool IsBackButtonEnabled => BackButtonEnabledCallback?.Invoke() ?? true;

    /// <summary>Tells the player that the lesson comes first, in front of its dark veil.</summary>
    public static void TellOfLesson()
    {
        if (MarketTools.ShowMarketToaster(GameText.Of("Toaster_BackButtonDisabled"), 1.5f) is { } notice)
            UIHelper.MoveToLayer(notice.Owner, LessonOverlay.Layer);
    }

    public void RespondToBackButton()
    {
        if (!IsBackButtonEnabled)
            return;
        if (BackButtonStartCallback is { } start)
        {
            start();
            return;
        }
        if (CloseTopDialog() is not { } isDismissed)
            return;
        isDismissed |= DismissUICallback?.Invoke() ?? false;
        if (!isDismissed)
            BackButtonExitCallback?.Invoke();
    }

    /// <summary>Sends the key to the top dialog. Returns whether that counts as dismissing something; null when the dialog keeps the key for itself.</summary>
    private static bool? CloseTopDialog()
    {
        var ui = WQUIManager.Instance;
        // The market is a dialog, too, but the key never closes it.
        if (ui == null || ui.GetOpenDialogs().LastOrDefault(static dialog => !dialog.IgnoreOpen) is not { } top)
            return false;
        var flags = new BackButtonFlags();
        foreach (var handler in top.Owner.GetAll<IHardwareBackButtonHandler>().ToArray())
            handler.OnHardwareBackButtonPressed(ref flags);
        if (!flags.BackButtonEnabled)
            return null;
        WQEngineNotifications.RaiseSound("sndUISidebarOut");
        if (flags.CloseDialogInEngine)
            WQUIManager.CloseDialog(top.Owner);
        return flags.ReportDialogDismissed;
    }
}
