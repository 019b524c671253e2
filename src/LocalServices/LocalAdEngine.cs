using System.Text;
using Shopvane.Engine;
using Vap;

namespace Shopvane.LocalServices;

/// <summary>Stands in for the advertising engine. Its ads are in "config/ads", and a developer can read what it was asked.</summary>
public static class LocalAdEngine
{
    private const int Kept = 20;

    private static readonly PerRun<List<string>> Asked = new(static () => []);
    private static readonly PerRun<HashSet<string>> Paid = new(static () => []);

    /// <summary>The latest requests, without the part that names the player.</summary>
    public static IReadOnlyList<string> Heard => Asked.Value;

    public static byte[]? Picture(HttpRequestMessage request)
    {
        var file = Path.Combine(Assets.Folder, "config", "ads", Path.GetFileName(request.RequestUri!.AbsolutePath));
        return File.Exists(file) ? File.ReadAllBytes(file) : null;
    }

    public static byte[] Answer(HttpRequestMessage request)
    {
        var body = request.Content!.ReadAsStringAsync().GetAwaiter().GetResult();
        var envelope = Json.ReadMap(System.Net.WebUtility.UrlDecode(body[(body.IndexOf("&p=", StringComparison.Ordinal) + 3)..])) ?? [];
        envelope.Remove("t");
        Asked.Value.Add(Json.Write(envelope));
        if (Asked.Value.Count > Kept)
            Asked.Value.RemoveAt(0);
        var call = VAPJsonUtils.DictionaryFromArray(VAPJsonUtils.ListFromObject(envelope, "c"), 0);
        var arguments = VAPJsonUtils.DictionaryFromObject(call, "al");
        var data = $"{call?.GetValueOrDefault("m")}".EndsWith(".completeActivity", StringComparison.Ordinal)
            ? Pay(VAPJsonUtils.DictionaryFromObject(arguments, "activityPayload")) : Choose(VAPJsonUtils.ListFromObject(arguments, "adSlotNames") ?? []);
        return Encoding.UTF8.GetBytes(Json.Write(new OrderedMap { ["calls"] = new List<object?> { new OrderedMap { ["data"] = data } } }));
    }

    private static OrderedMap Choose(List<object?> places)
    {
        var ads = Json.ReadFile(Path.Combine(Assets.Folder, "config", "ads", "ads.json"));
        var (slots, errors) = (new List<object?>(), new List<object?>());
        foreach (var place in places.OfType<string>())
        {
            if (ads.GetValueOrDefault(place) is not OrderedMap ad)
            {
                errors.Add(new OrderedMap { ["adSlotName"] = place, ["description"] = "Nothing to show" });
                continue;
            }
            if (VAPJsonUtils.DictionaryFromArray(VAPJsonUtils.ListFromObject(ad, "w2eRewards"), 0) is { } reward)
            {
                var claim = Convert.ToBase64String(Encoding.UTF8.GetBytes(Json.Write(new OrderedMap { ["reward"] = reward, ["id"] = Rng.StrongId() })));
                (ad["w2eRewardClaim"], ad["w2eRewardClaimSignature"]) = (claim, LocalEconomy.Sign(claim));
            }
            slots.Add(ad);
        }
        return new OrderedMap { ["adSlots"] = slots, ["errors"] = errors };
    }

    /// <summary>Pays a reward if this engine has signed the claim and hasn't paid it before.</summary>
    private static OrderedMap Pay(OrderedMap? credit)
    {
        var (claim, signature) = ($"{credit?.GetValueOrDefault("w2eRewardClaim")}", $"{credit?.GetValueOrDefault("w2eRewardClaimSignature")}");
        if (signature != LocalEconomy.Sign(claim))
            return Refuse("Nobody has promised that", 40960);
        if (!Paid.Value.Add(claim))
            return Refuse("It was paid before", 40964);
        return new OrderedMap { ["reward"] = Json.ReadMap(Encoding.UTF8.GetString(Convert.FromBase64String(claim)))!["reward"] };
    }

    private static OrderedMap Refuse(string why, int code) =>
        new() { ["errors"] = new List<object?> { new OrderedMap { ["description"] = why, ["code"] = code } } };
}
