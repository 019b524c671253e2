namespace Shopvane.Engine;

/// <summary>
/// Small values by name that outlive the program. They reach the disk soon after a change, at the end of the frame of a
/// <see cref="Save"/>, at pause and at quit. Until a file is opened they live in memory only, which is what tests want.
/// </summary>
public static class Prefs
{
    private const double Soon = 1.0;

    private static readonly SettingsFile File = new(false);

    private static double dueAt;
    private static bool isSaveWanted;

    public static void Open(string? file) => File.Open(file);

    public static bool HasKey(string key) => File.Values.ContainsKey(key);

    public static int GetInt(string key, int standard = 0) => File.Values.GetValueOrDefault(key) switch
    {
        long whole => (int)Math.Clamp(whole, int.MinValue, int.MaxValue),
        _ => standard,
    };

    public static double GetFloat(string key, double standard = 0.0) => File.Values.GetValueOrDefault(key) switch
    {
        double number => number,
        long whole => whole,
        _ => standard,
    };

    public static string GetString(string key, string standard = "") => File.Values.GetValueOrDefault(key) as string ?? standard;

    public static void SetInt(string key, int value) => Set(key, (long)value);

    public static void SetFloat(string key, double value) => Set(key, value);

    public static void SetString(string key, string value) => Set(key, value);

    public static void DeleteKey(string key)
    {
        File.Delete(key);
        Plan();
    }

    public static void DeleteAll()
    {
        foreach (var key in File.Values.Keys.ToArray())
            DeleteKey(key);
    }

    /// <summary>All values whose names fit.</summary>
    public static OrderedMap Copy(Func<string, bool> fits) => new(File.Values.Where(entry => fits(entry.Key)));

    /// <summary>Forgets the values whose names fit, and keeps those of a copy in their place.</summary>
    public static void Replace(Func<string, bool> fits, OrderedMap copy)
    {
        foreach (var key in Copy(fits).Keys)
            DeleteKey(key);
        foreach (var (key, value) in copy.Where(entry => fits(entry.Key) && entry.Value is string or long or double))
            Set(key, value!);
        Save();
    }

    /// <summary>Asks for the disk at the end of this frame.</summary>
    public static void Save() => isSaveWanted = true;

    internal static void Step()
    {
        if (!File.IsDirty || !isSaveWanted && Clock.RealTime < dueAt)
            return;
        Flush();
    }

    internal static void Flush()
    {
        isSaveWanted = false;
        File.Write();
    }

    private static void Set(string key, object value)
    {
        File.Set(key, value);
        Plan();
    }

    private static void Plan()
    {
        if (File.IsDirty && dueAt <= Clock.RealTime)
            dueAt = Clock.RealTime + Soon;
    }
}
