using System.Text;

namespace Shopvane;

/// <summary>Chooses the language of the game's texts, gathers its packages and installs them.</summary>
public sealed class VLocManager : Component
{
    public const string kDefaultLanguageLocale = "en_US";

    private const string Packed = "Localization/";
    private const int LastEvent = 998;

    private static readonly (string Name, string Code, string NativeName)[] Languages =
    [
        ("English", "en_US", "English"),
        ("French", "fr_FR", "Français"),
        ("Italian", "it_IT", "Italiano"),
        ("Spanish", "es_ES", "Español"),
        ("German", "de_DE", "Deutsch"),
        ("Portuguese", "pt_BR", "Português"),
        ("Norwegian", "nb_NO", "Norsk"),
        ("Dutch", "nl_NL", "Nederlands"),
        ("Turkish", "tr_TR", "Türkçe"),
        ("Danish", "da_DK", "Dansk"),
        ("Swedish", "sv_SE", "Svenska"),
        ("Russian", "ru_RU", "Русский"),
        ("Simplified Chinese", "zh_CN", "简体中文"),
        ("Traditional Chinese", "zh_TW", "繁體中文"),
        ("Japanese", "ja_JP", "日本語"),
        ("Indonesian", "id_ID", "Bahasa Indonesia"),
    ];

    /// <summary>How the locales of devices begin, and the game's locale for each of them.</summary>
    private static readonly (string Prefix, string Code)[] Prefixes =
    [
        ("en", "en_US"), ("fr", "fr_FR"), ("it", "it_IT"), ("es", "es_ES"), ("de", "de_DE"), ("pt", "pt_BR"), ("nb", "nb_NO"), ("nl", "nl_NL"),
        ("tr", "tr_TR"), ("da", "da_DK"), ("sv", "sv_SE"), ("ru", "ru_RU"), ("ja", "ja_JP"), ("id", "id_ID"), ("in", "id_ID"),
        ("zh_cn", "zh_CN"), ("zh_sg", "zh_CN"), ("zh_hans", "zh_CN"), ("zh_chs", "zh_CN"),
        ("zh_tw", "zh_TW"), ("zh_hk", "zh_TW"), ("zh_mo", "zh_TW"), ("zh_hant", "zh_TW"), ("zh_cht", "zh_TW"),
    ];

    private string _locale = "";

    public event Action? LocaleChanged;

    public static VLocManager? Instance { get; private set; }

    /// <summary>The supported languages, in the order of the language picker.</summary>
    public static IReadOnlyList<(string Name, string Code, string NativeName)> SupportedLanguages => Languages;

    /// <summary>The supported locale that fits the player's choice or the device.</summary>
    public static string DefaultLocale => FromDevice(PlayerLanguage.Locale);

    /// <summary>The current locale. Setting another one loads all texts again.</summary>
    [Runtime]
    public string Locale
    {
        get => _locale;
        set
        {
            if (value == _locale)
                return;
            _locale = value;
            LoadConfigureLocalizer();
        }
    }

    public static bool IsSupported(string locale) => Array.Exists(Languages, language => language.Code == locale);

    public static bool HasTexts(string locale) =>
        WQAssetManager.DownloadedLocalePaths.Exists(path => path.Contains(locale))
        || Assets.Exists<TextAsset>(Packed + locale)
        || Assets.Exists<TextAsset>(locale);

    /// <summary>The locale itself, or else one of the same language that has texts: better the other Chinese than English.</summary>
    public static string NearestWithTexts(string locale)
    {
        if (HasTexts(locale))
            return locale;
        var related = Array.Find(Languages, language => language.Code.StartsWith(locale[..2], StringComparison.Ordinal) && HasTexts(language.Code));
        return related.Code ?? kDefaultLanguageLocale;
    }

    /// <summary>Makes the texts of a locale the game's, or those of the nearest locale that has any. The start calls this before any manager exists.</summary>
    public static bool Install(string locale)
    {
        locale = NearestWithTexts(locale);
        var package = Gather(locale) ?? StringJSONSerializer.Deserialize(Assets.Load<TextAsset>(locale)?.Text);
        return ConfigureLocalization.Execute(locale, package) is not null;
    }

    public override void Attached() => Instance = this;

    public override void Awake() => Locale = DefaultLocale;

    /// <summary>False for a locale that isn't supported, or is the current one.</summary>
    public bool SwitchLocale(string newLocale)
    {
        if (newLocale == Locale || !IsSupported(newLocale))
            return false;
        Locale = newLocale;
        return true;
    }

    public Action AddLocalizeHandler(Action handler, bool localizeNow)
    {
        if (localizeNow && VLoc.instance is not null)
            handler();
        LocaleChanged += handler;
        return handler;
    }

