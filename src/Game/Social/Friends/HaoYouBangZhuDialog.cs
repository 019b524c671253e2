using System.Globalization;
using System.Text;

namespace Shopvane;

/// <summary>
/// How much friends took from each building on the farm and that its next harvest will lack. The dialog that tells of it is not
/// open yet.
/// </summary>
public static class HaoYouBangZhuDialog
{
    private const string stealMsg = "stealMsg";

    private static readonly PerRun<Dictionary<string, int>> Stolen = new(Load);

    /// <summary>By the building's record and its own name.</summary>
    public static Dictionary<string, int> stealNum => Stolen.Value;

    public static void saveSteal()
    {
        var text = new StringBuilder();
        foreach (var (building, count) in stealNum)
            if (count > 0)
                text.Append(CultureInfo.InvariantCulture, $"{building},{count},");
        Prefs.SetString(stealMsg, text.ToString());
        Prefs.Save();
    }

    private static Dictionary<string, int> Load()
    {
        var saved = new Dictionary<string, int>();
        var parts = Prefs.GetString(stealMsg).Split(',');
        for (var i = 0; i + 1 < parts.Length; i += 2)
            if (int.TryParse(parts[i + 1], NumberStyles.Integer, CultureInfo.InvariantCulture, out var count))
                saved[parts[i]] = count;
        return saved;
    }
}
