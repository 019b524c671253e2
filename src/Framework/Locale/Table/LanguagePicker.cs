namespace Shopvane;

/// <summary>Lists the languages that the game has texts for, and closes after a choice. Changing the language is up to the listeners.</summary>
public sealed class LanguagePicker : Component
{
    public LanguagePickerCell cell;
    public Grid grid;

    public event Action<string, string>? onPick;

    public override void Start()
    {
        var chosen = VLocManager.NearestWithTexts(VLocManager.DefaultLocale);
        var i = 0;
        foreach (var (_, code, nativeName) in VLocManager.SupportedLanguages)
        {
            if (!VLocManager.HasTexts(code))
                continue;
            var made = Instantiate(cell, grid.Owner);
            made.Owner.Name = $"{i++:0000}";
            made.Setup(nativeName, code);
            made.Checkbox!.group = grid.Owner;
            made.Checkbox.IsOn = code == chosen;
            made.onPick += OnLanguageCellClick;
        }
        grid.Reposition();
    }

    public void OnLanguageCellClick(string languageName, string languageCode)
    {
        onPick?.Invoke(languageName, languageCode);
        OnClose();
    }

    [Callable]
    public void OnClose() => WQUIManager.CloseDialog(Owner);
}
