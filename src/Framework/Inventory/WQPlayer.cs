namespace Shopvane;

/// <summary>Gives access to what the player owns: the inventories on the scene object "Player".</summary>
public class WQPlayer : Component
{
    private readonly Dictionary<string, WQInventory> _inventoryList = [];
    private SceneObject? player;

    public static WQPlayer? Instance { get; private set; }

    public override void Attached()
    {
        if (GetType() == typeof(WQPlayer))
            Instance = this;
    }

    /// <summary>Finds an inventory; null when there is none of this name.</summary>
    public WQInventory? GetInventory(string name) =>
        _inventoryList.TryGetValue(name, out var known) && known != null ? known : FindInventory(name);

    [ProtoExpressionMethodTableSetup]
    private static void ProtoExpressionInit() => ProtoExpression.RegisterFunction("GetPlayerLevel", "", static args =>
    {
        ProtoExpression.CheckArgCount("GetPlayerLevel", args);
        return WQLevelManager.CurLevel;
    });

    private WQInventory? FindInventory(string name)
    {
        if (player == null)
            player = SceneObject.FindActive("Player");
        var found = player.Alive()?.GetAll<WQInventory>().FirstOrDefault(inventory => inventory.GetName() == name);
        if (found != null)
            _inventoryList[name] = found;
        return found;
    }
}
