using System.Globalization;

namespace Shopvane;

/// <summary>The state of one money tree: empty, growing, or full of coins.</summary>
public class MoneyTreeState
{
    public const int MT_STATE_SEED = 0;
    public const int MT_STATE_GROWING = 1;
    public const int MT_STATE_MATURE = 2;

    public const string PREF_KEY = "MoneyTree";
    public const string PREF_KEY_VASH = "MoneyTreeVash";

    private const char SPLIT_CH = '|';
    private const int OldestFields = 8;

    /// <summary>Raised when <see cref="state"/> has changed.</summary>
    public event Action? ChangedAction;

    /// <summary>The id of the tree's owner.</summary>
    public ulong uid { get; set; }

    public int level { get; set; }

    public int state { get; set; }

    /// <summary>Seconds until the tree is ripe.</summary>
    public float growingSeconds { get; set; }

    /// <summary>The coins that the tree bears without what helpers add.</summary>
    public int baseProduct { get; set; }

    public int product { get; set; }

    /// <summary>The coins that visitors took.</summary>
    public int stealProduct { get; set; }

    public int stealCount { get; set; }

    /// <summary>The coins that caught visitors left behind.</summary>
    public int stealFailProduct { get; set; }

    /// <summary>Whether the player hasn't raided the tree yet. Only friends may do so.</summary>
    public bool canSteal { get; set; }

    /// <summary>The coins that the player may take here, on a visit.</summary>
    public virtual int Share => MoneyTreeManager.Instance?.ShareOf(product) ?? 0;

    public int defenceCount { get; set; }

    /// <summary>The level of the tree's guard.</summary>
    public int kelvLevel { get; set; }

    /// <summary>The coins that hang there for the tree's owner.</summary>
    public int Left => product + stealFailProduct - stealProduct;

    /// <summary>The name under which the tree is kept on this computer; null for friends' trees, which are not kept.</summary>
    protected virtual string? RecordKey => uid == SocialNet.UserID ? PREF_KEY : null;

    /// <param name="answer">The server's answer, with the tree as a part of it.</param>
    /// <param name="state">The state that is filled in; null makes a new one.</param>
    /// <returns>Null for an answer without a tree.</returns>
    public static MoneyTreeState? ParseTreeJson(OrderedMap answer, MoneyTreeState? state = null)
    {
        if (answer.GetValueOrDefault("tree") is not OrderedMap tree)
            return null;
        state ??= new MoneyTreeState();
        var (now, output) = (Number("status"), Number("output"));
        state.level = Number("level");
        state.uid = (ulong)SavedValue.Read(tree, "kelbId", 0L);
        state.growingSeconds = now == MT_STATE_GROWING ? Number("time") / 1000 : 0f;
        state.baseProduct = MoneyTreeManager.Instance?.GetConfig(state.level).baseProduct ?? 0;
        state.product = output;
        state.stealCount = Number("stealCount");
        state.defenceCount = Number("defCount");
        state.canSteal = Number("visited") == 0;
        state.stealFailProduct = Number("plus");
        state.stealProduct = output - Number("left");
        if (tree.ContainsKey("kelvLevel"))
            state.kelvLevel = Number("kelvLevel");
        state.SetState(now);
        return state;

        int Number(string key) => SavedValue.Read(tree, key, 0);
    }

    public void SetState(int s)
    {
        state = s;
        ChangedAction?.Invoke();
        SaveToLocal();
    }

    public void SaveToLocal()
    {
        if (RecordKey is not { } key)
            return;
        Prefs.SetString(key, string.Create(
            CultureInfo.InvariantCulture,
            $"{level}|{state}|{growingSeconds}|{baseProduct}|{product}|{stealProduct}|{stealCount}|{stealFailProduct}|{defenceCount}|{kelvLevel}"));
        Prefs.Save();
    }

    /// <summary>Reads what <see cref="SaveToLocal"/> wrote; older records lack the last fields. False leaves everything as it was.</summary>
    public bool Parse(string text, ulong owner)
    {
        var fields = text.Split(SPLIT_CH);
        if (fields.Length < OldestFields || !float.TryParse(fields[2], CultureInfo.InvariantCulture, out var seconds))
            return false;
        var numbers = new int[OldestFields + 2];
        for (var i = 0; i < Math.Min(fields.Length, numbers.Length); i++)
            if (i != 2 && !int.TryParse(fields[i], CultureInfo.InvariantCulture, out numbers[i]))
                return false;
        uid = owner;
        level = numbers[0];
        state = numbers[1];
        growingSeconds = seconds;
        baseProduct = numbers[3];
        product = numbers[4];
        stealProduct = numbers[5];
        stealCount = numbers[6];
        stealFailProduct = numbers[7];
        (defenceCount, kelvLevel) = (numbers[8], numbers[9]);
        return true;
    }
}
