using System.Globalization;

namespace Shopvane;

/// <summary>A letter in the farm's mailbox.</summary>
/// <param name="desc">The words, as <see cref="InBoth"/> writes them or in one language only.</param>
/// <param name="Rewards">What lies in the envelope: one or two things.</param>
/// <param name="From">The neighbour who asks for something; 0 for most letters.</param>
/// <param name="Wish">What that neighbour asks for. The rewards are the pay.</param>
public sealed record MailListInfo(string desc, IReadOnlyList<Currency.Item> Rewards, ulong From = 0, Currency.Item? Wish = null)
{
    /// <summary>How many kinds of rewards fit into a letter.</summary>
    public const int MostRewards = 2;

    private const char OrInChinese = '\u001f';

    /// <summary>What lay in the envelope until the player took it. The words may speak of it.</summary>
    public IReadOnlyList<Currency.Item> Taken { get; init; } = [];

    /// <summary>The text in the language that the player uses now, even if it was another one when the letter came.</summary>
    public string Text => desc.Split(OrInChinese) is not [var english, var chinese] ? desc
        : LanguageMgr.Instance?.CurLanguageType == SystemLanguage.Chinese ? chinese
        : english;

    public static string InBoth(string english, string chinese) => english + OrInChinese + chinese;

    public static MailListInfo? Read(string text)
    {
        if (Json.ReadMap(text) is not { } letter)
            return null;
        var wish = SavedValue.Read(letter, "wish", "").Split(',') is [{ Length: > 0 } good, var pieces]
            && int.TryParse(pieces, NumberStyles.None, CultureInfo.InvariantCulture, out var count)
                ? new Currency.Item { key = good, amount = count }
                : null;
        return new MailListInfo(Uri.UnescapeDataString(SavedValue.Read(letter, "desc", "")), Goods("reward"), (ulong)SavedValue.Read(letter, "from", 0L), wish)
        {
            Taken = Goods("taken"),
        };

        List<Currency.Item> Goods(string key) =>
        [
            .. from reward in SavedValue.Read(letter, key, "").Split('|')
            let parts = reward.Split(',')
            where parts.Length == 2 && parts[0].Length > 0 && int.TryParse(parts[1], NumberStyles.None, CultureInfo.InvariantCulture, out _)
            select new Currency.Item { key = parts[0], amount = int.Parse(parts[1], CultureInfo.InvariantCulture) },
        ];
    }

    /// <summary>Writes the letter for the saved game: always two rewards, the second perhaps empty, and no "$", which separates the letters.</summary>
    public string Write()
    {
        var letter = new OrderedMap
        {
            ["reward"] = Goods(Rewards),
            ["desc"] = Uri.EscapeDataString(desc),
        };
        if (Wish is { } wish)
            (letter["from"], letter["wish"]) = ((long)From, $"{wish.key},{wish.amount}");
        if (Taken.Count > 0)
            letter["taken"] = Goods(Taken);
        return Json.Write(letter);

        static string Goods(IReadOnlyList<Currency.Item> goods) =>
            string.Join('|', goods.Select(static item => $"{item.key},{item.amount}").Append(",0").Take(MostRewards));
    }
}
