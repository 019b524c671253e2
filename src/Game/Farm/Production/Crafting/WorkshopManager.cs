namespace Shopvane;

/// <summary>Knows the record of every workshop, and begins jobs.</summary>
public class WorkshopManager : SavedComponent
{
    /// <summary>Plays at a workshop when something is taken out of it.</summary>
    public SceneObject? CollectParticleEffectPrefab;

    /// <summary>How many pieces the player chose for a job, by "workshop,item". The last choice is at the end.</summary>
    private OrderedDictionary<string, int> _lastCraftCount = [];

    private Dictionary<string, ProtoWorkshop>? _workshopData;

    public static WorkshopManager? Instance { get; private set; }

    public override void Attached()
    {
        if (GetType() == typeof(WorkshopManager))
            Instance = this;
    }

    public override void Start()
    {
        _workshopData = WQProtoDatabase.GetDataByType<ProtoWorkshop>();
        if (CollectParticleEffectPrefab == null)
            CollectParticleEffectPrefab = WQParticleEffectManager.Instance?.GetPrefab("Doober_Sparkle_01");
    }

    /// <param name="workshopName">The id of a record or of a single workshop.</param>
    public ProtoWorkshop? GetWorkshop(string workshopName) =>
        _workshopData?.GetValueOrDefault(workshopName) ?? _workshopData?.GetValueOrDefault(CraftingManager.GetBaseId(workshopName));

    /// <summary>How many pieces were chosen last at a workshop, whatever it made; 0 when nothing was chosen.</summary>
    public int ChosenAmount(string workshopName) =>
        _lastCraftCount.LastOrDefault(chosen => chosen.Key.StartsWith(workshopName + ",", StringComparison.Ordinal)).Value;

    public void ChooseAmount(string workshopName, string itemName, int amount)
    {
        var key = $"{workshopName},{itemName}";
        _lastCraftCount.Remove(key);
        _lastCraftCount.Add(key, amount);
    }

    /// <param name="workshopName">The workshop's own id.</param>
    /// <param name="itemName">The item that is to be made.</param>
    /// <param name="itemCount">How many pieces are to be made.</param>
    /// <param name="seconds">How long the whole job takes.</param>
    /// <param name="recipe">What the whole job needs; null takes it from the item's record.</param>
    /// <returns>False when nothing was begun, and nothing paid.</returns>
    public bool StartCrafting(string workshopName, string itemName, int itemCount, int seconds, Dictionary<string, int>? recipe)
    {
        if (GetWorkshop(workshopName) is not { } workshop || !workshop.MayCraft(itemName)
            || ItemManager.Instance?.GetItem(itemName) is not { } item || CraftingManager.Instance is not { } crafting)
            return false;
        if (recipe is null)
        {
            recipe = [];
            foreach (var (ingredient, amount) in item.purchaseCosts ?? [])
                recipe[ingredient] = amount * itemCount;
        }
        return crafting.StartWork(workshopName, recipe, seconds, itemName, itemCount, item.creationAccelerationCashCost);
    }

    protected override void Exchange(SavedFields fields) => _lastCraftCount = fields.Counts("lastcraftamount", _lastCraftCount);
}
