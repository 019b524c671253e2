namespace Shopvane;

/// <summary>
/// A reward shown on the screen. It pops up, may first fly to a place where the player sees it
/// well, and then goes to its counter. Derived classes change single steps.
/// </summary>
public abstract class CustomDoober : RewardPickup
{
    // Keeps the text clear of the picture.
    private static readonly Vector3 TextPlace = new(0f, 0.13f, -0.2f);

    public string resourceType = "coin";
    public int amount = 10;

    /// <summary>The number of rewards in its batch.</summary>
    public int dooberAmount;

    /// <summary>The position in its batch, from 0.</summary>
    public int index;

    public bool enableDooberSize = true;
    public Vector3 customSize;
    public bool grantImmediately;

    /// <summary>Seconds before the flight to the counter.</summary>
    public float pauseTime;

    public float collectionTime = 0.7f;
    public Color textColor = Color.White;
    public float flyTime = 0.5f;

    /// <summary>Where it flies first; zero for nowhere. X is also the distance between the rewards of a batch.</summary>
    public Vector3 flyPos = new(0.6f, -0.1f, -1f);

    /// <summary>Where it ends; zero for the counter of its resource.</summary>
    public Vector3 desPos;

    /// <summary>Shown instead of the item's own picture.</summary>
    public string? spriteName;

    public float maxScaleDivisor = 1.5f;
    public bool showParticle = true;
    public bool showDesc = true;

    protected override string Item => resourceType;

    protected override int Count => amount;

    protected override int Place => index;

    protected virtual string? AtlasName => null;

    protected virtual Ease CollectEase => Ease.InExpo;

    public override void Start() => init();

    public void init()
    {
        preInit();
        if (getSpriteNameByResouce() is not { } picture)
        {
            remove();
            return;
        }
        var hasIcon = ShowIcon(picture, AtlasName, enableDooberSize, customSize);
        Grant();
        if (!hasIcon)
        {
            Credit();
            remove();
            return;
        }
        addParticle();
        playFlyAni();
    }

    /// <summary>The horizontal distance from the middle of the batch.</summary>
    public static float getPosXInList(int index, int amount, float width) =>
        index < 0 || amount < 1 ? 0f : (index - (amount - 1) / 2f) * width;

    public void collect()
    {
        StopFollowing();
        if (desPos == Vector3.Zero)
            desPos = getDesPos();
        if (pauseTime > 0f && flyPos == Vector3.Zero)
            Pop(maxScaleDivisor);
        var from = Icon.Owner.Position;
        Fly(desPos, pauseTime, collectionTime, CollectEase);
        if (showDesc)
            addDesc((flyPos == Vector3.Zero ? from : flyPos) + TextPlace);
        WQDoober.RaiseDooberCollected(resourceType);
    }

    public void remove() => Remove();

    protected virtual void preInit() { }

    /// <summary>The name of the picture: null when there is no such item, empty when the item has no picture.</summary>
    protected virtual string? getSpriteNameByResouce()
    {
        if (!string.IsNullOrEmpty(spriteName))
            return spriteName;
        return WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(resourceType) is { } item ? item.icon ?? "" : null;
    }

    protected virtual void Grant() => Owe(grantImmediately);

    protected virtual void setFlyPos() => flyPos.X = getPosXInList(index, dooberAmount, flyPos.X);

    protected virtual void playFlyAni()
    {
        if (flyPos == Vector3.Zero)
        {
            collect();
            return;
        }
        setFlyPos();
        StopFollowing();
        var icon = Icon.Owner;
        new Sequence(icon)
            .Append(Pop(maxScaleDivisor))
            .Append(Tween.WorldPosition(icon, flyPos, flyTime * Haste).With(Ease.OutExpo))
            .Then(collect);
    }

    protected virtual Vector3 getDesPos() => FindDestination(WQUIManager.Instance!.CurrentHud, WQUIManager.Instance.CurrentMarketHud);

    protected abstract void addDesc(Vector3 position);

    private void addParticle()
    {
        if (!showParticle)
            return;
        AddEffect("Doober_Sparkle_01", Icon.Owner, Vector3.Zero);
        AddEffect("Doober_Godrays", Icon.Owner, Vector3.Zero);
    }

    private void StopFollowing()
    {
        if (Get<WQUIFollowTarget>() is { } follower)
            follower.Enabled = false;
    }
}
