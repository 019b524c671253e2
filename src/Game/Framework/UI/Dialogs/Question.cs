namespace Shopvane;

/// <summary>Asks before something is paid or given away. Only the confirming button does it.</summary>
internal static class Question
{
    public static void Ask(string title, string body, Action confirmed, string yes = "OK")
    {
        if (WQGenericMultifunctionDialog.Open(title, body, GameText.Of(yes), GameText.Of("XCancel")) is not { } dialog)
            return;
        dialog.DismissOnAnyButton = dialog.DismissOnFocusOutside = true;
        dialog.SetButtonCallbacks([confirmed, null]).HardwareBackButtonIndex = 1;
    }
}
