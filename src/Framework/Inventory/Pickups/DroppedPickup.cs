namespace Shopvane;

/// <summary>A reward that jumps out of its place and lies there until it is tapped, or until it leaves by itself.</summary>
public abstract class DroppedPickup : RewardPickup
{
    private const float Stagger = 0.15f;

    private static readonly PerRun<List<DroppedPickup>> _activeDoobers = new(() => []);

    public string ResourceType = "coin";
    public int Amount = 10;

    /// <summary>The position in its batch, from 0.</summary>
    public int Index;

    public float DispersalTime = 0.5f;

    /// <summary>Seconds before it flies.</summary>
    public float PauseTime;

    public float CollectionTime = 0.7f;
    public bool FlyText = true;
    public Color TextColor = EarnedText;

    /// <summary>Whether it drops and waits; if not, it flies at once.</summary>
    public bool DisperseOnMap = true;

    public bool grantImmediately;
    public bool EnableDooberSize = true;
    public Vector3 customSize;

    /// <summary>Seconds until it leaves by itself; 0 for the usual time.</summary>
    public float restSeconds;

    public string DefaultPaticleName = "Doober_Sparkle_03";

    /// <summary>Whether it gives the reward; false when the code that makes it does.</summary>
    public bool addInventory = true;

    private float _autoCollectTimeElapsed;
    private bool _isCollectible = true;

    protected override string Item => ResourceType;

    protected override int Count => Amount;

    protected override int Place => Index;

    protected virtual bool isCredited => addInventory;

    public override void Start()
    {
        if (WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(ResourceType) is not { } record)
        {
            Remove();
            return;
        }
        var hasIcon = ShowIcon(ResourceType == InventoryHelper.SoftCurrency ? "coin" : record.icon, null, EnableDooberSize, customSize);
        if (isCredited)
            Owe(grantImmediately);
        if (!hasIcon)
        {
            // The reward must not get lost because its picture is missing.
            Credit();
            Remove();
            return;
        }
        _activeDoobers.Value.Add(this);
        AddEffect(DefaultPaticleName, Owner, Icon.Owner.LocalPosition);
        AddEffect("Doober_Godrays", Icon.Owner, Vector3.Zero);
        if (DisperseOnMap)
            Disperse();
        else
            Collect();
    }

    public override void Update()
    {
        if (Icon == null)
            return;
        if (Get<BoxCollider>() is { } collider)
            collider.center = Icon.Owner.LocalPosition;
        _autoCollectTimeElapsed += Clock.Delta;
        if (!_isCollectible || WQUIManager.Instance is not { } ui)
            return;
        var rest = restSeconds > 0f ? restSeconds : ui.DooberAutoCollectTime;
        if (_autoCollectTimeElapsed > rest + Stagger * Index)
            Collect();
    }

    public override void OnDestroy()
    {
        _activeDoobers.Value.Remove(this);
        base.OnDestroy();
    }

    /// <summary>A tap collects everything that lies there, the latest first.</summary>
    [Callable]
    public void OnClick() => ProximityCollect();

    public void ProximityCollect()
    {
        foreach (var pickup in _activeDoobers.Value.ToArray().Reverse())
            pickup.Collect();
        Collect();
    }

    public virtual void Disperse()
    {
        var icon = Icon.Owner;
        var size = icon.LocalScale * (ResourceType == "xp" ? 3f : Rng.Range(1.8f, 2.3f));
        icon.LocalScale *= 0.2f;
        var aside = Index % 2 != 0 ? Index % 6 * -25f : (Index + 1) % 6 * 25f;
        var place = icon.LocalPosition + new Vector3(aside, Rng.Range(70f, 150f), 0f);
        Tween.Position(icon, place, DispersalTime).After(Stagger * Index).With(Ease.InOutElastic);
        Tween.Scale(icon, size, DispersalTime).After(Stagger * Index);
        RaiseDropped();
    }

    /// <summary>Sends the reward to its counter. Only the first call does anything.</summary>
    public void Collect()
    {
        if (!_isCollectible)
            return;
        _isCollectible = false;
        _activeDoobers.Value.Remove(this);
        if (Get<BoxCollider>() is { } collider)
            collider.Enabled = false;
        if (Get<WQUIFollowTarget>() is { } follower)
            follower.Enabled = false;
        TakeOff();
        if (FlyText && HasText())
            ShowText();
        RaiseCollected();
    }

    protected abstract void TakeOff();

    protected abstract void ShowText();

    protected abstract void RaiseDropped();

    protected abstract void RaiseCollected();

    /// <summary>Whether a text tells the amount. Where a counter shows it as well, only the most important rewards have one.</summary>
    private bool HasText() => !FliesToCounter || ResourceType is "xp" or "Event_Points" or "key" or "coin" || WQGameManager.VisitMode;
}
