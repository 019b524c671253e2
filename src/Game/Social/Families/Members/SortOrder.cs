namespace QXFamily;

/// <summary>Named after where the arrow points: with <see cref="DECREASE"/> the smallest stands on top.</summary>
public enum SortOrder
{
    INCREASE = 0,
    DECREASE = 1,
}
