namespace Shopvane;

public sealed class LanguagePickerCell : Component
{
    public Label? label;

    private string languageName = "", languageCode = "";

    public event Action<string, string>? onPick;

    public Checkbox? Checkbox => Get<Checkbox>();

    public void Setup(string name, string code)
    {
        (languageName, languageCode) = (name, code);
        label.Write(name);
    }

    [Callable]
    public void OnClick() => onPick?.Invoke(languageName, languageCode);
}
