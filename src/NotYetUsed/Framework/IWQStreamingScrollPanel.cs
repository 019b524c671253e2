namespace Shopvane;

/// <param name="fetchOffset">As it was asked for.</param>
/// <param name="fetchLimit">As it was asked for.</param>
/// <param name="data">The rows from there on; fewer than were asked for when the list ends.</param>
public delegate void FetchDataCallback(int fetchOffset, int fetchLimit, IReadOnlyList<object>? data);

/// <summary>On a dialog with a long list: where its rows come from.</summary>
public interface IWQStreamingScrollPanel
{
    /// <summary>Answers once, now or later.</summary>
    void PerformFetch(int fetchOffset, int fetchLimit, FetchDataCallback callback);

    /// <summary>Fills a new cell.</summary>
    void PopulateCell(SceneObject cell, object data);
}
