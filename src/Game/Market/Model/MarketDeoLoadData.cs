namespace Shopvane;

/// <summary>A decoration and the place where it was put up.</summary>
public class MarketDeoLoadData : SavedRecord
{
    private const int NumbersOfKind = 1000;

    /// <summary>The kind and the place in one number.</summary>
    public int ContainerId;
    public int DecorateId;

    public MarketDeoLoadData() { }

    public MarketDeoLoadData(int containerId, int decorateId)
    {
        ContainerId = containerId;
        DecorateId = decorateId;
    }

    /// <summary>A <see cref="DecorateType"/>.</summary>
    public int Kind => ContainerId / NumbersOfKind - 1;

    /// <summary>The number of the place among the hall's places for this kind.</summary>
    public int Place => ContainerId % NumbersOfKind;

    public static int NumberOf(int kind, int place) => (kind + 1) * NumbersOfKind + place;

    protected override void Exchange(SavedFields fields)
    {
        ContainerId = fields.Value("ContainerId", ContainerId);
        DecorateId = fields.Value("DecorateId", DecorateId, 1000);
    }
}
