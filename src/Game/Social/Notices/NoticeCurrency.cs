namespace Shopvane;

/// <summary>A notice on the board; the table "Dialogs" has its words as "Notice_" with the picture's name.</summary>
public sealed class NoticeCurrency
{
    private static readonly PerRun<List<NoticeCurrency>> all = new(Read);

    public string picname = "";

    /// <summary>"Dialog" leads to what <see cref="desc"/> names, "JHM" has a gift code there; others have no button.</summary>
    public string type = "Normal";

    public string desc = "";

    public static List<NoticeCurrency> NoticeCurrencyList => all.Value;

    private static List<NoticeCurrency> Read() => Assets.Load<TextAsset>("config/notices") is not { } table ? []
        : [.. new XmlTable(table.Text, table.AssetPath).Select("Notices>0>Notice").Select(static row => row.Row<NoticeCurrency>())];
}
