namespace Shopvane;

public delegate void MarketTruckAnimHandler(bool truckLeaving);

/// <summary>Brings the parts of what was bought in the build store to the farm, and drives off again.</summary>
public sealed class MarketTruck : Component
{
    private const string In = "back_forty_truck_01_in", Out = "back_forty_truck_01_out";
    private const float Visible = 0.01f;

    /// <summary>Seconds that the truck is unloaded.</summary>
    public float stay = 3f;

    /// <summary>Set by the truck's clips, which let it come out of the mist and go back there. The truck is hidden at 0.</summary>
    public float Fade = 1f;

    private bool _first = true;
    private bool isShown = true;

    /// <summary>Raised when a drive begins.</summary>
    public static event MarketTruckAnimHandler? OnTruckAnim;

    public static MarketTruck? Instance { get; private set; }

    /// <summary>Whether the truck has left the farm.</summary>
    public bool IsOut { get; private set; }

    public override void Attached() => Instance = this;

    public override void Start()
    {
        WQGameNotifications.MarketBuyComplete += OnMarketBuyComplete;
        SetVisible(false);
    }

    public override void OnDestroy() => WQGameNotifications.MarketBuyComplete -= OnMarketBuyComplete;

    public override void Update()
    {
        if (!_first)
            SetVisible(Fade > Visible);
    }

    public void PlayInAnimation()
    {
        if (IsOut || _first)
            Drive(isLeaving: false);
    }

    public void PlayOutAnimation()
    {
        if (!IsOut || _first)
            Drive(isLeaving: true);
    }

    public void SetVisible(bool visible)
    {
        if (visible == isShown)
            return;
        isShown = visible;
        foreach (var look in Owner.GetAllInChildren<Renderer>(includeInactive: true))
            look.Enabled = visible;
    }

    private void Drive(bool isLeaving)
    {
        (IsOut, _first) = (isLeaving, false);
        Get<Animation>()?.Play(isLeaving ? Out : In);
        OnTruckAnim?.Invoke(isLeaving);
    }

    /// <summary>Sends the truck for things that have to be built. One drive brings all that is bought meanwhile.</summary>
    private void OnMarketBuyComplete(string itemId, IProtoMarketItem buyableItem, string category, bool isGranted)
    {
        if (buyableItem is not IProtoMultiStageBuilding || !IsOut && !_first)
            return;
        PlayInAnimation();
        StartRoutine(Unload());
    }

    private IEnumerator Unload()
    {
        yield return Wait.Seconds((Get<Animation>()?[In]?.Length ?? 0f) + stay);
        PlayOutAnimation();
    }
}
