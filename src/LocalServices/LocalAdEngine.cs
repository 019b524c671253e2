using Shopvane.Engine;
using Vap;

namespace Shopvane.LocalServices;

/// <summary>
/// The advertising engine on this computer. Its ads stand in "config/ads", and a developer can read what it was asked.
/// </summary>
public static class LocalAdEngine
{
    private const int Kept = 20;

    private static readonly PerRun<List<string>> Asked = new(static () => []);

    /// <summary>The latest questions, without whoever asked.</summary>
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
        var slots = VAPJsonUtils.ListFromObject(VAPJsonUtils.DictionaryFromObject(call, "al"), "adSlotNames") ?? [];
        var ads = Valley.Read<Dictionary<string, System.Text.Json.JsonElement>>("ads/ads.json");
        var answers = string.Join(',', slots.OfType<string>().Where(ads.ContainsKey).Select(slot => ads[slot].GetRawText()));
        var errors = string.Join(',', slots.OfType<string>().Where(slot => !ads.ContainsKey(slot)).Select(static slot => Json.Write(new OrderedMap { ["adSlotName"] = slot, ["description"] = "Nothing to show" })));
        return System.Text.Encoding.UTF8.GetBytes($$"""{"calls":[{"data":{"adSlots":[{{answers}}],"errors":[{{errors}}]} }]}""");
    }
}
