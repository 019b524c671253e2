/*
 * Keeps the contraction tables by language, then article, then preposition, and wraps the table
 * for a locale in a Conjugator. ConfigureLocalization hands the result to the localizer, which
 * joins words and values unchanged when it is null. A conjugator holds the static table itself, so
 * changing a table would affect all conjugators of that language.
 */
namespace QX.Vdk.VLocalization;

/// <summary>The contractions of each language. Languages without any have no conjugator.</summary>
public static class ConjugatorFactory
{
    /// <summary>
    /// Must stay in the order of the words in the Italian rows below, because the two are paired by
    /// position.
    /// </summary>
    private static readonly string[] ItalianPrepositions = ["a", "su", "con", "in", "di", "da"];

    /// <summary>
    /// Prepositions must be lower case, since Conjugator lowers the word before looking it up. The
    /// contraction replaces the article too, so it has to contain it where it should survive: "de"
    /// + "un ami" becomes "d'un ami", while "de" + "des amis" becomes "d'amis".
    /// </summary>
    private static readonly Dictionary<string, OrderedDictionary<string, Dictionary<string, string>>> ByLanguage = new()
    {
        ["de"] = new()
        {
            ["der"] = new() { ["an"] = "am", ["bei"] = "beim", ["in"] = "im", ["von"] = "vom", ["zu"] = "zum" },
            ["die"] = new() { ["zu"] = "zur" },
            ["das"] = new() { ["an"] = "ans", ["in"] = "ins", ["zu"] = "zum", ["von"] = "vom", ["bei"] = "beim" },
            ["den"] = new() { ["an"] = "am", ["bei"] = "beim", ["in"] = "im", ["von"] = "vom", ["zu"] = "zum" },
        },
        ["es"] = new()
        {
            ["el"] = new() { ["de"] = "del", ["a"] = "al" },
        },
        ["fr"] = new()
        {
            ["le"] = new() { ["de"] = "du", ["à"] = "au" },
            ["les"] = new() { ["de"] = "des", ["à"] = "aux" },
            ["un"] = new() { ["de"] = "d'un" },
            ["une"] = new() { ["de"] = "d'une" },
            ["des"] = new() { ["de"] = Conjugator.DeBeforeNoun },
        },
        ["it"] = new()
        {
            ["le"] = Italian("alle sulle colle nelle delle dalle"),
            ["lo"] = Italian("allo sullo collo nello dello dallo"),
            ["il"] = Italian("al sul col nel del dal"),
            ["gli"] = Italian("agli sugli cogli negli degli dagli"),
            ["l'"] = Italian("all' sull' coll' nell' dell' dall'"),
            ["i"] = Italian("ai sui coi nei dei dai"),
            ["la"] = Italian("alla sulla colla nella della dalla"),
        },
        ["pt"] = new()
        {
            ["o"] = new() { ["de"] = "do", ["em"] = "no", ["por"] = "pelo", ["a"] = "ao" },
            ["a"] = new() { ["de"] = "da", ["em"] = "na", ["por"] = "pela", ["a"] = "à" },
            ["os"] = new() { ["de"] = "dos", ["em"] = "nos", ["por"] = "pelos", ["a"] = "aos" },
            ["as"] = new() { ["de"] = "das", ["em"] = "nas", ["por"] = "pelas", ["a"] = "às" },
        },
    };

    public static bool HasConjugator(ILocale locale) => ByLanguage.ContainsKey(locale.Language ?? "");

    /// <summary>
    /// A locale without a language is looked up under an empty key, because a dictionary throws on
    /// null.
    /// </summary>
    public static Conjugator? NewConjugator(ILocale locale) =>
        ByLanguage.TryGetValue(locale.Language ?? "", out var contractions) ? new Conjugator(contractions) : null;

    /// <summary>
    /// "al sul col" gives a = al, su = sul, con = col. Zip stops at the shorter side, so a missing
    /// word drops the last preposition without an error.
    /// </summary>
    private static Dictionary<string, string> Italian(string contractions) =>
        ItalianPrepositions.Zip(contractions.Split(' ')).ToDictionary(pair => pair.First, pair => pair.Second);
}
