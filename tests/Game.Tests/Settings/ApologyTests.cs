/*
 * Serves a list of apologies from a local web server and checks which one WQOopsManager picks for
 * a player, a country and the last version already handled. The manager loads the list once, and
 * the checks then query it through Heard.
 */
using System.Text;
using Shopvane.LocalServices;

namespace Shopvane.SettingsTests;

/// <summary>The message and the gift that players get after an outage.</summary>
public sealed class ApologyTests : GameTest
{
    /// <summary>
    /// Holds entries that must be passed over, such as a bare number and a version 9 without a
    /// platform, and two of version 5, of which the first wins.
    /// </summary>
    private const string List = """
        [
            7,
            {"version": 9},
            {"android": true, "version": 3, "id": "old"},
            {"android": true, "version": 5, "id": "new"},
            {"android": true, "version": 5, "id": "later"},
            {"android": true, "version": 6, "id": "north", "countryList": ["NO", "SE"]},
            {"android": true, "version": 7, "id": "two", "whitelist": ["2", "22"]},
            {"amazon": true, "version": 8, "id": "reader"}
        ]
        """;

    [Fact]
    public void EachPlayerGetsTheNewestApologyMeantForThem()
    {
        var web = new LocalWebServer();
        HTTP.Request.Handler = web;
        ServiceAddresses.Current = new ServiceAddresses { Published = LocalWebServer.Address };
        var packed = Zip.Compress(Encoding.UTF8.GetBytes(List));
        // The first two packed bytes give way to the one value from Fold, and the whole is sent as
        // Base64.
        web.Add("6/oops", _ => Encoding.ASCII.GetBytes(Convert.ToBase64String([BlobScramble.Fold(packed), .. packed.AsSpan(2)])));
        new SceneObject("Messages").Add<WQOopsManager>();
        WaitFor(WQOopsManager.HasOopsConfigurationArrived);
        Assert.Equal("new", Heard("1", "US", 0));
        Assert.Equal("new", Heard("1", "US", 4));
        // Version 5 is handled, 6 is for NO and SE, and 7 is for listed players, so nothing is
        // left.
        Assert.Null(Heard("1", "US", 5));
        Assert.Equal("north", Heard("1", "SE", 5));
        Assert.Equal("two", Heard("2", "SE", 5));
        DeviceInfo.Current = DeviceInfo.Current with { Manufacturer = "Amazon" };
        Assert.Equal("reader", Heard("1", "US", 0));

        static string? Heard(string player, string country, int handled) => WQOopsManager.GetOopsConfiguration(player, country, handled)?.Id;
    }

    public override void Dispose()
    {
        // DeviceInfo.Current is static and would otherwise stay "Amazon" for later tests.
        DeviceInfo.Current = DeviceInfo.Current with { Manufacturer = "PC" };
        base.Dispose();
    }
}
