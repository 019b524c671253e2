using QXFamily;

namespace Shopvane;

/// <summary>
/// A notice on the board. The texts of the game's own notices are in Dialogs: "Notice_" with the picture's name. One that was published later is a picture of
/// 481 × 507 that contains everything.
/// </summary>
public sealed class NoticeCurrency
{
    private const int Most = 8;

    private static readonly PerRun<List<NoticeCurrency>> all = new(Read);

    public string picname = "";

    /// <summary>"Dialog" leads to what <see cref="desc"/> names, "JHM" has gift codes there. Other notices have no button.</summary>
    public string type = "Normal";

    public string desc = "";

    /// <summary>Where the button of a published notice is, from the middle of the picture; 0 for the usual place.</summary>
    public int posbtnx, posbtny;

    /// <summary>The gift code of this week. They take turns.</summary>
    public string Code
    {
        get
        {
            var codes = desc.Split(',');
            return codes[Math.Abs(FamilyGifts.WeekOf(Clock.LocalNow)) % codes.Length];
        }
    }

    public bool IsPublished => DownloadNoticePic.PictureOf(picname) is not null;

    public static List<NoticeCurrency> NoticeCurrencyList => all.Value;

    public static void Reload() => all.Value = Read();

    /// <summary>The notices for the board, as many as it holds. Published ones come first.</summary>
    private static List<NoticeCurrency> Read() => [.. DownloadNoticePic.Read().Concat(ReadOwn()).Take(Most)];

    private static List<NoticeCurrency> ReadOwn() => Assets.Load<TextAsset>("config/notices") is not { } table ? []
        : [.. new XmlTable(table).Rows<NoticeCurrency>("Notices>0>Notice")];
}
