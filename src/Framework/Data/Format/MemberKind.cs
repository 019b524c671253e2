namespace Shopvane;

/// <summary>How the data file stores a member. From <see cref="Texts"/> on, it is written once for each element.</summary>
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
