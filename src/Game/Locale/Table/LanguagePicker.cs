namespace Shopvane;

/// <summary>The list of languages. A pick or the close button ends it; what a pick changes is its listener's matter.</summary>
public sealed class LanguagePicker : Component
{
    public LanguagePickerCell cell;
    public Grid grid;

    public event Action<string, string>? onPick;

    public override void Start()
    {
        var i = 0;
        foreach (var (_, code, nativeName) in VLocManager.SupportedLanguages)
        {
            var made = Instantiate(cell, grid.Owner);
            made.Owner.Name = $"{i++:0000}";
            made.Setup(nativeName, code);
            made.onPick += OnLanguageCellClick;
            made.Checkbox!.group = grid.Owner;
            made.Checkbox.IsOn = VLocManager.Instance != null && code == VLocManager.Instance.Locale;
        }
        grid.Reposition();
    }

    public void OnLanguageCellClick(string languageName, string languageCode)
    {
        onPick?.Invoke(languageName, languageCode);
        Destroy(Owner);
    }

    [Callable]
    public void OnClose() => Destroy(Owner);
}
