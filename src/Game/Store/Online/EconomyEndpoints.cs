using System.Globalization;
using System.Text;
using Economy;
using HTTP;

namespace Shopvane;

/// <summary>
/// Calls the economy service in another way: each method has an address, and the headers tell who asks. Methods without an
/// address fail, such as those for custom attributes.
/// </summary>
/// <param name="address">Ends with "/".</param>
public sealed class EconomyEndpoints(string address, EconomyConfiguration configuration) : IEconomyService
{
    private const int Failed = 600;

    /// <summary>The address of each method, and which of its arguments are sent under which name. A method without any is a GET request.</summary>
    private static readonly Dictionary<string, (string Path, (string Argument, string Name)[] Body)> Paths = new()
    {
        ["VirtualGoods.createTransaction"] = ("virtual_transactions", [("transaction", "virtual_transaction"), ("transactions", "virtual_transactions")]),
        ["VirtualGoods.revertTransaction"] = ("virtual_transactions/revert", [("revertTransaction", "revert_transaction")]),
        ["VirtualGoods.prepareIncentive"] = ("prepare_incentive", [("incentive", "incentive")]),
        ["VirtualGoods.setPlayerCounters"] = ("player_counters", [("playerCounters", "player_counters")]),
        ["VirtualGoods.getStartupData"] = ("startup", []),
        ["VirtualGoods.getCatalog"] = ("catalog", []),
        ["VirtualGoods.getCurrenciesAndGoods"] = ("currencies_and_goods", []),
        ["VirtualGoods.getUserState"] = ("account", []),
        ["InAppPurchase.getTransactionHistory"] = ("account", []),
        ["InAppPurchase.handle"] = ("transactions", [("purchase", "transaction")]),
        ["InAppPurchase.finish"] = ("transactions/finish", [("purchase", "transaction")]),
        ["InAppPurchase.screen"] = ("transactions/screen", [("purchase", "transaction")]),
        ["InAppPurchase.recordFailure"] = ("failed_transactions/log", [("purchase", "transaction")]),
    };

    public void Call(string method, OrderedMap parameters, Action<EconomyAnswer> answer)
    {
        if (!Paths.TryGetValue(method, out var target))
        {
            answer(new EconomyAnswer(null, Failed, "not known here"));
            return;
        }
        var body = new OrderedMap();
        foreach (var (argument, name) in target.Body)
            if (parameters.TryGetValue(argument, out var value))
                body[name] = value;
        if (method == "InAppPurchase.getTransactionHistory")
            body["transactions"] = "true";
        if (parameters.TryGetValue("checkpoint", out var checkpoint) && target.Body.Length == 0)
            body["checkpoint"] = Convert.ToString(checkpoint, CultureInfo.InvariantCulture);
        var content = body.Count > 0 ? Encoding.UTF8.GetBytes(Json.Write(body)) : null;
        var request = new Request(target.Body.Length > 0 ? "POST" : "GET", address + target.Path, content) { staysOnServer = true };
        foreach (var (name, value) in Headers(method, parameters))
            if (value is not null)
                request.headers.Add(name, value);
        request.Send(done => answer(done.response switch
        {
            null => new EconomyAnswer([], Failed, done.exception?.GetType().Name ?? ""),
            { status: 200 } response => new EconomyAnswer(Json.ReadMap(response.Text)),
            { status: EconomyAnswer.RejectedForGood } response => new EconomyAnswer(Json.ReadMap(response.Text), EconomyAnswer.RejectedForGood, "no"),
            var response => new EconomyAnswer(Json.ReadMap(response.Text), Failed, response.status.ToString(CultureInfo.InvariantCulture)),
        }));
    }

    private IEnumerable<(string Name, string? Value)> Headers(string method, OrderedMap parameters)
    {
        var device = DeviceInfo.Current;
        yield return ("me_snid", $"{(configuration.Snid is Snid.None or Snid.Glk ? Snid.Anonymous : configuration.Snid)}");
        yield return ("me_qid", configuration.Qid ?? configuration.Snuid);
        yield return ("me_version", EconomyConfiguration.kQXEconomyVersion);
        yield return ("me_game_version", configuration.GameVersion);
        yield return ("me_game_id", configuration.GameId.ToString(CultureInfo.InvariantCulture));
        yield return ("me_game_sku_id", configuration.GameSkuId.ToString(CultureInfo.InvariantCulture));
        yield return ("me_economy_sdk_version", EconomyConfiguration.kQXEconomyVersion);
        yield return ("me_device_id", device.Id);
        yield return ("me_os_version", device.OperatingSystem);
        yield return ("me_device_model", device.Model);
        yield return ("me_locale", "en_US");
        yield return ("content-type", "application/json");
        if (configuration.IsDeveloperMode)
        {
            yield return ("me_env", "test");
            yield return ("me_client_time", configuration.ClientTime is { } time ? DateUtils.DateToISO8601(time) : null);
        }
        if (method != "VirtualGoods.getStartupData")
            yield break;
        yield return ("acknowledged_player_messages", parameters.GetString("acknowledgedPlayerMessages"));
        yield return ("me_last_catalog_fetch_date", parameters.GetString("lastCatalogFetchDate"));
        yield return ("me_last_goods_fetch_date", parameters.GetString("lastGoodsFetchDate"));
        if (configuration.TrackSnid != Snid.None)
            yield return ("me_track_snid", $"{configuration.TrackSnid}");
        if (configuration.TrackClientId != 0)
            yield return ("me_track_client_id", configuration.TrackClientId.ToString(CultureInfo.InvariantCulture));
        yield return ("contact_token", configuration.PushNotificationToken);
    }
}
