namespace Shopvane;

/// <summary>
/// A notice on the board. For the game's own the table "Dialogs" has the words, as "Notice_" with the picture's name; one that was
/// published later is a picture of 481 × 507 with all in it.
/// </summary>
public sealed class NoticeCurrency
{
    private const int Most = 8;

    private static readonly PerRun<List<NoticeCurrency>> all = new(Read);

    public string picname = "";

    /// <summary>"Dialog" leads to what <see cref="desc"/> names, "JHM" has a gift code there; others have no button.</summary>
    public string type = "Normal";

    public string desc = "";

    /// <summary>On a published one, where the button is, from the middle of the picture; 0 for the usual place.</summary>
    public int posbtnx, posbtny;

    public bool IsPublished => DownloadNoticePic.PictureOf(picname) is not null;

    public static List<NoticeCurrency> NoticeCurrencyList => all.Value;

    public static void Reload() => all.Value = Read();

    /// <summary>The latest first, as many as the board holds.</summary>
    private static List<NoticeCurrency> Read() => [.. DownloadNoticePic.Read().Concat(ReadOwn()).Take(Most)];

    private static List<NoticeCurrency> ReadOwn() => Assets.Load<TextAsset>("config/notices") is not { } table ? []
        : [.. new XmlTable(table).Rows<NoticeCurrency>("Notices>0>Notice")];
}
