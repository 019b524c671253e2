namespace Shopvane;

/// <summary>Counts how often pages are opened, and reports that to the publisher when the player leaves. Which page is on top is reported at once.</summary>
public sealed class LogPageManager : QXComm.MondraSingleton<LogPageManager>
{
    private const int PageCounts = 10;

    /// <summary>The pages that are open, the top one at the end.</summary>
    private readonly List<int> pages = [];

    private readonly OrderedDictionary<int, int> shown = [];

    public int TopPageId => pages.LastOrDefault();

    public void Add(int pageId)
    {
        shown[pageId] = shown.GetValueOrDefault(pageId) + 1;
        pages.Add(pageId);
        GameCenter.Sdk?.setMapid(TopPageId);
    }

    public void Remove(int pageId)
    {
        pages.Remove(pageId);
        GameCenter.Sdk?.setMapid(TopPageId);
    }

    public override void OnApplicationPause(bool paused)
    {
        if (paused)
            Flush();
    }

    public override void OnApplicationQuit() => Flush();

    /// <summary>Reports how often pages were opened. Without a network the counts wait for the next time.</summary>
    public void Flush()
    {
        if (shown.Count == 0 || !PaymentSDK.IsNetworkOpen() || GoogleSymble.isGoogle || GameCenter.Sdk is not { } sdk)
            return;
        var counts = string.Join(',', shown.Select(static page => $"{page.Key}_{page.Value}"));
        sdk.sendPageLogT(PageCounts, Json.Write(new OrderedMap { ["logid"] = PageCounts, ["data"] = counts }), "");
        shown.Clear();
    }
}
