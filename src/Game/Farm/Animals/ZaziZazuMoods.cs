namespace Shopvane;

/// <summary>What comes of two parents, by how far each has come in its family.</summary>
public sealed class ZaziZazuMoods
{
    public int id1, id2;

    /// <summary>Percent, and how far the child has come then. The third child takes what the first two leave.</summary>
    public int odds1, child1, odds2, child2, child3;
}
