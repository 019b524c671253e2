using System.Globalization;

namespace Shopvane;

/// <summary>Help from friends who were here with a speed seed: the player may let the mill finish at once, and the harvest is twice as big.</summary>
public partial class MillStage
{
    /// <summary>How high the helpers' card floats: lower than the bubble that tells of a ripe crop.</summary>
    private const float CardHeight = 18f;

    /// <summary>Seconds until a mill looks again whether there is room for its card.</summary>
    private const double HelpSeconds = 2.0;

    private const char BetweenHelpers = ',';

    private WQGuitarPick? _helpCard;
    private double _nextFriendUpdateTime;

    public bool HasFriendsHelp => _neighborId.Length > 0;

    /// <summary>The friends who have helped, in the order in which they came.</summary>
    private IEnumerable<OthersInfo> Helpers => _neighborId.Split(BetweenHelpers)
        .Select(static id => ulong.TryParse(id, out var uid) ? MarketVisitOthersManager.GetOthersInfoByUid(uid) : null)
        .OfType<OthersInfo>();

    public void FastFinishFromVisit(long playerId)
    {
        if (Interact)
            return;
        var id = playerId.ToString(CultureInfo.InvariantCulture);
        if (!_neighborId.Split(BetweenHelpers).Contains(id))
            _neighborId = HasFriendsHelp ? _neighborId + BetweenHelpers + id : id;
        if (_helpCard != null)
            _helpCard.Get<FriendGiftingHUDCard>()?.Setup(Helpers.Select(static one => one.iconId));
        ShowFriendHelp();
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Shows the helpers' faces over the mill, as long as there are not too many such cards.</summary>
    private void ShowFriendHelp()
    {
        if (!HasFriendsHelp || _helpCard != null || WQGameManager.VisitMode)
            return;
        if (NeighborVisitManager.CurrentFriendshipFertilizerCount >= NeighborVisitManager.MaxFriendshipFertilizerToShow)
            return;
        _helpCard = WQGuitarPickManager.Instance?.SpawnPick(0, 0L, Owner, CardHeight, null, isConstruction: false, Assets.Load<SceneObject>("farm/help-card"));
        if (_helpCard == null)
            return;
        NeighborVisitManager.CurrentFriendshipFertilizerCount++;
        _helpCard.Get<FriendGiftingHUDCard>()?.Setup(Helpers.Select(static one => one.iconId));
        _helpCard.ClickHandler += PopHelpCard;
    }

    /// <summary>Shows the card again when the player has tapped it but not used the seed.</summary>
    private void UpdateFriendHelp()
    {
        if (!HasFriendsHelp || Clock.Time < _nextFriendUpdateTime)
            return;
        if (WQUIManager.Instance?.AnyOpenDialogs() == true || ToolInteractController.Instance.Alive()?.IsInteracting == true)
            return;
        _nextFriendUpdateTime = Clock.Time + HelpSeconds;
        ShowFriendHelp();
    }

    private void PopHelpCard()
    {
        ClearHelpCard();
        _nextFriendUpdateTime = Clock.Time + HelpSeconds;
        OnTap();
    }

    private void ClearHelpCard()
    {
        if (_helpCard == null)
            return;
        _helpCard.Remove();
        _helpCard = null;
        NeighborVisitManager.CurrentFriendshipFertilizerCount--;
    }
}
