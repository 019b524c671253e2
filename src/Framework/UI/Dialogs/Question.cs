namespace Shopvane;

/// <summary>Asks before something is paid or given away. Only the confirming button does it.</summary>
internal static class Question
{
    /// <param name="picture">What it is about.</param>
    public static void Ask(string title, string body, Action confirmed, string yes = "OK", string? picture = null)
    {
        if (WQGenericMultifunctionDialog.Open(title, body, GameText.Of(yes), GameText.Of("XCancel")) is not { } dialog)
            return;
        dialog.ShowPicture(picture);
        dialog.DismissOnAnyButton = dialog.DismissOnFocusOutside = true;
        dialog.SetButtonCallbacks([confirmed, null]).HardwareBackButtonIndex = 1;
    }
}
