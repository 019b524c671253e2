namespace Shopvane;

/// <summary>The globe on the game's menu: also who can't read the words around it finds his language.</summary>
public class LanguageChoice : Component
{
    [Callable]
    public void OnClick()
    {
        GetInParents<Fold>()?.Close();
        Open(null);
    }

    /// <param name="chosen">Called when the player has picked one. It holds from the next start, or at once if he wants.</param>
    public static void Open(Action? chosen)
    {
        if (WQUIManager.Instance?.OpenDialogByName("LanguagePicker")?.Get<LanguagePicker>() is { } picker)
            picker.onPick += (_, code) =>
            {
                PlayerLanguage.Choose(code);
                chosen?.Invoke();
                if (code != VLocManager.Instance!.Locale)
                    AskToStartAgain(PlayerLanguage.ColumnOf(code));
            };
    }

    /// <summary>Whoever picks another language may not read the present one well.</summary>
    private static void AskToStartAgain(SystemLanguage column)
    {
        if (WQGenericMultifunctionDialog.Open(Say("ui_Language"), Say("ui_StartAgain"), Say("ui_Now"), Say("ui_Later")) is not { } question)
            return;
        question.SetButtonCallbacks([StartAgain, null]);
        question.HardwareBackButtonIndex = 1;

        string Say(string key) => LanguageConfManager.Instance!.GetStrByLanguage(key, column).Replace(@"\n", "\n");
    }

    private static void StartAgain()
    {
        WQGameManager.Instance?.SaveUserBlob(true);
        WQGameManager.Reload();
    }
}
