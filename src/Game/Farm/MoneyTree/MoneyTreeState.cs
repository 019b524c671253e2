namespace Shopvane;

/// <summary>A player's money tree, as the game's web server tells of it.</summary>
public sealed record MoneyTreeState
{
    public const int MT_STATE_SEED = 0;
    public const int MT_STATE_GROWING = 1;
    public const int MT_STATE_MATURE = 2;

    public ulong uid { get; init; }

    public int level { get; init; }

    public int state { get; init; }

    /// <summary>Seconds until it is ripe.</summary>
    public float growingSeconds { get; init; }

    /// <summary>The coins that it bears.</summary>
    public int product { get; init; }

    /// <summary>The same without what helpers add.</summary>
    public int baseProduct { get; init; }

    /// <summary>How well the tree is guarded.</summary>
    public int kelvLevel { get; init; }

    /// <summary>What visitors took of them.</summary>
    public int stealProduct { get; init; }

    public int stealCount { get; init; }

    /// <summary>What caught visitors left behind.</summary>
    public int stealFailProduct { get; init; }

    public int defenceCount { get; init; }

    /// <summary>Null for an answer without a tree.</summary>
    public static MoneyTreeState? ParseTreeJson(OrderedMap answer)
    {
        if (answer.GetValueOrDefault("tree") is not OrderedMap tree)
            return null;
        var (state, output) = (Number("status"), Number("output"));
        return new MoneyTreeState
        {
            uid = (ulong)SavedValue.Read(tree, "kelbId", 0L),
            level = Number("level"),
            state = state,
            growingSeconds = state == MT_STATE_GROWING ? Number("time") / 1000 : 0f,
            product = output,
            kelvLevel = Number("kelvLevel"),
            stealProduct = output - Number("left"),
            stealCount = Number("stealCount"),
            stealFailProduct = Number("plus"),
            defenceCount = Number("defCount"),
        };

        int Number(string key) => SavedValue.Read(tree, key, 0);
    }
}
