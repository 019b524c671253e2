namespace Shopvane;

/// <summary>The language table: one line for each key, "key=Chinese|English|Japanese|Korean".</summary>
public sealed class LanguageConfManager : Component
{
    /// <summary>The files of the table, in the order in which they are read. A later line with the same key wins.</summary>
    public TextAsset[] Language_Conf_Text = [];

    /// <summary>Texts of the program itself: key, English and Chinese, separated by tabs.</summary>
    public TextAsset? builtIn;

    private readonly Dictionary<string, LanguageConf> byKey = [];
    private readonly HashSet<string> missing = [];

    public static LanguageConfManager? Instance { get; private set; }

    /// <summary>The lines of all files, in their order.</summary>
    [Runtime] public List<LanguageConf> LanguageConfList { get; } = [];

    /// <summary>The text in the player's language; empty when there is none.</summary>
    public static string GetLanguageStrByKeyT(string key) => Instance!.GetLanguageStrByKey(key);

    public override void Awake()
    {
        Instance = this;
        readText();
    }

    public string GetLanguageStrByKey(string key) => GetStrByLanguage(key, LanguageMgr.Instance!.CurLanguageType);

    public string GetStrByLanguage(string key, SystemLanguage language)
    {
        if (byKey.TryGetValue(key, out var row))
            return row.In(language);
        if (missing.Add(key))
            QxLog.Warning($"The language table has no text {key}");
        return "";
    }

    /// <summary>Reads the files anew. The table is needed before downloaded content is there, which may bring other files.</summary>
    public void ReadAgain()
    {
        LanguageConfList.Clear();
        byKey.Clear();
        missing.Clear();
        Language_Conf_Text = Array.ConvertAll(Language_Conf_Text, static file => WQAssetManager.Load<TextAsset>(file.AssetPath) ?? file);
        readText();
    }

    public void readText()
    {
        if (builtIn != null)
            foreach (var line in builtIn.Text.Split('\n'))
                ReadBuiltIn(line);
        foreach (var file in Language_Conf_Text)
            foreach (var line in file.Text.Split('\n'))
                ReadLine(line);
    }

    private void ReadBuiltIn(string line)
    {
        if (line.Split('\t') is [var key, var english, var chinese])
            byKey[key] = new LanguageConf(key, chinese.TrimEnd('\r'), english, english, english);
    }

    private void ReadLine(string line)
    {
        var pieces = line.Split('=');
        if (pieces.Length < 2)
            return;
        var key = pieces[0].Trim();
        var texts = pieces[1].Split('|', StringSplitOptions.TrimEntries);
        if (texts.Length < 3)
        {
            QxLog.Error("read Text Error：" + key);
            return;
        }
        var row = new LanguageConf(key, texts[0], texts[1], texts[2], texts.Length > 3 ? texts[3] : "");
        LanguageConfList.Add(row);
        byKey[key] = row;
    }
}
