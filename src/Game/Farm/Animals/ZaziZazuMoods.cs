namespace Shopvane;

/// <summary>Which children two parents can have, by how far each parent has come in its family.</summary>
public sealed class ZaziZazuMoods
{
    public int id1, id2;

    /// <summary>The chances of the first two children in percent, and how far each child has come in its family. The third one takes what is left.</summary>
    public int odds1, child1, odds2, child2, child3;
}
