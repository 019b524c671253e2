using System.Globalization;
using System.Text;
using QX.Vdk;

namespace Shopvane;

/// <summary>Tells the support page who asks and on which computer, in letters and digits that fit into an address.</summary>
public static class SupportQuery
{
    /// <summary>The support page decodes the query with the same letters.</summary>
    public const string Alphabet = "kTvBqZmRxWcHyNfGsLdPjKbVtQhMz";

    private const string Anonymous = "24", Facebook = "1", Phone = "5";
    private const int OtherMaker = 40;

    /// <summary>A maker's number is its place here, beginning with 1. Several names in one text share a number.</summary>
    private static readonly string[] Makers =
    [
        "ACER", "APPLE", "ARCHOS", "ASUS", "BARNES_NOBLE", "BLACKBERRY", "CASIO", "COBY", "CRICKET", "DELL", "DORO", "ENTOURAGE", "GARMIN_ASUS",
        "HELIO", "HP", "HTC", "HUAWEI", "JITTERBUG", "JUST5", "KINPO", "KYOCERA", "LG LGE", "MOTOROLA", "MSI", "NOKIA", "PALM", "PANTECH_AND_CURITEL",
        "PEEK", "PHAROS", "SAGEM_WIRELESS", "SAMSUNG", "SANYO", "SANIM", "SONY", "SONY_ERICSSON", "TOSHIBA", "VELOCITY_MICRO", "VIEW_SONIC", "VIZIO",
    ];

    public static string Write() => Scramble(string.Concat(Facts().Select(static fact => $"{fact.Name}/{fact.Value}/")));

    /// <summary>Writes each character as a letter of the alphabet. One that is too high for it gets a number in front.</summary>
    public static string Scramble(string text)
    {
        var result = new StringBuilder();
        foreach (var c in text)
        {
            if (c >= Alphabet.Length)
                result.Append(CultureInfo.InvariantCulture, $"{c / Alphabet.Length}");
            result.Append(Alphabet[c % Alphabet.Length]);
        }
        return result.ToString();
    }

    public static int GetDeviceMakeID(string? deviceMake)
    {
        var maker = (deviceMake ?? "").ToUpperInvariant();
        return Array.FindIndex(Makers, line => line.Split(' ').Contains(maker)) is >= 0 and var place ? place + 1 : OtherMaker;
    }

    private static IEnumerable<(string Name, string Value)> Facts()
    {
        var device = DeviceInfo.Current;
        var name = GameRegister.getPlayerName();
        var words = name.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return
        [
            ("gameid", device.AppId),
            ("sn", SocialManager.IsConnected ? Facebook : Anonymous),
            ("uid", WQGameManager.PlayerID.ToString(CultureInfo.InvariantCulture)),
            ("locale", QXConstants.LocaleCode),
            ("layoutid", "2"),
            ("apptypeid", Phone),
            ("gameusername", name),
            ("fn", words.FirstOrDefault() ?? ""),
            ("ln", words.Length > 1 ? words[^1] : ""),
            ("deviceid", device.Id),
            ("devicemake", GetDeviceMakeID(device.Manufacturer).ToString(CultureInfo.InvariantCulture)),
            ("devicemodel", device.Model),
            ("ts", WQTime.CurrentUnix().ToString(CultureInfo.InvariantCulture)),
            ("clientos", device.OperatingSystem),
            ("clientosver", device.OperatingSystem),
            ("gamebuildver", device.AppVersion),
            ("resolution", $"{Screen.Width}x{Screen.Height}"),
            ("targetid", "3"),
        ];
    }
}
