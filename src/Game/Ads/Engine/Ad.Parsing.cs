using static Vap.VAPJsonUtils;

namespace Vap;

public sealed partial class Ad
{
    private const string UnknownError = "Unknown error occurred";

    /// <summary>The ads for each place, in the engine's order. Those that this game can't show are left out.</summary>
    public static Dictionary<string, Ad[]> ParseAds(OrderedMap? answer)
    {
        var ads = new Dictionary<string, Ad[]>();
        foreach (var slot in (ListFromObject(DataOf(answer), "adSlots") ?? []).OfType<OrderedMap>())
            if (StringFromObject(slot, "name") is { Length: > 0 } name)
                ads[name] = [.. (ListFromObject(slot, "lineItems") ?? []).OfType<OrderedMap>().Select(item => Parse(name, slot, item)).OfType<Ad>()];
        return ads;
    }

    public static Dictionary<string, AdError> ParseErrors(OrderedMap? answer)
    {
        var errors = new Dictionary<string, AdError>();
        foreach (var error in (ListFromObject(DataOf(answer), "errors") ?? []).OfType<OrderedMap>())
        {
            if (StringFromObject(error, "adSlotName") is not { Length: > 0 } name)
                continue;
            var pause = Math.Clamp(IntFromObject(error, "backoffSeconds", 0), 0, int.MaxValue);
            errors[name] = new AdError(
                name, StringFromObject(error, "description", UnknownError)!, StringFromObject(error, "unfulfilledCause"), Clock.UtcNow.AddSeconds(pause));
        }
        return errors;
    }

    private static Ad? Parse(string slotName, OrderedMap slot, OrderedMap item)
    {
        if (StringFromObject(item, "impressionId") is not { Length: > 0 } impression)
            return null;
        var ad = new Ad(slotName, impression);
        ad.readAdSlotValues(slot);
        return ad.readLineItemAndCreative(item) ? ad : null;
    }

    private static long Nested(OrderedMap json, string key, long standard) =>
        IntFromObject(DictionaryFromArray(ListFromObject(json, key), 0), "value", standard);

    private void readAdSlotValues(OrderedMap? json)
    {
        if (json is null)
            return;
        InterstitialCloseDelay = IntFromObject(json, "interstitialCloseDelay", InterstitialCloseDelay);
        LoadTimeout = IntFromObject(json, "loadTimeout", LoadTimeout);
        SlotType = StringFromObject(json, "type", SlotType);
        ToastDuration = Nested(json, "toastDuration", ToastDuration);
        ProviderTimeout = Nested(json, "providerTimeout", ProviderTimeout);
        PrecacheTTL = Nested(json, "precacheTTL", PrecacheTTL);
        foreach (var (key, text) in DictionaryFromArray(ListFromObject(json, "w2eLocalizationMaps"), 0) ?? [])
            if (text is string words)
                LocalizationDictionary[key] = words;
        var (claim, signature) = (StringFromObject(json, "w2eRewardClaim"), StringFromObject(json, "w2eRewardClaimSignature"));
        var reward = DictionaryFromArray(ListFromObject(json, "w2eRewards"), 0);
        var (type, value) = (StringFromObject(reward, "type"), StringFromObject(reward, "value"));
        if (claim is null || signature is null || type is null || value is null)
            return;
        var (payload, payloadSignature) = (StringFromObject(json, "w2eProviderPayload"), StringFromObject(json, "w2eProviderPayloadSignature"));
        Credit = new AdCredit(SlotName, claim, signature, payload, payloadSignature, ImpressionId);
        Reward = new AdReward(type, value);
        W2EActivityId = StringFromObject(json, "w2eActivityId", W2EActivityId);
    }

    /// <summary>False for an ad that can't be shown here, or that is for certain players only, as the game doesn't check for whom.</summary>
    private bool readLineItemAndCreative(OrderedMap item)
    {
        LineItemId = IntFromObject(item, "id", -1);
        var creative = DictionaryFromArray(ListFromObject(item, "creatives"), 0);
        CreativeId = IntFromObject(creative, "id", -1);
        if (LineItemId == -1 || CreativeId == -1 || DictionaryFromObject(item, "clientTargeting") is not null)
            return false;
        var type = StringFromObject(creative, "type")?.ToUpperInvariant();
        if (type is not ("IMAGE" or "IMAGE_WITH_RICH_PAYLOAD" or "IMAGE_WITH_RICH_URL" or "RICH"))
            return false;
        CreativeType = type == "RICH" ? AdCreativeType.MRAID : AdCreativeType.Image;
        (RedirectURL, NetworkId) = (StringFromObject(creative, "redirect"), StringFromObject(creative, "providerId"));
        CloseAdOnClickThru = BoolFromObject(creative, "closeAdOnClickthrough", false);
        InternalFeatureAccess = BoolFromObject(creative, "internalFeaturesAccess", false);
        TrackingURLs.AddRange((ListFromObject(creative, "trackingURLs") ?? []).OfType<string>());
        readAdSlotValues(DictionaryFromObject(creative, "adSlotOverrides"));
        foreach (var content in (ListFromObject(creative, "contents") ?? []).OfType<OrderedMap>().Select(AdContent.Parse).OfType<AdContent>())
            if (content.IsContentClass("content") && (content.IsUrlPayload || CreativeType == AdCreativeType.MRAID))
                MainContent ??= content;
            else if (content.IsContentClass("clickthrough") && content.IsUrlPayload)
                RedirectContent ??= content;
        return MainContent is not null && (type is "IMAGE" or "RICH" || RedirectContent is not null);
    }
}
