using System.Globalization;
using Vap;
using static Vap.VAPJsonUtils;

namespace Shopvane;

/// <summary>Pays for ads that were watched: the engine is asked until it has answered, and each claim is paid once.</summary>
public sealed partial class AdManager
{
    private const int RewardClaimed = 40964;
    private const float SecondsBetweenChecks = 60f;

    private readonly List<AdCredit> credits = [];

    /// <summary>The ad of a place was paid for. Comes with the name of the place.</summary>
    public static event Action<string>? OnGrantAdReward;

    /// <summary>Called when the player has seen an ad to its end.</summary>
    public void Earn(AdCredit credit)
    {
        credits.Add(credit);
        CheckForCredits();
    }

    private IEnumerator CheckAgain()
    {
        while (true)
        {
            yield return Wait.RealSeconds(SecondsBetweenChecks);
            CheckForCredits();
        }
    }

    private void CheckForCredits()
    {
        foreach (var credit in credits)
            new VAPAdEngineMethodCall("completeActivity", new OrderedMap { ["activityPayload"] = credit.createJsonDictionary() })
                .send(answer => Complete(credit, answer));
    }

    /// <summary>Pays a claim. Only the first answer counts, as the claim no longer waits after that.</summary>
    private void Complete(AdCredit credit, OrderedMap? answer)
    {
        if (this == null || answer is null || !credits.Remove(credit))
            return;
        var data = DataOf(answer);
        var reward = DictionaryFromObject(data, "reward");
        if (reward is null && IntFromObject(DictionaryFromArray(ListFromObject(data, "errors"), 0), "code", 0) == RewardClaimed)
            reward = DictionaryFromObject(credit.ReadClaim(), "reward");
        if (StringFromObject(reward, "type") is not { } item
            || !int.TryParse(StringFromObject(reward, "value"), CultureInfo.InvariantCulture, out var amount)
            || amount <= 0
            || WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(item) is null)
        {
            QXDebug.SplunkLogSampled($"AdManager: the credit of {credit.SlotName} brought nothing", "AdError");
            return;
        }
        Prizes.Give(item, amount, "AdReward", Vector3.Zero);
        WQGameManager.RequestSaveUserBlob();
        OnGrantAdReward?.Invoke(credit.SlotName);
    }
}
