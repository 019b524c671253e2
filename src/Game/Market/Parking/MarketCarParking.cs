namespace Shopvane;

/// <summary>A car in a car park. It comes by the street, stands in its bay, and leaves the way it came.</summary>
public class MarketCarParking : Component
{
    /// <summary>In the market's units per second.</summary>
    private const float Speed = 260f;

    /// <summary>How far down the street cars appear and disappear, so that nobody sees it.</summary>
    private const float StreetEnd = 1500f;

    private Vector3 place;
    private (long Owner, long Bought) shown;
    private ParkOwner parkOwner;
    private Park parkData;
    private bool isLeaving;

    public Prop icon;
    public MarketCarOwnerDetails carOwnerDetails;

    /// <summary>The heights of the street, where the way in begins, and of the lane between the bays.</summary>
    public float street = -338f, lane = -146f;

    public void SetUp(Park park, ParkOwner owner, Vector3 at)
    {
        (parkData, parkOwner, place) = (park, owner, at);
        shown = (park.carUid, park.buyTime);
        icon.Sprite = park.car!.Picture;
        // Cars in the lower row face the other way.
        icon.mirrored = at.Y < lane;
        Owner.LocalPosition = at;
        carOwnerDetails.SetUp(park);
        MarketNotifications.DecorateEditorMode += HideBadge;
    }

    public override void OnDestroy() => MarketNotifications.DecorateEditorMode -= HideBadge;

    public bool Shows(Park park) => shown == (park.carUid, park.buyTime);

    [Callable]
    public void OnParkDetail()
    {
        if (isLeaving || SuperMarket.Instance.Alive()?.curDecorateMode == DecorateMode.Decorate)
            return;
        MarketNotifications.RaiseClickNewOperation();
        if (parkOwner == ParkOwner.Self || parkData.carUid == ParkSystemManager.SelfUid)
            WQUIManager.Instance?.OpenCustomDialog<MarketCarInParkDetails>()?.SetUp(parkData, parkOwner, Owner);
        else
            MarketTools.ShowMarketToaster(GameText.Of("OthersCar", parkData.CarOwner), 1.5f);
    }

    public void DriveIn()
    {
        carOwnerDetails.Owner.Active = false;
        Owner.LocalPosition = new Vector3(StreetEnd, street, 0f);
        Drive([new(0f, street, 0f), new(0f, lane, 0f), place with { Y = lane }, place], () =>
        {
            icon.mirrored = place.Y < lane;
            carOwnerDetails.Owner.Active = true;
            Play("sndCarParks");
        });
    }

    public void DriveOff()
    {
        isLeaving = true;
        carOwnerDetails.Owner.Active = false;
        Play("sndCarLeaves");
        Drive([place with { Y = lane }, new(0f, lane, 0f), new(0f, street, 0f), new(-StreetEnd, street, 0f)], () => Destroy(Owner));
    }

    /// <summary>Drives from point to point at an even speed.</summary>
    private void Drive(Vector3[] way, Action then)
    {
        var (from, delay) = (Owner.LocalPosition, 0f);
        foreach (var to in way)
        {
            var (looksRight, seconds) = (to.X > from.X, Vector3.Distance(from, to) / Speed);
            if (to.X != from.X)
                Tween.Pause(delay, Owner).Then(() => icon.mirrored = looksRight);
            // The gate is between the street and the lane.
            if (to.X == 0f && from.X == 0f)
                Tween.Pause(MathF.Max(0f, delay - 0.3f), Owner).Then(() => GetInParents<MarketParksManager>()!.OpenGate());
            var part = Tween.Position(Owner, to, seconds).With(Ease.Linear).After(delay);
            delay += seconds;
            from = to;
            if (to == way[^1])
                part.Then(then);
        }
    }

    private static void Play(string sound)
    {
        if (MarketHud.showAllDoober)
            WQSoundManager.Instance?.PlaySoundEvent(sound);
    }

    private void HideBadge(bool isEditor) => carOwnerDetails.Owner.Active = !isEditor && !isLeaving;
}
