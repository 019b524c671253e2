namespace Shopvane;

/// <summary>Supplies the rows of a list that are all known at once and may differ in height. A component of its dialog implements it.</summary>
public interface IWQSimpleStreamingScrollPanel
{
    /// <summary>A row's height, or its width in a list that goes sideways.</summary>
    float CellDim(object data);

    /// <summary>Calls back once, now or later, with all rows.</summary>
    void PerformFetch(Action<IReadOnlyList<object>?> callback);

    /// <summary>Fills a new cell.</summary>
    void PopulateCell(SceneObject cell, object data);
}
