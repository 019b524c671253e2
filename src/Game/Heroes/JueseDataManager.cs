namespace Shopvane;

/// <summary>What the player's helpers make easier. None can be hired yet.</summary>
public static class JueseDataManager
{
    /// <summary>The part by which new orders come sooner, from 0 to 1.</summary>
    public static float orderBoardReduce => 0f;
}
