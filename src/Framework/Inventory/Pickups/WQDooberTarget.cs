namespace Shopvane;

/// <summary>A building that takes the rewards for which there is no counter, such as the barn.</summary>
public class WQDooberTarget : Component
{
    private static readonly PerRun<OrderedDictionary<string, WQDooberTarget>> targets = new(() => []);

    public string id = "";

    private bool createdForVisitMode;

    public static SceneObject? GetDooberTargetForItem(string itemName) => targets.Value.Values.FirstOrDefault(t => t.IsTargetForItem(itemName))?.Owner;

    public static SceneObject? GetDooberTarget(string id) => targets.Value.GetValueOrDefault(id)?.Owner;

    public override void Awake() => createdForVisitMode = WQGameManager.VisitMode;

    public override void Start()
    {
        if (!createdForVisitMode)
            targets.Value[id] = this;
    }

    public override void OnDestroy()
    {
        if (targets.Value.GetValueOrDefault(id) == this)
            targets.Value.Remove(id);
    }

    public virtual bool IsTargetForItem(string itemName) => true;
}
