namespace Shopvane;

/// <summary>A chest on the farm. A tap shows what is in it, and that drops out once the player wants it, if barn and silo have room.</summary>
public class TreasureChestController : WQTouchBehavior
{
    /// <summary>Whether a tap opens the chest, or only a press that lasts.</summary>
    public enum ActivationType
    {
        Tap = 0,
        Hold = 1,
    }

    private const string OpenClip = "chest_open_01";
    private const float JumpHeight = 120f, JumpSeconds = 0.5f, LeaveAfter = 0.7f, LeaveSeconds = 0.25f, LidUpAfter = 0.34f, NoticeSeconds = 3f;

    public ActivationType activationType;

    /// <summary>The contents, in lists of the same order: the items, how many there are, and how many count as one pickup.</summary>
    public List<string> currencyIds = [];

    public List<int> currencyAmounts = [];
    public List<int> dooberAmounts = [];

    public Animation treasureChestAnimation;
    public ParticleSystem? particles;

    /// <summary>The closed chest. In <see cref="openPicture"/> its lid is up.</summary>
    public Prop picture;

    public string openPicture = "";

    /// <summary>The sign over a chest that waits for the player.</summary>
    public SceneObject? sign;

    /// <summary>Seconds until the chest shows its contents by itself; -1 for never.</summary>
    public float WaitTime = 3f;

    /// <summary>Called on a tap if the chest must stay shut; null if it can be opened.</summary>
    [Runtime] public Action? refuse;

    private bool _isActivated;
    private float _timer = -1f;
    private bool isPromised, isUnderMist, wasSeen, hasExtras;

    /// <summary>Raised for any chest when its contents are given.</summary>
    public static event Action<IReadOnlyDictionary<string, int>>? OnRewardsApplied;

    public event Action? TreasureChestOpened;

    /// <summary>Whether a tap opens it now.</summary>
    public bool CanBeOpened => !_isActivated && !isUnderMist && refuse is null;

    public bool HasRoom => DooberBatch.CheckVaultLimits(Contents(), showDialogsOnFailure: false);

    /// <summary>A chest that belongs to the land waits until the player has bought that land.</summary>
    public override void Start()
    {
        if (Get<WQDataScript>()?.Data is not ProtoTreasureChest)
            return;
        WQGameNotifications.LandExpansion += OnLandExpansion;
        OnLandExpansion("", "loaded");
    }

    /// <summary>Puts the chest in its place. If it comes from elsewhere, it jumps there.</summary>
    public void PopFromLocation(Vector3 positionTo, Vector3 positionFrom)
    {
        Owner.Position = positionTo;
        _timer = 0f;
        if (positionFrom == Vector3.Zero)
            return;
        Owner.Position = positionFrom;
        var way = 0f;
        Tween.Value(() => way, passed =>
        {
            way = passed;
            Owner.Position = Vector3.Lerp(positionFrom, positionTo, way) + new Vector3(0f, 4f * way * (1f - way) * JumpHeight, 0f);
        }, 1f, JumpSeconds, this);
    }

    /// <summary>Makes the contents the player's already, whatever becomes of the chest or the game. For a chest that nobody sets up again.</summary>
    public void Promise()
    {
        isPromised = true;
        foreach (var (item, amount) in Contents())
            InventoryHelper.Promise(item, amount);
    }

    public override void OnDestroy()
    {
        WQGameNotifications.LandExpansion -= OnLandExpansion;
        if (!isPromised || App.IsQuitting)
            return;
        KeepPromise();
        foreach (var (item, amount) in Contents())
            InventoryHelper.AddItem("currency", item, amount, "chest");
    }

    public override bool OnTouch(WQGestureEvent gesture)
    {
        if (_isActivated || isUnderMist || !(activationType == ActivationType.Tap ? gesture is WQTapEvent : gesture is WQHoldEvent))
            return false;
        if (refuse is null)
            BeforeOpening();
        else
            refuse();
        return true;
    }

    public override void Update()
    {
        sign.Show(WaitTime < 0f && CanBeOpened);
        if (_isActivated && !treasureChestAnimation.IsPlaying())
            Harvest();
        if (_timer < 0f || WaitTime < 0f)
            return;
        _timer += Clock.Delta;
        if (_timer < WaitTime)
            return;
        _timer = WaitTime = -1f;
        Attention.WhenFree(() =>
        {
            if (this != null)
                BeforeOpening();
        });
    }

