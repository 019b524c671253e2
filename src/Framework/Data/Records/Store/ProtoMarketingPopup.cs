namespace Shopvane;

/// <summary>A pop-up that advertises something.</summary>
[ProtoDerivedFromData(114)]
public class ProtoMarketingPopup : ProtoData
{
    [ProtoMember(2)] public ProtoExpression? requirements;

    /// <summary>Whether it is queued even while its requirements aren't met.</summary>
    [ProtoMember(3)] public bool retry;

    [ProtoMember(7)] public ProtoExpression? action;
}
