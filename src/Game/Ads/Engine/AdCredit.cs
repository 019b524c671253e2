namespace Vap;

/// <summary>A claim for having watched an ad. The engine has signed its texts, which are only passed on here.</summary>
public sealed class AdCredit(
    string slotName, string? rewardClaim, string? rewardClaimSignature, string? providerPayload, string? providerSignature, string? impressionId)
{
    public string SlotName => slotName;

    public string? RewardClaim => rewardClaim;

    public string? ImpressionId => impressionId;

    /// <summary>Adds the provider's confirmation that the ad was watched.</summary>
    public void updatePayload(string? payload, string? signature)
    {
        if (payload is not null && signature is not null)
            (providerPayload, providerSignature) = (payload, signature);
    }

    /// <summary>Reads what the claim itself promises, in case the engine has paid before and its answer got lost.</summary>
    public OrderedMap? ReadClaim()
    {
        var bytes = new byte[rewardClaim?.Length ?? 0];
        var isReadable = Convert.TryFromBase64String(rewardClaim ?? "", bytes, out var length);
        return isReadable ? Json.ReadMap(System.Text.Encoding.UTF8.GetString(bytes, 0, length)) : null;
    }

    public OrderedMap createJsonDictionary()
    {
        var map = new OrderedMap();
        Add("w2eRewardClaim", rewardClaim);
        Add("w2eRewardClaimSignature", rewardClaimSignature);
        Add("w2eProviderPayload", providerPayload);
        Add("w2eProviderPayloadSignature", providerSignature);
        return map;

        void Add(string key, string? value)
        {
            if (value is not null)
                map[key] = value;
        }
    }
}
