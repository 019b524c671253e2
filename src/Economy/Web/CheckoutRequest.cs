using System.Globalization;

namespace Economy;

/// <summary>What a shop in a web page asks the payment script for.</summary>
public sealed record CheckoutRequest(
    int GameId, int GameSkuId, Snid Snid, int ClientId, string? AppId, string? Snuid, string? Qid,
    string ItemCode, string? ProcessorSku, string Locale, long Quantity,
    string? Reference, string? BeforeCallback, string? AfterCallback)
{
    /// <param name="additionalProperties">May name a "reference" and what the page calls before and after.</param>
    public static CheckoutRequest Of(EconomyConfiguration configuration, Item item, OrderedMap? additionalProperties) => new(
        configuration.GameId,
        configuration.GameSkuId,
        configuration.Snid,
        configuration.ClientId,
        configuration.Snid == Snid.QXLive ? configuration.GameId.ToString(CultureInfo.InvariantCulture) : configuration.FacebookAppId,
        configuration.Snuid,
        configuration.Qid,
        item.Code,
        item.Sku,
        configuration.DeviceLocale,
        item.Adjustments is [var only] ? only.Amount : 1,
        additionalProperties.GetString("reference"),
        additionalProperties.GetString("beforeCallback"),
        additionalProperties.GetString("afterCallback"));
}
