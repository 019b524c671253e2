/*
 * Shows one room in the state that TrueState works out from the hero and the clock. SetHero binds
 * a hero, or null for a free room, and draws at once. After that Update compares TrueState with
 * _currentState, the state last drawn, calls SetState only when they differ, and keeps the
 * countdown running. Both buttons go by the drawn state and do nothing in the others.
 */
namespace Shopvane;

/// <summary>A room of the inn: free, or with the guest who stays there and what they are doing.</summary>
public class InnHeroCard : Component
{
    public SceneObject emptyExclusive, occupiedExclusive, availableExclusive, busyExclusive, expiredExclusive;
    public SceneObject figure;
    public Label lblHeroName, lblExpiresInCounter, lblLocation, lblFinishesInCounter;

    private HeroBehavior? _hero;
    private InnState _currentState;

    /// <summary>
    /// Exploring is asked before the time, so a guest whose time runs out on the way is BUSY, not
    /// EXPIRED, until they are back.
    /// </summary>
    public InnState TrueState => _hero == null ? InnState.VACANT
        : _hero.IsExploring ? InnState.BUSY
        : WQTime.SecondsUntil(_hero.ExpirationTime) <= 0f ? InnState.EXPIRED
        : InnState.AVAILABLE;

    private RuinBehavior? Site => HeroManager.Instance?.GetRuin(_hero.Alive()?.LocationId).Alive();

    public void SetHero(HeroBehavior? hero)
    {
        _hero = hero;
        // With null the name and the figure stay as they were; only the objects of the state
        // change.
        if (hero != null)
        {
            lblHeroName.Text = hero.PlayerName is { Length: > 0 } owner
                ? VLoc.T2("Dialogs", "InnDialog_Guest", "hero", hero.LocalizedName, "owner", owner) ?? ""
                : hero.LocalizedName ?? "";
            UIHelper.AttachVisual(figure, hero.ProtoData?.id ?? "");
        }
        SetState(TrueState);
    }

    public void SetState(InnState state)
    {
        _currentState = state;
        emptyExclusive.Active = state == InnState.VACANT;
        occupiedExclusive.Active = state != InnState.VACANT;
        availableExclusive.Active = state == InnState.AVAILABLE;
        busyExclusive.Active = state == InnState.BUSY;
        expiredExclusive.Active = state == InnState.EXPIRED;
        if (state == InnState.BUSY)
            lblLocation.Text = Site?.ProtoData?.GetItemTitle() ?? "";
    }

    public override void Update()
    {
        if (_currentState != TrueState)
            SetState(TrueState);
        if (_currentState == InnState.AVAILABLE)
            lblExpiresInCounter.Text = WQTime.SecondsAsFormattedString((int)WQTime.SecondsUntil(_hero!.ExpirationTime), 2);
        else if (_currentState == InnState.BUSY)
            lblFinishesInCounter.Text = Site is { SecondsRemainingForExploration: > 0 } site
                ? site.GetTimeRemainingString()
                : VLoc.T("Dialogs", "InnDialog_AdventureComplete") ?? "";
    }

    /// <summary>Sends away a guest whose time is over, for the next one.</summary>
    [Callable]
    public void OnClearRoomClick()
    {
        if (_currentState != InnState.EXPIRED || _hero == null)
            return;
        AllianceManager.RaiseAllianceClearHero();
        HeroManager.Instance?.DestroyHero(_hero.UniqueId);
        // Lets go of the destroyed hero, so that TrueState gives VACANT and Update no longer reads
        // it.
        SetHero(null);
    }

    [Callable]
    public void OnGoThereClick()
    {
        // Without a site there is nothing to look at, so the dialogs stay open.
        if (_currentState != InnState.BUSY || Site is not { } site)
            return;
        WQUIManager.Instance?.CloseAllDialogs(immediately: false);
        WQRtsCameraController.FocusCameraAt(site.Owner.Position, null);
    }
}
