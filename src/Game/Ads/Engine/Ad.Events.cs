namespace Vap;

public sealed partial class Ad
{
    public OrderedMap createImpressionEvent() => Describe("impression");

    public OrderedMap createClickEvent()
    {
        var click = Describe("click");
        if (RedirectURL is not null)
            click["url"] = RedirectURL;
        return click;
    }

    public OrderedMap createCloseEvent() => Describe("dismissedAd");

    public OrderedMap createCreditEvent() => Describe("activity_client_complete");

    /// <summary>Reports an event to the engine, without waiting for an answer.</summary>
    public static void reportEvent(OrderedMap adEvent) =>
        new VAPAdEngineMethodCall("report", new OrderedMap { ["events"] = new List<object?> { adEvent } }).send(static _ => { });

    private OrderedMap Describe(string type)
    {
        var report = new OrderedMap { ["lineItemId"] = LineItemId, ["creativeId"] = CreativeId };
        foreach (var (key, value) in new[]
        {
            ("adSlotName", SlotName), ("adSlotType", SlotType), ("impressionId", ImpressionId), ("activityId", W2EActivityId), ("networkId", NetworkId),
        })
            if (value is not null)
                report[key] = value;
        report["creativeType"] = CreativeType == AdCreativeType.MRAID ? "RICH" : "IMAGE";
        report["type"] = type;
        return report;
    }
}
