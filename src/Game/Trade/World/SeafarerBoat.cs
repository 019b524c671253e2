namespace Shopvane;

/// <summary>The player's boat. It sails for the money when cargo was sold, and rides the waves beside the jetty otherwise.</summary>
public class SeafarerBoat : Component
{
    private const float AtSeaSeconds = 2f;

    public static SeafarerBoat? Instance { get; private set; }

    /// <summary>While it is at sea.</summary>
    [Runtime] public bool IsOut { get; private set; }

    public override void Attached() => Instance = this;

    /// <summary>There and back.</summary>
    public void FetchMoney(Action back)
    {
        if (IsOut)
            return;
        IsOut = true;
        StartRoutine(Sail());

        IEnumerator Sail()
        {
            var way = Get<Animation>()!;
            WQEngineNotifications.RaiseSound("sndShipDepart");
            way.Play("boat-out");
            yield return Wait.Seconds(way["boat-out"]!.Length + AtSeaSeconds);
            WQEngineNotifications.RaiseSound("sndShipArrive");
            way.Play("boat-in");
            yield return Wait.Seconds(way["boat-in"]!.Length);
            IsOut = false;
            way.Play("boat-bob");
            back();
        }
    }
}
