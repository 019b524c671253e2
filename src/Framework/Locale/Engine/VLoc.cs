namespace QX.Vdk.VLocalization;

/// <summary>Gives access to every text of the game, by package and key, with its placeholders filled.</summary>
public static class VLoc
{
    public const string DEFAULT_GENDER = "masc";
    public const string MASC = "masc";
    public const string FEM = "fem";

    /// <summary>Means that no count is given.</summary>
    public const int NO_COUNT = int.MinValue;

    /// <summary>Null until a language is set up.</summary>
    public static ILocalizer? instance;

    public static GetCustomPackageDelegate? GetCustomPackage;
    public static GetCustomKeyDelegate? GetCustomKey;

    /// <summary>Raised by the locale manager after each new language.</summary>
    public static Action? LocaleChanged;

    public delegate string GetCustomPackageDelegate(string pkg);

    public delegate string GetCustomKeyDelegate(string pkg, string key);

    public static ILocale? Locale => Active.Locale;

    private static ILocalizer Active => instance ?? throw new InvalidOperationException("No language is set up yet");

    /// <summary>A text with its placeholders filled. If there is no such package it is the key itself, and null if the package lacks the key.</summary>
    /// <param name="replacements">Values by placeholder: texts, numbers, or tokens from <see cref="TK"/>, <see cref="TN"/>, <see cref="TS"/>.</param>
    public static string? T(string pkg, string key, OrderedMap? replacements = null)
    {
        pkg = GetCustomPackage?.Invoke(pkg) ?? pkg;
        key = GetCustomKey?.Invoke(pkg, key) ?? key;
        return Active.Translate(pkg, key, replacements);
    }

    /// <param name="replacements">Placeholders and their values in turn: name, value, name, value …</param>
    public static string? T2(string pkg, string key, params object?[]? replacements)
    {
        if (replacements is not { Length: > 0 })
            return T(pkg, key);
        if (replacements.Length % 2 != 0)
            throw new ArgumentException("'replacements' parameter should contain an even number of elements.");
        var map = new OrderedMap();
        for (var i = 0; i < replacements.Length; i += 2)
            map[replacements[i] as string ?? throw new ArgumentException("'replacements' parameter contains an invalid key type.")] = replacements[i + 1];
        return T(pkg, key, map);
    }

    /// <summary>A value that is another text, with its grammar and a count.</summary>
    public static LocalizerToken TK(string pkg, string key, string attributes = "", int count = NO_COUNT) =>
        Active.CreateToken(pkg, GetCustomKey?.Invoke(pkg, key) ?? key, attributes, count);

    /// <summary>A value that is somebody's name.</summary>
    public static LocalizerToken TN(object name, string gender = DEFAULT_GENDER) => Active.CreateName(name, gender);

    /// <summary>A value that shows nothing, but has a gender.</summary>
    public static object TS(string gender = DEFAULT_GENDER) => Active.CreateSilent(gender);

    public static bool Exists(string pkg, string key) => Active.Exists(pkg, key);

    /// <summary>A text as it is stored, with its placeholders.</summary>
    public static string GetOriginalString(string pkg, string key) => Active.GetOriginalString(pkg, key);

    public static object? getStringAttributes(string pkg, string key) => Active.GetStringAttributes(pkg, key);

    public static bool IsObject(string pkg, string key) => Active.IsObject(pkg, key);

    public static LocalizerContext Context(string pkg) => Active.Context(pkg);

    public static string Truncate(string str, int limit, int modRange) => Active.Truncate(str, limit, modRange);
}
