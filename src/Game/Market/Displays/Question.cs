namespace Shopvane;

/// <summary>Asks before something is paid or given away. Only the confirming button does it.</summary>
internal static class Question
{
    /// <param name="over">Runs however the question ends.</param>
    public static void Ask(string title, string body, Action confirmed, string yes = "OK", Action? over = null)
    {
        var dialog = WQGenericMultifunctionDialog.Open(
            title, body, LanguageConfManager.GetLanguageStrByKeyT(yes), LanguageConfManager.GetLanguageStrByKeyT("XCancel"));
        if (dialog == null)
            return;
        dialog.DismissOnAnyButton = false;
        dialog.SetButtonCallbacks([Confirm, Cancel]).SetOutOfBoundsCallback(Cancel);

        void Confirm()
        {
            Cancel();
            confirmed();
        }

        void Cancel()
        {
            dialog.Close();
            over?.Invoke();
        }
    }
}
