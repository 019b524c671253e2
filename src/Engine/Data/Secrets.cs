namespace Shopvane.Engine;

/// <summary>Tokens and the like, in a file that only this user of the computer can read; written at once.</summary>
public static class Secrets
{
    private static readonly SettingsFile File = new(onlyForThisUser: true);

    public static void Open(string? file) => File.Open(file);

    public static string? Get(string key) => File.Values.GetValueOrDefault(key) as string;

    public static void Set(string key, string value)
    {
        File.Set(key, value);
        File.Write();
    }

    /// <summary>Tries again if writing has failed, for example because the disk was full.</summary>
    internal static void Step() => File.Step(isWanted: false);

    internal static void Flush() => File.Write();
}
