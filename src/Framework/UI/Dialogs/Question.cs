namespace Shopvane;

/// <summary>Asks the player something, such as before a payment. Only the confirming button agrees.</summary>
internal static class Question
{
    /// <param name="picture">Shows what the question is about.</param>
    /// <param name="isLoss">Whether something is lost for good: the confirming button is then red.</param>
    public static void Ask(string title, string body, Action confirmed, string yes = "OK", string? picture = null, bool isLoss = false, string no = "XCancel")
    {
        if (WQGenericMultifunctionDialog.Open(title, body, GameText.Of(yes), GameText.Of(no)) is not { } dialog)
            return;
        dialog.ShowPicture(picture);
        if (isLoss)
            dialog.SwapColors();
        dialog.DismissOnAnyButton = dialog.DismissOnFocusOutside = true;
        dialog.SetButtonCallbacks([confirmed, null]).HardwareBackButtonIndex = 1;
    }
}
