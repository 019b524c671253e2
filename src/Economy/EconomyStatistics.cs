using System.Globalization;

namespace Economy;

/// <summary>Tells the makers of the game how their shop is doing. Nobody waits for an answer, and nothing depends on it.</summary>
internal sealed class EconomyStatistics(EconomyConfiguration configuration, IEconomyService service)
{
    /// <summary>The sample rate that is reported for frequent events. Every one of them is sent all the same.</summary>
    private const double Often = 0.01;

    private const string TestAppId = "5000211";

    public void Startup(string phylum, string? detail = null) => Count("economyEvent", "startup", phylum, detail, Often);

    /// <param name="what">The request, such as "fetchCatalog".</param>
    public void Fetch(string what, EconomyErrorCode? result = null) => Result(what, result, Often);

    public void Screen(EconomyErrorCode? result = null) => Result("screen", result, 1);

    public void RealMoneyPurchase(string phylum, string? detail = null) => Count("economyEvent", "realMoneyPurchase", phylum, detail, 1);

    public void Restore(string phylum, string? detail = null) => Count("economyEvent", "restorePurchases", phylum, detail, 1);

    public void VirtualTransaction(string phylum, string? detail = null) =>
        Count("economyEvent", "virtualTransaction", phylum, detail, phylum is "failure" or "rejected" ? 1 : Often);

    /// <summary>Reports something that should never happen.</summary>
    public void Exception(string kind, string? detail = null) => Count("economyExceptions", kind, detail, null, 1);

    /// <param name="result">Null when the request only begins.</param>
    private void Result(string kingdom, EconomyErrorCode? result, double sampleRate)
    {
        var phylum = result switch { null => "initiated", EconomyErrorCode.None => "success", _ => "failure" };
        Count("economyEvent", kingdom, phylum, result is null or EconomyErrorCode.None ? null : $"{result}", sampleRate);
    }

    /// <summary>The game's own numbers fill the first two levels that the event leaves free.</summary>
    private void Count(string counter, string kingdom, string? phylum, string? detail, double sampleRate)
    {
        if (configuration.Snid == Snid.Glk)
            return;
        var gameId = configuration.GameId.ToString(CultureInfo.InvariantCulture);
        var record = new OrderedMap { ["value"] = 1, ["sampleRate"] = sampleRate, ["kingdom"] = kingdom };
        string?[] levels = [phylum, detail, gameId, configuration.GameSkuId.ToString(CultureInfo.InvariantCulture)];
        foreach (var (key, value) in ((string[])["phylum", "class", "family", "genus"]).Zip(levels.OfType<string>()))
            record[key] = value;
        record["counter"] = counter;
        record["clientDeviceTs"] = (double)Clock.UnixNow;
        record["overrideSnid"] = ((int)configuration.Snid).ToString(CultureInfo.InvariantCulture);
        record["qid"] = configuration.Qid;
        record["overrideAppId"] = configuration.TestEnvironment is TestEnvironment.Smoke or TestEnvironment.StagingHybrid ? TestAppId : gameId;
        record["clientId"] = "3";
        service.Call("Track.logCount", record, static _ => { });
    }
}
