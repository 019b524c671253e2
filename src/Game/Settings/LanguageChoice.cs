namespace Shopvane;

/// <summary>The globe in the game's menu, which leads to the languages: players find it even if they can't read the words around it.</summary>
public class LanguageChoice : Component
{
    [Callable]
    public void OnClick()
    {
        GetInParents<Fold>()?.Close();
        Open(null);
    }

    /// <param name="chosen">Called when the player has picked a language. It is used from the next start on; the player may want that at once.</param>
    public static void Open(Action? chosen)
    {
        if (WQUIManager.Instance?.OpenDialogByName("LanguagePicker")?.Get<LanguagePicker>() is { } picker)
            picker.onPick += (_, code) =>
            {
                PlayerLanguage.Choose(code);
                chosen?.Invoke();
                if (!PlayerLanguage.IsInUse)
                    AskToStartAgain(PlayerLanguage.ColumnOf(code));
            };
    }

    /// <summary>Asks in the new language: whoever picks another one may not read the present one well.</summary>
    private static void AskToStartAgain(SystemLanguage column)
    {
        if (WQGenericMultifunctionDialog.Open(Say("ui_Language"), Say("ui_StartAgain"), Say("ui_Now"), Say("ui_Later")) is not { } question)
            return;
        question.SetButtonCallbacks([static () => WQGameManager.SaveAndReload(), null]);
        question.HardwareBackButtonIndex = 1;

        string Say(string key) => LanguageConfManager.Instance!.GetStrByLanguage(key, column).Replace(@"\n", "\n");
    }
}
