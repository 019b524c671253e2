using System.Globalization;

namespace Shopvane;

/// <summary>Searches for alliances by name, motto, language and level.</summary>
public sealed class AllianceV2SearchPanel : AllianceV2BasePanel
{
    private const int Most = 50;

    public TextField NameSearchInput, MottoSearchInput, MinLevelInput, MaxLevelInput;
    public Label LanguageLabel;

    private string locale = "";

    public override string TitleKey => "Alliances_Search";

    public override void Refresh() => LanguageLabel.Text = AllianceLanguages.NameOf(locale);

    [Callable]
    public void OnLanguage() => AllianceLanguages.Choose(withAll: true, chosen =>
    {
        locale = chosen;
        Refresh();
    });

    [Callable]
    public void OnSearch()
    {
        var (name, motto, language, from, to) = (NameSearchInput.Text.Trim(), MottoSearchInput.Text.Trim(), locale, Level(MinLevelInput), Level(MaxLevelInput));
        Manager.BrowsePanel.Search = answer => AllianceManager.SearchExtended(name, motto, language, from, to, 0, Most, answer);
        Manager.BrowsePanel.Show(AllianceV2BrowsePanel.Page.Results);
    }

    [Callable]
    public void OnBack() => Manager.BrowsePanel.Show(AllianceV2BrowsePanel.Page.Browse);

    /// <summary>The level in a field; null if it isn't a number.</summary>
    private static int? Level(TextField field) => int.TryParse(field.Text, CultureInfo.InvariantCulture, out var level) ? level : null;
}
