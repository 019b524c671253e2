using System.Globalization;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Shopvane.Engine;

/// <summary>What the game may know of the computer. Tests put another one in its place.</summary>
public sealed record DeviceInfo
{
    private const string IdKey = "DeviceId";

    private static readonly StrongBox<DeviceInfo> Present = new();

    public static DeviceInfo Current
    {
        get => Present.Value ??= new DeviceInfo();
        set => Present.Value = value;
    }

    /// <summary>Stays the same for this player's data and says nothing about the computer.</summary>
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

    /// <summary>Names this build of the game towards services.</summary>
    public string AppId { get; init; } = "game.shopvane.desktop";

    public string AppVersion { get; init; } = "1.0.0";

    /// <summary>Services answer, here or elsewhere. Whoever puts them up says so.</summary>
    public bool IsOnline { get; init; }

    /// <summary>The program itself runs in the invariant culture, so the system is asked.</summary>
    private static string InstalledLocale()
    {
        foreach (var name in (ReadOnlySpan<string>)["LC_ALL", "LC_MESSAGES", "LANG"])
            if (Environment.GetEnvironmentVariable(name) is { Length: >= 2 } value && char.IsAsciiLetterLower(value[0]) && value is not "posix")
                return value.Split('.', '@')[0];
        var installed = CultureInfo.InstalledUICulture.Name.Replace('-', '_');
        return installed.Length < 2 ? "en_US" : installed;
    }
}
