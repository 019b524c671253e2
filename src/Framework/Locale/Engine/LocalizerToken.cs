namespace QX.Vdk.VLocalization;

/// <summary>
/// A value for a placeholder that is more than plain text: another text with its grammar, a name, or a mere gender that shows
/// nothing. Its grammar is packed into a code of four characters, by which packages list their forms.
/// </summary>
public sealed class LocalizerToken
{
    public const int NO_COUNT = int.MinValue;
    public const int ARTICLE_MASK = 0x0F;
    public const int GENDER_MASK = 0xF0;
    public const int CHAR_OFFSET = '0';
    public const int MIN_ATTRIBUTES_LENGTH = 4;

    public static readonly string[] ARTICLES = ["", "definite", "indefinite", "construct"];
    public static readonly string[] CASES = ["", "accusative", "nominative", "genitive", "dative", "instrumental", "vocative", "locative", "prepositional"];
    public static readonly string[] COUNTS = ["", "singular", "two", "few", "plural"];
    public static readonly string[] GENDERS = ["", "common", "fem", "masc", "neuter"];

    public string? key;

    /// <summary>The text of a name, or of a reference once it is resolved.</summary>
    public object? val;

    public string? context;
    public int index = -1;
    public int count = NO_COUNT;
    public string article = "", cases = "", plural = "", gender = "";
    public bool isName, silent, possessive;

    /// <summary>Whether the text has been found and is in its final form.</summary>
    internal bool isResolved;

    public IPluralizer pluralizer = PluralizerFactory.defaultPluralizer;

    /// <summary>Gender, article, number and case, separated by commas.</summary>
    public string Attributes
    {
        get
        {
            var parts = new List<string>(4);
            if (gender != "")
                parts.Add(gender);
            if (article != "")
                parts.Add(article);
            if (count != NO_COUNT)
                parts.Add(plural);
            if (cases != "")
                parts.Add(cases);
            return string.Join(',', parts);
        }
    }

    /// <summary>Sets the plural form that the count asks for, if there is a count.</summary>
    internal void ChoosePlural()
    {
        if (count != NO_COUNT)
            plural = pluralizer.DeterminePluralType(count);
    }

    /// <summary>The code of all attributes. This also chooses the plural form.</summary>
    public string Encode()
    {
        ChoosePlural();
        var g = Array.IndexOf(GENDERS, gender ?? "");
        var a = Array.IndexOf(ARTICLES, article ?? "");
        var c = Array.IndexOf(COUNTS, plural);
        var k = Array.IndexOf(CASES, cases);
        if (g == -1 && a == -1 && c == -1 && k == -1)
            return "";
        return string.Create(MIN_ATTRIBUTES_LENGTH, (CHAR_OFFSET + a + 16 * g, CHAR_OFFSET + k, CHAR_OFFSET + index, CHAR_OFFSET + c), static (code, values) =>
        {
            code[0] = (char)values.Item1;
            code[1] = (char)values.Item2;
            code[2] = (char)values.Item3;
            code[3] = (char)values.Item4;
        });
    }

    public void Decode(string encodedAttributes)
    {
        if (encodedAttributes.Length < MIN_ATTRIBUTES_LENGTH)
            return;
        var first = encodedAttributes[0] - CHAR_OFFSET;
        article = ARTICLES[first & ARTICLE_MASK];
        gender = GENDERS[(first & GENDER_MASK) >> 4];
        cases = CASES[encodedAttributes[1] - CHAR_OFFSET];
        index = encodedAttributes[2] - CHAR_OFFSET;
        plural = COUNTS[encodedAttributes[3] - CHAR_OFFSET];
    }

    public void SetProperty(string property, object? value)
    {
        switch (property, value)
        {
            case ("isName", bool flag):
                isName = flag;
                break;
            case ("silent", bool flag):
                silent = flag;
                break;
            case ("possessive", bool flag):
                possessive = flag;
                break;
            case ("count", int number):
                count = number;
                break;
            case ("article", string text):
                article = text;
                break;
            case ("plural", string text):
                plural = text;
                break;
            case ("gender", string text):
                gender = text;
                break;
            default:
                throw new ArgumentException("Missing field assignment in SetProperty: " + property);
        }
    }

    public override string? ToString() => silent ? "" : val?.ToString();
}
