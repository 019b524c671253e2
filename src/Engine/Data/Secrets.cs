namespace Shopvane.Engine;

/// <summary>Tokens and the like, in a file that only this user of the computer can read.</summary>
public static class Secrets
{
    private static readonly SettingsFile File = new(onlyForThisUser: true);

    public static void Open(string? file) => File.Open(file);

    public static string? Get(string key) => File.Values.GetValueOrDefault(key) as string;

    /// <summary>Returns once it is written.</summary>
    public static void Set(string key, string value)
    {
        File.Set(key, value);
        File.Write();
    }

    /// <summary>Writes it in the background. For what is simply made anew if the program is killed before that.</summary>
    public static void SetSoon(string key, string value)
    {
        File.Set(key, value);
        File.Step(isWanted: true);
    }

    /// <summary>Tries again if writing has failed, for example because the disk was full.</summary>
    internal static void Step() => File.Step(isWanted: false);

    internal static void Flush() => File.Write();
}
