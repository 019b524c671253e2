namespace Shopvane;

/// <summary>The player's boat. It sails for the money when cargo was sold, and rides the waves beside the jetty otherwise.</summary>
public class SeafarerBoat : Component
{
    private const float AtSeaSeconds = 2f, CarrySeconds = 1.2f;

    /// <summary>Leads from the shore to the deck while the boat is home.</summary>
    public SceneObject gangway;

    /// <summary>Brings crates on board.</summary>
    public SceneObject sailor;

    private static readonly Vector3 shore = new(0f, -28f, 112f);

    private Vector3 deck;
    private bool hasPointed;

    public static SeafarerBoat? Instance { get; private set; }

    /// <summary>Whether the boat is at sea.</summary>
    [Runtime] public bool IsOut { get; private set; }

    public override void Attached() => Instance = this;

    public override void Start() => deck = sailor.LocalPosition;

    /// <summary>Points an arrow at the boat, only once, for a player who has left its free place unused.</summary>
    public void PointAtFreePlace()
    {
        if (hasPointed || BouncyArrow.IsAttached())
            return;
        hasPointed = true;
        BouncyArrow.AttachArrow(Owner, ArrowDirection.Down, 0f, 0f);
    }

    /// <summary>Lets the sailor bring a crate over the gangway.</summary>
    public void Load()
    {
        if (IsOut || sailor.Active)
            return;
        sailor.Active = true;
        sailor.LocalPosition = deck + shore;
        WQEngineNotifications.RaiseSound("sndCrateLoad");
        Tween.Position(sailor, deck, CarrySeconds).Then(() => sailor.Active = false);
    }

    /// <summary>Sails away and comes back with the money.</summary>
    public void FetchMoney(Action back)
    {
        if (IsOut)
            return;
        IsOut = true;
        StartRoutine(Sail());

        IEnumerator Sail()
        {
            var way = Get<Animation>()!;
            gangway.Active = false;
            WQEngineNotifications.RaiseSound("sndShipDepart");
            way.Play("boat-out");
            yield return Wait.Seconds(way["boat-out"]!.Length + AtSeaSeconds);
            WQEngineNotifications.RaiseSound("sndShipArrive");
            way.Play("boat-in");
            yield return Wait.Seconds(way["boat-in"]!.Length);
            IsOut = false;
            gangway.Active = true;
            way.Play("boat-bob");
            back();
        }
    }
}
