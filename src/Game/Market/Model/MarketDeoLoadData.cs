namespace Shopvane;

/// <summary>A decoration in its place.</summary>
public class MarketDeoLoadData
{
    public int ContainerId;
    public int DecorateId;

    public MarketDeoLoadData() { }

    public MarketDeoLoadData(int containerId, int decorateId)
    {
        ContainerId = containerId;
        DecorateId = decorateId;
    }

    public BlobSaveDictionary Save() => new()
    {
        { "ContainerId", ContainerId },
        { "DecorateId", DecorateId },
    };

    public static MarketDeoLoadData Load(OrderedMap saved) => new()
    {
        ContainerId = SavedValue.Read(saved, "ContainerId", 0),
        DecorateId = SavedValue.Read(saved, "DecorateId", 1000),
    };
}
