namespace Shopvane;

/// <summary>The valley with all places where something can be done. What the next level opens is pale; what comes later isn't on the map yet.</summary>
public class ValleyMap : Component
{
    /// <summary>Spots for entries that have none of their own on the map.</summary>
    private static readonly Vector2[] FreeSpots = [new(-223f, 20f), new(420f, -270f)];

    /// <summary>With more places than this, those where nothing waits are smaller.</summary>
    private const int MostAlike = 12;

    /// <summary>Holds the places. Its first child is the template of all.</summary>
    public SceneObject pins;

    /// <summary>The mark for where the player is, and the pictures of farm and market.</summary>
    public SceneObject here, farm, market;

    /// <summary>The open places, in the order of the number keys.</summary>
    private readonly List<SceneObject> open = [];

    private static bool IsInMarket => EntryList.Here == HudPlace.Market;

    public override void Start()
    {
        var free = 0;
        pins.Children[0].Active = false;
        var places = HudEntry.In(HudGroup.Places).Where(static entry => entry.IsKnown && entry.Reached >= entry.OpensAt - 1)
            .DistinctBy(static entry => entry.Name).ToList();
        foreach (var entry in places)
        {
            if (entry.Spot is null && free == FreeSpots.Length)
                break;
            var pin = Instantiate(pins.Children[0], pins);
            pin.Active = true;
            var spot = entry.Spot ?? FreeSpots[free++];
            pin.LocalPosition = new Vector3(spot, 0f);
            pin.Get<MapPin>()!.Setup(entry, isCrowded: places.Count > MostAlike);
            if (entry.IsOpen)
                open.Add(pin);
        }
        here.LocalPosition = here.LocalPosition with { X = (IsInMarket ? market : farm).LocalPosition.X };
        here.LocalPosition = here.LocalPosition with { Y = (IsInMarket ? market : farm).LocalPosition.Y + 84f };
    }

    public override void Update()
    {
        if (Keys.NumberWentDown is > 0 and var number && open.ElementAtOrDefault(number - 1) is { } place)
            Pointer.Tap(place);
    }

    /// <summary>Leads to the farm or, for a player who has wandered off over its land, back to the house.</summary>
    [Callable]
    public void OnFarm()
    {
        Get<WQDialog>()!.Close();
        MarketDecorationSetting.CloseTool();
        if (IsInMarket)
            MarketHud.Instance!.OnBack();
        else if (SceneObject.FindActive("FarmHouse_RunToPoint") is { } house)
            WQRtsCameraController.Instance?.FocusAtClampedLocation(house.Position, 0f);
    }

    /// <summary>Leads to the market or, for a player who has wandered down the street, back to the hall.</summary>
    [Callable]
    public void OnMarket()
    {
        Get<WQDialog>()!.Close();
        if (IsInMarket)
            StreetWalk.ToHall();
        else
            HUD.OnSuperMarketClick();
    }
}
