namespace Shopvane;

/// <summary>Kinds of decorations.</summary>
public enum DecorateType
{
    Floor = 0,
    Wall = 1,
    Guajian = 2,
    Baijian = 3,
}
