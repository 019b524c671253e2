using System.Text;

namespace QX.Vdk.VLocalization;

/// <summary>
/// The texts of one package. The grammar of the values that fill a message decides which of its
/// variations is used. Not reentrant: one translation at a time, on the game's thread.
/// </summary>
public sealed partial class FastLocalizer(StringPackage strings) : ILocalizer
{
    /// <summary>Replaces "{zwsp}". Texts of languages without spaces may be cut there.</summary>
    private const string BreakMark = "?";

    private static readonly string[] Articles = ["indefinite", "definite"];
    private static readonly string[] Genders = ["masc", "fem", "common", "neuter"];

    /// <summary>Languages that have no spaces between words.</summary>
    private static readonly string[] UnspacedLocales = ["zh", "zh_TW", "zh_CN"];

    /// <summary>Languages whose texts are cut before the limit, and not at it, if there is no space near it.</summary>
    private static readonly string[] WholeWordLocales = ["th", "th_TH", "ar", "ar_EG"];

    /// <summary>The placeholders of a text in their order, including repetitions.</summary>
    private readonly Dictionary<string, List<string>> replacementOrders = [];

    private readonly HashSet<(string Bundle, string Key)> missing = [];

    public StringPackage Strings => strings;

    /// <summary>Null for languages that have no contractions.</summary>
    public Conjugator? Conjugator { get; set; }

    public ISubstituter? Substituter { get; set; }

    public IPluralizer Pluralizer { get; set; } = PluralizerFactory.defaultPluralizer;

    public string Language => strings.locale?.Language ?? "";

    public ILocale? Locale => strings.locale;

    public string LocaleCode => strings.locale?.Code ?? "";

    public bool LocaleIsRtl => strings.locale?.IsRtl ?? false;

    public LocalizerContext Context(string bundleName) => new(this, bundleName);

    public LocalizerToken CreateName(object value, string gender)
    {
        var token = value as LocalizerToken ?? new LocalizerToken { val = value, pluralizer = Pluralizer };
        token.gender = gender;
        token.isName = true;
        return token;
    }

    public LocalizerToken CreateSilent(string gender) => new() { val = "", gender = gender, isName = true, pluralizer = Pluralizer };

    /// <param name="attributes">Article, gender and number, separated by commas.</param>
    public LocalizerToken CreateToken(string context, string key, string attributes, int count)
    {
        var token = new LocalizerToken { context = context, key = key, count = count, pluralizer = Pluralizer };
        if (strings.GetBundle(context)?.defaultAttributes.GetValueOrDefault(key) is OrderedMap own)
            Apply(token, own);
        foreach (var item in attributes.Split(',', StringSplitOptions.RemoveEmptyEntries))
        {
            if (Articles.Contains(item))
                token.article = item;
            else if (Genders.Contains(item))
                token.gender = item;
            else if (count == LocalizerToken.NO_COUNT && item is PluralType.SINGULAR or PluralType.PLURAL)
                token.plural = item;
        }
        return token;
    }

    public bool Exists(string bundleName, string key) => strings.GetBundle(bundleName)?.strings.ContainsKey(key) ?? false;

    public string GetOriginalString(string packageName, string stringKey) =>
        strings.GetBundle(packageName)?.strings.GetValueOrDefault(stringKey) ?? "";

    public object? GetStringAttributes(string bundleName, string stringKey) =>
        Exists(bundleName, stringKey) ? strings.GetBundle(bundleName)!.defaultAttributes[stringKey] : null;

    public bool IsObject(string bundleName, string stringKey) =>
        strings.GetBundle(bundleName)?.defaultAttributes.GetValueOrDefault(stringKey) is OrderedMap own && own.ContainsKey("object");

    public string? Translate(string bundleName, string key, OrderedMap? replacements)
    {
        var text = Find(bundleName, key, replacements);
        if (!Exists(bundleName, key) && missing.Add((bundleName, key)))
            Log.Warning($"There is no text {bundleName}:{key} in {LocaleCode}");
#if DEBUG
        if (string.IsNullOrEmpty(text))
            return $"[{key}]";
#endif
        return text;
    }

    /// <summary>Shortens a long text near the limit, between two words if there is a gap.</summary>
    public string Truncate(string str, int limit, int modRange)
    {
        if (str.Length <= limit + modRange)
            return str;
        var start = Math.Max(0, limit - modRange);
        var window = str.Substring(start, Math.Min(2 * modRange, str.Length - start));
        var gap = window.IndexOf(UnspacedLocales.Contains(LocaleCode) ? BreakMark : " ", StringComparison.Ordinal);
        var cut = gap >= 0 ? start + gap : WholeWordLocales.Contains(LocaleCode) ? Math.Max(0, start - 1) : limit;
        return str[..cut] + (str[cut] == ' ' ? " ..." : "...");
    }

