namespace Shopvane;

/// <summary>
/// Somebody who lives on the farm or stays there: whose hero it is, where it is and for how long. Its looks are up to its <see cref="FarmHandAnimController"/>.
/// </summary>
public class HeroBehavior : Component
{
    private bool _renderFlag = true;
    private FarmHandAnimController? _animationController;

    [Runtime] public string UniqueId { get; set; } = "";

    /// <summary>False for knights on loan.</summary>
    [Runtime] public bool IsPlayers { get; set; } = true;

    [Runtime] public bool IsFriend { get; set; }

    [Runtime] public FriendInfo? FriInfo { get; set; }

    /// <summary>The id of the player who lent the knight; "0" for a knight who belongs to nobody.</summary>
    [Runtime] public string? PlayerId { get; set; }

    [Runtime] public string? PlayerName { get; set; }

    [Runtime] public string? PlayerPic { get; set; }

    /// <summary>When a knight leaves, or one of the player's own comes back. In Unix seconds, like all times here.</summary>
    [Runtime] public long ExpirationTime { get; set; }

    /// <summary>When a friend leaves.</summary>
    [Runtime] public long InvitationTime { get; set; }

    [Runtime] public bool IsSpent { get; set; }

    /// <summary>The id of the site that the hero explores; empty at home.</summary>
    public string LocationId { get; private set; } = "";

    /// <summary>The number of the hero's place at the house or on the hay; -1 for none.</summary>
    public int LocationIndex { get; private set; } = -1;

    [Runtime] public long LastExplorationTime { get; set; }

    /// <summary>The hero's number among those who were sent together.</summary>
    [Runtime] public long LastExplorationIndex { get; set; }

    [Runtime] public int levelUnlock { get; set; }

    /// <summary>How far the hero is from where the player looks.</summary>
    [Runtime] public float RenderSort { get; set; }

    public ProtoHero? ProtoData => Get<WQDataScript>()?.Data as ProtoHero;

    public bool IsExploring => LocationId.Length > 0;

    public bool IsAvailable => !IsSpent && CurrentState == HeroState.IDLE;

    public bool IsFreeKnight => ProtoData?.heroType == HeroType.Knight && PlayerId == "0";

    public string? LocalizedName => ProtoData?.GetItemTitle();

    public Vector3 RenderLoc => AnimationController.Place ?? Owner.Position;

    public HeroState CurrentState =>
        IsExploring ? HeroState.BUSY
        : IsPlayers && WQTime.SecondsUntil(ExpirationTime) > 0f ? HeroState.DISPATCHED
        : IsFriend && WQTime.SecondsUntil(InvitationTime) <= 0f ? HeroState.EXPIRED_FRI
        : !IsPlayers && WQTime.SecondsUntil(ExpirationTime) <= 0f ? HeroState.EXPIRED
        : IsSpent ? HeroState.SAD
        : HeroState.IDLE;

    /// <summary>Whether it is drawn: a farm may have more heroes than it can show.</summary>
    [Runtime] public bool RenderFlag
    {
        get => _renderFlag;
        set
        {
            if (_renderFlag == value)
                return;
            _renderFlag = value;
            SetLocation(LocationId, LocationIndex);
        }
    }

    private FarmHandAnimController AnimationController => _animationController ??= Owner.GetOrAdd<FarmHandAnimController>();

    public override void Update()
    {
        switch (CurrentState)
        {
            case HeroState.EXPIRED:
                SetVisibility(false);
                Owner.Active = false;
                break;
            case HeroState.EXPIRED_FRI:
                HeroManager.Instance?.DestroyHero(UniqueId);
                break;
        }
    }

    public void SetLocation(string locId, int locIndex)
    {
        (LocationId, LocationIndex) = (locId, locIndex);
        AnimationController.UpdateLocation();
    }

    /// <summary>Plans a reminder for the player to send a knight on loan out while there is still time.</summary>
    public void RemindOfLeaving()
    {
        int notice = WQProtoDatabase.GetSetting("KnightNotifMinimumSeconds");
        if (WQTime.SecondsUntil(ExpirationTime) >= notice)
            NotificationManager.Instance?.AddLocalNotification(
                NotificationSubtype.Others, 2, UniqueId, VLoc.T("App", "heroExpiringSoon") ?? "", ExpirationTime - notice, NotificationAggregation.None, "",
                lastTime: ExpirationTime);
    }

    public void SetVisibility(bool visible) => AnimationController.SetVisibility(visible);

    public BlobSaveDictionary GetBlobDataToSave() => SavedFields.Write(Exchange);

    public void RestoreFromBlobData(OrderedMap record)
    {
        Exchange(new SavedFields(record));
        Owner.Active = CurrentState != HeroState.DISPATCHED;
        if (!IsPlayers && IsAvailable)
            RemindOfLeaving();
    }

    private void Exchange(SavedFields record)
    {
        if (record.Part("st") is not { } fields)
            return;
        LocationId = fields.Value("loc", LocationId);
        UniqueId = fields.Value("uid", UniqueId, UniqueId);
        PlayerId = fields.Value("qid", PlayerId ?? "");
        PlayerName = fields.Value("pname", PlayerName ?? "");
        PlayerPic = fields.Value("ppic", PlayerPic ?? "");
        IsPlayers = fields.Value("isp", IsPlayers);
        ExpirationTime = fields.WaitEnd("exp", ExpirationTime, AllianceManager.KnightVisitDurationSeconds);
        IsSpent = fields.Value("spent", IsSpent);
        LastExplorationTime = fields.Value("last", LastExplorationTime);
        LastExplorationIndex = fields.Value("lasti", LastExplorationIndex);
        _ = fields.Value("pid", ProtoData?.id ?? "");
        IsFriend = fields.Value("isfriend", IsFriend);
        if (FriInfo is { } friend && !fields.IsReading)
            fields.Written.Add("info", friend.Save());
        InvitationTime = fields.WaitEnd("invitationtime", InvitationTime, HeroManager.FriendsStay);
    }
}