    /// <summary>Opens the chest. Its contents drop out once the lid is up.</summary>
    public void BeginOpening()
    {
        if (_isActivated)
            return;
        _isActivated = true;
        HopeBox.CountOpened();
        treasureChestAnimation.Play(OpenClip);
        Tween.Pause(LidUpAfter, this).Then(() => picture.Sprite = openPicture);
        particles.Alive()?.Play();
    }

    /// <summary>Opens the chest from afar, without a look into it. Its contents fly out of the given place.</summary>
    public void Empty(Vector3 from)
    {
        if (_isActivated)
            return;
        _isActivated = true;
        AddExtras();
        HopeBox.CountOpened();
        Leave();
        Prizes.Give(Contents(), "chest", from);
        Destroy(Owner);
    }

    public Dictionary<string, int> Contents()
    {
        var contents = new Dictionary<string, int>();
        for (var i = 0; i < Math.Min(currencyIds.Count, currencyAmounts.Count); i++)
            contents.AddWith(currencyIds[i], currencyAmounts[i]);
        return contents;
    }

    /// <summary>Ends the promise, as the caller now gives the contents.</summary>
    private void KeepPromise()
    {
        if (!isPromised)
            return;
        isPromised = false;
        foreach (var (item, amount) in Contents())
            InventoryHelper.KeepPromise(item, amount);
    }

    private void OnLandExpansion(string id, string eventId) => isUnderMist = LandExpansionManager.IsWild(Owner.Position);

    /// <summary>Fills a chest of the land only when it is opened, as such contents grow with the player.</summary>
    private void Fill()
    {
        if (currencyIds.Count > 0
            || Get<WQDataScript>()?.Data is not ProtoTreasureChest { lootTableId: { } table }
            || WQProtoDatabase.GetDataByTypeAndId<ProtoLootTable>(table) is not { } loot)
            return;
        foreach (var (item, amount) in LootTableManager.Instance!.RollDoobers(table, null, 1))
        {
            currencyIds.Add(item);
            currencyAmounts.Add(amount);
            dooberAmounts.Add(Array.Find(loot.fixedDrops, drop => drop.item == item)?.dooberAmount ?? 0);
        }
    }

    /// <summary>
    /// Adds what VIPs find on top. This is drawn only once, however often the player looks. What has no room beside the rest is left out, or the chest would
    /// stay shut because of it.
    /// </summary>
    private void AddExtras()
    {
        if (wasSeen || !HasRoom)
            return;
        wasSeen = true;
        foreach (var extra in HopeBox.DrawExtras())
        {
            if (!FarmStorageManager.CheckForOverflow([.. Contents(), KeyValuePair.Create(extra.key, extra.amount)]).success)
                continue;
            hasExtras = true;
            currencyIds.Add(extra.key);
            currencyAmounts.Add(extra.amount);
            dooberAmounts.Add(0);
            if (isPromised)
                InventoryHelper.Promise(extra.key, extra.amount);
        }
    }

    /// <summary>Shows what is in the chest. During a lesson it simply opens, as nothing in a window could be touched then.</summary>
    private void BeforeOpening()
    {
        if (_isActivated)
            return;
        Fill();
        AddExtras();
        var finds = Contents();
        if (!DooberBatch.CheckVaultLimits(finds, showDialogsOnFailure: true))
        {
            ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "Chest_Waits") ?? "", NoticeSeconds, customIcon: openPicture);
            return;
        }
        if (Lessons.IsFTUEActive() || WQUIManager.Instance?.OpenDialogByName("HopeBox")?.Get<HopeBox>() is not { } window)
            BeginOpening();
        else
            window.Setup(this, finds, hasExtras);
    }

    /// <summary>Lets the contents leap out of the open chest, which stands for a moment longer.</summary>
    private void Harvest()
    {
        Leave();
        var index = 0;
        for (var i = 0; i < Math.Min(currencyIds.Count, currencyAmounts.Count); i++)
            index += WQUIManager.Instance!.SprayDoobersForResource(
                currencyIds[i], currencyAmounts[i], dooberAmounts.ElementAtOrDefault(i), Owner.Position, 0f, grantImmediate: false, index);
        Tween.Scale(Owner, new Vector3(0.01f), LeaveSeconds).With(Ease.InBack).After(LeaveAfter);
        Destroy(Owner, LeaveAfter + LeaveSeconds);
    }

    /// <summary>Counts the chest as opened. Must run in the frame in which its contents are given.</summary>
    private void Leave()
    {
        Enabled = false;
        WQEntitiesManager.Instance?.RemoveEntity(Owner);
        KeepPromise();
        TreasureChestOpened?.Invoke();
        OnRewardsApplied?.Invoke(Contents());
        InventoryHelper.AddProgress(1);
    }
}
