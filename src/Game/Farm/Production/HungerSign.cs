namespace Shopvane;

/// <summary>
/// The sign over an animal that has eaten up. It shows what the animal would like next, for all close by that like the same: one stroke feeds them all.
/// </summary>
public sealed class HungerSign : Component
{
    /// <summary>How far a sign speaks for others: about two animals.</summary>
    private const float Reach = 230f;

    /// <summary>All hungry animals, in the order in which they became so.</summary>
    private static readonly PerRun<List<HungerSign>> all = new(static () => []);

    /// <summary>All that can be seen and touched.</summary>
    public SceneObject sign;

    public Sprite food;

    public override void Start()
    {
        var meal = (GetInParents<WQDataScript>()?.Data as ProtoMill)?.costType;
        food.SetSpriteToFit(WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(meal ?? "")?.icon);
    }

    public override void OnEnable() => all.Value.Add(this);

    public override void OnDisable() => all.Value.Remove(this);

    public override void Update() => sign.Active = !HasSpeaker();

    private bool HasSpeaker()
    {
        foreach (var other in all.Value)
        {
            if (other == this)
                return false;
            if (other.sign.Active && other.food.SpriteName == food.SpriteName && Vector3.Distance(other.Owner.Position, Owner.Position) < Reach)
                return true;
        }
        return false;
    }
}
