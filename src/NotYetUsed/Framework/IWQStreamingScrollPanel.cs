namespace Shopvane;

/// <param name="fetchOffset">The first row that was asked for.</param>
/// <param name="fetchLimit">How many rows were asked for.</param>
/// <param name="data">The rows from there on; fewer than were asked for if the list ends.</param>
public delegate void FetchDataCallback(int fetchOffset, int fetchLimit, IReadOnlyList<object>? data);

/// <summary>Supplies the rows of a long list. A component of its dialog implements it.</summary>
public interface IWQStreamingScrollPanel
{
    /// <summary>Calls back once, now or later.</summary>
    void PerformFetch(int fetchOffset, int fetchLimit, FetchDataCallback callback);

    /// <summary>Fills a new cell.</summary>
    void PopulateCell(SceneObject cell, object data);
}
