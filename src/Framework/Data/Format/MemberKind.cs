namespace Shopvane;

/// <summary>How a member stands in the data file; from <see cref="Texts"/> on, once for each element.</summary>
public enum MemberKind
{
    Text,
    Int,
    Long,
    Bool,
    Float,
    Enum,
    Bytes,
    Record,
    Texts,
    Ints,
    Pairs,
    IntMap,
    TextMap,
    BytesMap,
    Records,
}
