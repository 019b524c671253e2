namespace Shopvane;

/// <summary>A decoration in its place.</summary>
public class MarketDeoLoadData : SavedRecord
{
    public int ContainerId;
    public int DecorateId;

    public MarketDeoLoadData() { }

    public MarketDeoLoadData(int containerId, int decorateId)
    {
        ContainerId = containerId;
        DecorateId = decorateId;
    }

    protected override void Exchange(SavedFields fields)
    {
        ContainerId = fields.Value("ContainerId", ContainerId);
        DecorateId = fields.Value("DecorateId", DecorateId, 1000);
    }
}
