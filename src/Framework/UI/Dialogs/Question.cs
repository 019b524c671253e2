namespace Shopvane;

/// <summary>Asks before something is paid or given away. Only the confirming button does it.</summary>
internal static class Question
{
    /// <param name="picture">What it is about.</param>
    /// <param name="isLoss">What it takes away doesn't come back: the button for it is the red one.</param>
    public static void Ask(string title, string body, Action confirmed, string yes = "OK", string? picture = null, bool isLoss = false)
    {
        if (WQGenericMultifunctionDialog.Open(title, body, GameText.Of(yes), GameText.Of("XCancel")) is not { } dialog)
            return;
        dialog.ShowPicture(picture);
        if (isLoss)
            dialog.SwapColors();
        dialog.DismissOnAnyButton = dialog.DismissOnFocusOutside = true;
        dialog.SetButtonCallbacks([confirmed, null]).HardwareBackButtonIndex = 1;
    }
}
