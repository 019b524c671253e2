/*
 * Sets up a WQGenericMultifunctionDialog as a message with one button, from plain texts or from
 * keys that Text looks up first. The button, a tap outside and the back key can each end the
 * message. The back key and the close button share Cancel, which closes the dialog before it calls
 * back.
 */
namespace Shopvane;

/// <summary>The usual message with one button. A tap outside cancels. If there is a callback for that, the message also has a close button.</summary>
public static class WQGenericDialog
{
    public static WQGenericMultifunctionDialog? Open(string? titleText, string? bodyText, string? actionText, Action? callback, Action? cancelCallback = null)
    {
        if (WQGenericMultifunctionDialog.Open(titleText, bodyText, [actionText ?? ""]) is not { } dialog)
            return null;
        dialog.DismissOnAnyButton = true;
        dialog.DismissOnFocusOutside = true;
        dialog.SetButtonCallbacks([callback]);
        dialog.HardwareBackButtonMessage = Cancel;
        if (cancelCallback != null)
        {
            // A tap on the scrim closes the dialog by itself, so it gets cancelCallback directly;
            // Cancel would close it a second time.
            dialog.SetOutOfBoundsCallback(cancelCallback);
            dialog.ShowCloseButton = true;
            dialog.SetCloseCallback(Cancel);
        }
        return dialog;

        void Cancel()
        {
            dialog.Close();
            cancelCallback?.Invoke();
        }
    }

    public static void OpenLocalized(string? titleLocKey, string? bodyLocKey, string? actionLocKey, Action? callback, Action? cancelCallback = null) =>
        OpenLocalizedWithReplacements(titleLocKey, bodyLocKey, actionLocKey, null, callback, cancelCallback);

    public static void OpenLocalizedWithReplacements(
        string? titleLocKey, string? bodyLocKey, string? actionLocKey, OrderedMap? replacements, Action? callback, Action? cancelCallback = null) =>
        Open(Text(titleLocKey, replacements), Text(bodyLocKey, replacements), Text(actionLocKey, replacements), callback, cancelCallback);

    /// <summary>
    /// A null key stays null without a lookup, and ends up as an empty text.
    /// </summary>
    internal static string? Text(string? key, OrderedMap? replacements) =>
        key is null ? null : VLoc.T("Dialogs", key, replacements);
}
