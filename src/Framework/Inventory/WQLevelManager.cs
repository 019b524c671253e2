namespace Shopvane;

/// <summary>The player's level and experience, which are two counts in an inventory like any other.</summary>
public class WQLevelManager : Component
{
    private WQInventory? inventory;

    public string LevelingInventoryName = "currency";
    public string XpCurrencyName = "xp";
    public string LevelCurrencyName = "level";

    /// <summary>Raised when the player has reached a level.</summary>
    public static event LevelUpHandler? LevelUp;

    public static WQLevelManager? Instance { get; private set; }

    /// <summary>The player's level; 0 without a manager.</summary>
    public static int CurLevel => Instance?.Level ?? 0;

    public static int XPCount => Instance?.XP ?? 0;

    /// <summary>How many coins a gem is worth at the player's level.</summary>
    public static int CoinsPerGem => WQProtoDatabase.GetProtoLevelForLevel(CurLevel)?.coinsPerCrown ?? 1;

    public int Level => inventory.Alive()?.GetCount(LevelCurrencyName) ?? 0;

    public int XP => inventory.Alive()?.GetCount(XpCurrencyName) ?? 0;

    public static void RaiseLevelUp(WQLevelManager levelManager, ProtoLevel protoLevel)
    {
        if (LevelUp is not { } handlers)
            return;
        handlers(levelManager, protoLevel);
        QxLog.Info($"The player has reached level {protoLevel.level}");
    }

    public override void Attached()
    {
        if (GetType() == typeof(WQLevelManager))
            Instance = this;
    }

    public override void Start() => inventory = WQPlayer.Instance?.GetInventory(LevelingInventoryName);

    /// <summary>Raises the level or the experience where they don't match; neither is ever lowered.</summary>
    public void Normalize()
    {
        if (inventory.Alive() is not { } counts || WQProtoDatabase.GetProtoLevelForXp(XP) is not { } reached || reached.level == Level)
            return;
        if (reached.level > Level)
            counts.Add(LevelCurrencyName, reached.level - Level, "LevelNormalize");
        else if (WQProtoDatabase.GetProtoLevelForLevel(Level) is { } stored)
            counts.Add(XpCurrencyName, stored.xpRequirement - XP, "XpNormalize");
    }

    [ProtoExpressionMethodTableSetup]
    private static void ProtoExpressionInit() => ProtoExpression.RegisterFunction("getLevel", "", static args =>
    {
        ProtoExpression.CheckArgCount("getLevel", args);
        return CurLevel;
    });
}