    private static void Apply(LocalizerToken token, OrderedMap attributes)
    {
        foreach (var (name, value) in attributes)
            if (name != "object")
                // Packages store every whole number as 64 bits.
                token.SetProperty(name, value is long count ? (int)count : value);
    }

    private string? Find(string bundleName, string key, OrderedMap? replacements)
    {
        if (strings.GetBundle(bundleName) is not { } bundle)
            return key;
        if (!bundle.strings.TryGetValue(key, out var text) || !text.Contains('{'))
            return text;
        if (replacements is not null && bundle.variations.GetValueOrDefault(key) is OrderedMap forms)
            text = ChooseForm(forms, text, bundle.defaultAttributes.GetValueOrDefault(key) as OrderedMap, replacements);
        replacements ??= [];
        replacements["nl"] = "\n";
        replacements["zwsp"] = BreakMark;
        return Substitute(text, replacements, key, bundleName);
    }

    /// <summary>The form whose code fits the tokens best; "0" in a code stands for anything.</summary>
    private string ChooseForm(OrderedMap forms, string text, OrderedMap? messageAttributes, OrderedMap replacements)
    {
        var hash = HashKey(text, messageAttributes, replacements);
        if (forms.TryGetValue(hash, out var exact))
            return TextOf(exact);
        var (best, bestDistance) = (text, int.MaxValue);
        foreach (var (code, form) in forms)
            if (WildcardDistance(code, hash) is { } distance && distance < bestDistance)
                (best, bestDistance) = (TextOf(form), distance);
        return best;
    }

    private string HashKey(string text, OrderedMap? messageAttributes, OrderedMap replacements)
    {
        if (!replacementOrders.TryGetValue(text, out var order))
            replacementOrders[text] = order = PlaceholdersOf(text);
        var hash = new StringBuilder();
        var position = 0;
        foreach (var name in order)
        {
            if (!replacements.TryGetValue(name, out var value))
                continue;
            if (value is LocalizerToken token)
            {
                token.index = position;
                var asked = messageAttributes?.GetValueOrDefault(name) as OrderedMap;
                if (asked is not null)
                    Apply(token, asked);
                var isCounted = token.count != LocalizerToken.NO_COUNT || asked?.ContainsKey("count") == true;
                if (!isCounted && token.plural == "" && token is { isName: false, silent: false })
                    token.plural = PluralType.PLURAL;
                hash.Append(token.Encode());
            }
            position++;
        }
        return hash.ToString();
    }

    private static int? WildcardDistance(string variation, string hash)
    {
        if (variation.Length != hash.Length)
            return null;
        var distance = 0;
        for (var i = 0; i < hash.Length; i++)
        {
            if (variation[i] == hash[i])
                continue;
            if (variation[i] != '0')
                return null;
            distance++;
        }
        return distance;
    }

    private static List<string> PlaceholdersOf(string text)
    {
        var names = new List<string>();
        for (var open = text.IndexOf('{'); open >= 0;)
        {
            var close = text.IndexOf('}', open);
            if (close < 0)
                break;
            names.Add(text[(open + 1)..close]);
            open = text.IndexOf('{', close);
        }
        return names;
    }

    private string Substitute(string text, OrderedMap replacements, string messageKey, string messageBundleName)
    {
        var result = "";
        var done = 0;
        var placeholder = 0;
        while (text.IndexOf('{', done) is var open and >= 0 && text.IndexOf('}', open) is var close and >= 0)
        {
            result += text[done..open];
            var name = text[(open + 1)..close].Trim();
            try
            {
                if (replacements.TryGetValue(name, out var value))
                    result = Join(result, value is LocalizerToken token ? GetString(token, placeholder, messageKey, name, messageBundleName)! : TextOf(value));
                else
                    result += $"{{{name}}}";
            }
            catch (Exception e)
            {
                // The rest of the text still tells the player something.
                Log.Warning($"{messageBundleName}:{messageKey}: {{{name}}} cannot be filled: {e.Message}");
                result += $"{{{name}}}";
            }
            done = close + 1;
            placeholder++;
        }
        return result + text[done..];
    }

    /// <summary>Contracts the word before a value with the value's article.</summary>
    private string Join(string before, string value)
    {
        if (Conjugator is null || before == "")
            return before + value;
        var gap = before.LastIndexOf(' ');
        var hasSpace = gap == before.Length - 1;
        var end = before.Length;
        if (hasSpace)
        {
            end = gap;
            gap = gap == 0 ? -1 : before.LastIndexOf(' ', gap - 1);
        }
        return before[..(gap + 1)] + Conjugator.Format(before[(gap + 1)..end], value, hasSpace);
    }

    private static string TextOf(object? value) => value?.ToString() ?? throw new InvalidOperationException("a text is missing");
}
