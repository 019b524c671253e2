namespace Shopvane.Engine;

/// <summary>
/// Small named values that outlive the program. They reach the disk soon after a change, at the end of a frame
/// that called <see cref="Save"/>, on pause and on quit. Before a file is opened they only live in memory, which
/// is what tests want. Values that somebody else stores never go into the file.
/// </summary>
public static class Prefs
{
    private static readonly SettingsFile File = new(onlyForThisUser: false), Elsewhere = new(onlyForThisUser: false);

    private static Func<string, bool>? isKeptElsewhere;
    private static Action? changedElsewhere;

    private static bool isSaveWanted;

    /// <param name="file">The file that keeps the values; null keeps them in memory only.</param>
    /// <param name="isElsewhere">Tells which names somebody else stores, using <see cref="Copy"/> and <see cref="Replace"/>.</param>
    /// <param name="changed">Called when a value that is stored elsewhere has changed.</param>
    public static void Open(string? file, Func<string, bool>? isElsewhere = null, Action? changed = null)
    {
        File.Open(file);
        Elsewhere.Open(null);
        (isKeptElsewhere, changedElsewhere) = (isElsewhere, changed);
        foreach (var (key, value) in Copy(IsElsewhere))
        {
            File.Delete(key);
            Elsewhere.Set(key, value!);
        }
    }

    public static bool HasKey(string key) => Find(key) is not null;

    public static int GetInt(string key, int standard = 0) => Find(key) switch
    {
        long whole => (int)Math.Clamp(whole, int.MinValue, int.MaxValue),
        _ => standard,
    };

    public static double GetFloat(string key, double standard = 0.0) => Find(key) switch
    {
        double number => number,
        long whole => whole,
        _ => standard,
    };

    public static string GetString(string key, string standard = "") => Find(key) as string ?? standard;

    public static void SetInt(string key, int value) => Set(key, (long)value);

    public static void SetFloat(string key, double value) => Set(key, value);

    public static void SetString(string key, string value) => Set(key, value);

    public static void DeleteKey(string key)
    {
        if (Find(key) is null)
            return;
        PlaceOf(key).Delete(key);
        Announce(key);
    }

    public static void DeleteAll()
    {
        foreach (var key in Copy(static _ => true).Keys)
            DeleteKey(key);
    }

    /// <summary>All values whose names match.</summary>
    public static OrderedMap Copy(Func<string, bool> fits) => new(File.Values.Concat(Elsewhere.Values).Where(entry => fits(entry.Key)));

    /// <summary>Replaces all values whose names match by those of a copy.</summary>
    public static void Replace(Func<string, bool> fits, OrderedMap copy)
    {
        foreach (var key in Copy(fits).Keys)
            DeleteKey(key);
        foreach (var (key, value) in copy.Where(entry => fits(entry.Key) && entry.Value is string or long or double))
            Set(key, value!);
        Save();
    }

    /// <summary>Writes the values to disk at the end of this frame.</summary>
    public static void Save() => isSaveWanted = true;

    internal static void Step()
    {
        if (File.Step(isSaveWanted))
            isSaveWanted = false;
    }

    internal static void Flush()
    {
        isSaveWanted = false;
        File.Write();
    }

    private static void Set(string key, object value)
    {
        if (Equals(Find(key), value))
            return;
        PlaceOf(key).Set(key, value);
        Announce(key);
    }

    private static SettingsFile PlaceOf(string key) => IsElsewhere(key) ? Elsewhere : File;

    private static bool IsElsewhere(string key) => isKeptElsewhere?.Invoke(key) == true;

    private static object? Find(string key) => File.Values.GetValueOrDefault(key) ?? Elsewhere.Values.GetValueOrDefault(key);

    private static void Announce(string key)
    {
        if (IsElsewhere(key))
            changedElsewhere?.Invoke();
    }
}
