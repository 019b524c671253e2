namespace Shopvane;

/// <summary>The common message with one button; a tap beside it cancels.</summary>
public static class WQGenericDialog
{
    public static WQGenericMultifunctionDialog? Open(string? titleText, string? bodyText, string? actionText, Action? callback, Action? cancelCallback = null)
    {
        if (WQGenericMultifunctionDialog.Open(titleText, bodyText, [actionText ?? ""]) is not { } dialog)
            return null;
        dialog.DismissOnAnyButton = true;
        dialog.DismissOnFocusOutside = true;
        dialog.SetButtonCallbacks([callback]);
        dialog.HardwareBackButtonMessage = () =>
        {
            dialog.Close();
            cancelCallback?.Invoke();
        };
        if (cancelCallback != null)
            dialog.SetOutOfBoundsCallback(cancelCallback);
        return dialog;
    }

    public static void OpenLocalized(string? titleLocKey, string? bodyLocKey, string? actionLocKey, Action? callback, Action? cancelCallback = null) =>
        OpenLocalizedWithReplacements(titleLocKey, bodyLocKey, actionLocKey, null, callback, cancelCallback);

    public static void OpenLocalizedWithReplacements(
        string? titleLocKey, string? bodyLocKey, string? actionLocKey, OrderedMap? replacements, Action? callback, Action? cancelCallback = null) =>
        Open(Text(titleLocKey, replacements), Text(bodyLocKey, replacements), Text(actionLocKey, replacements), callback, cancelCallback);

    internal static string? Text(string? key, OrderedMap? replacements) =>
        key is null ? null : VLoc.T("Dialogs", key, replacements);
}