    /// <summary>
    /// The game's locale for that of a device: "pt_BR" for "pt_PT", "zh_TW" for "zh-Hant-TW", "en_US" for a language that the game doesn't have.
    /// </summary>
    internal static string FromDevice(string deviceLocale)
    {
        var locale = deviceLocale.Replace('-', '_').ToLowerInvariant();
        return Array.Find(Prefixes, row => locale.StartsWith(row.Prefix, StringComparison.Ordinal)).Code ?? kDefaultLanguageLocale;
    }

    /// <summary>The compressed files of a locale: the base, then those of the events by number. If any were downloaded, only these.</summary>
    internal static List<byte[]> GetTopLevelMultiscopeEntries(string id)
    {
        var downloaded = WQAssetManager.DownloadedLocalePaths
            .Where(path => path.Contains(id))
            .Select(path => BlobScramble.doDecode(File.ReadAllBytes(path)))
            .ToList();
        if (downloaded.Count > 0)
            return downloaded;
        var packed = new List<byte[]>();
        if (Assets.Exists<TextAsset>(Packed + id))
            packed.Add(Assets.Load<TextAsset>(Packed + id)!.Bytes);
        for (var i = 1; i <= LastEvent; i++)
        {
            var path = $"{Packed}Event{i:000}/{id}@Event{i:000}";
            if (!Assets.Exists<TextAsset>(path))
                break;
            packed.Add(Assets.Load<TextAsset>(path)!.Bytes);
        }
        return packed;
    }

    /// <summary>Combines the texts of several files. Later files win over earlier ones.</summary>
    internal static StringPackage? CombineAll(IEnumerable<byte[]> files)
    {
        StringPackage? all = null;
        foreach (var file in files)
            all = MergeStringPackages(all, StringJSONSerializer.Deserialize(Encoding.UTF8.GetString(Zip.Decompress(file))));
        return all;
    }

    /// <summary>Adds the texts of the second package to the first. A bundle called "Dialogs@Event002" belongs to "Dialogs".</summary>
    internal static StringPackage? MergeStringPackages(StringPackage? lhs, StringPackage? rhs)
    {
        if (lhs is null || rhs is null)
            return lhs ?? rhs;
        foreach (var (fullName, bundle) in rhs.bundles)
        {
            var name = fullName.Split('@')[0];
            if (lhs.GetBundle(name) is not { } target)
            {
                lhs.bundles[name] = bundle;
                continue;
            }
            Copy(bundle.strings, target.strings);
            Copy(bundle.variations, target.variations);
            Copy(bundle.defaultAttributes, target.defaultAttributes);
            Copy(bundle.cases, target.cases);
        }
        return lhs;
    }

    /// <summary>Levels of one item share their texts: "corn_23_name" reads "corn_21_name".</summary>
    public static string GetCustomKeyCallback(string pkg, string key)
    {
        if (pkg != "Item" || !key.EndsWith("_name", StringComparison.Ordinal) && !key.EndsWith("_description", StringComparison.Ordinal))
            return key;
        var end = key.LastIndexOf('_');
        if (end < 3 || !char.IsAsciiDigit(key[end - 1]) || !char.IsAsciiDigit(key[end - 2]) || key[end - 1] == '1' || key[end - 3] != '_')
            return key;
        return string.Concat(key.AsSpan(0, end - 1), "1", key.AsSpan(end));
    }

    private static void Copy<T>(OrderedDictionary<string, T> from, OrderedDictionary<string, T> to)
    {
        foreach (var (key, value) in from)
            to[key] = value;
    }

    private static StringPackage? Gather(string locale)
    {
        try
        {
            var files = GetTopLevelMultiscopeEntries(locale);
            return files.Count == 0 ? null : CombineAll(files) ?? throw new InvalidDataException("they hold no texts");
        }
        catch (Exception e) when (VLoc.instance is null && WQAssetManager.DownloadedLocalePaths.RemoveAll(path => path.Contains(locale)) > 0)
        {
            // Without any texts the game couldn't even say what is wrong, so it falls back on those that it came with.
            Log.Warning($"The downloaded texts of {locale} cannot be used: {e.Message}");
            return CombineAll(GetTopLevelMultiscopeEntries(locale));
        }
    }

    private void LoadConfigureLocalizer()
    {
        _locale = NearestWithTexts(_locale);
        if (Install(_locale))
        {
            LocaleChanged?.Invoke();
            VLoc.LocaleChanged?.Invoke();
        }
        VLoc.GetCustomKey -= GetCustomKeyCallback;
        VLoc.GetCustomKey += GetCustomKeyCallback;
    }
}
