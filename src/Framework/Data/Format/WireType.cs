namespace Shopvane;

internal enum WireType
{
    Varint,
    Fixed64,
    Length,
    StartGroup,
    EndGroup,
    Fixed32,
}
