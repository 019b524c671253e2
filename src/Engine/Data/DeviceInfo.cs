using System.Globalization;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Shopvane.Engine;

/// <summary>What the game may know about the computer. Tests replace it.</summary>
public sealed record DeviceInfo
{
    private const string IdKey = "DeviceId";

    private static readonly StrongBox<DeviceInfo> Present = new();

    public static DeviceInfo Current
    {
        get => Present.Value ??= new DeviceInfo();
        set => Present.Value = value;
    }

    /// <summary>A random id that stays with the player's data and says nothing about the computer.</summary>
    public string Id
    {
        get
        {
            if (field is null && !Prefs.HasKey(IdKey))
                Prefs.SetString(IdKey, Rng.StrongId());
            return field ?? Prefs.GetString(IdKey);
        }
        init;
    }

    public string OperatingSystem { get; init; } = RuntimeInformation.OSDescription;

    public string Model { get; init; } = RuntimeInformation.OSArchitecture.ToString();

    public string Manufacturer { get; init; } = "PC";

    /// <summary>Language, country and perhaps script, as in "en_US" or "zh_Hant_TW".</summary>
    public string Locale { get; init; } = InstalledLocale();

    /// <summary>A two-letter code such as "en" or "zh".</summary>
    public string Language => Locale[..2];

    /// <summary>Identifies this edition of the game to services.</summary>
    public string AppId { get; init; } = "game.shopvane.desktop";

    public string AppVersion { get; init; } = "1.0.0";

    /// <summary>Whether services answer, real ones or stand-ins. Set by whoever starts them.</summary>
    public bool IsOnline { get; init; }

    /// <summary>Asks for the language of the system's own texts. On Windows, that of dates and numbers may be another.</summary>
    private static string InstalledLocale()
    {
        foreach (var name in (ReadOnlySpan<string>)["LC_ALL", "LC_MESSAGES", "LANG"])
            if (Environment.GetEnvironmentVariable(name) is { Length: >= 2 } value && char.IsAsciiLetterLower(value[0]) && value is not "posix")
                return value.Split('.', '@')[0];
        var installed = CultureInfo.CurrentUICulture.Name.Replace('-', '_');
        return installed.Length < 2 ? "en_US" : installed;
    }
}
