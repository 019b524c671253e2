namespace Shopvane;

/// <summary>Lets a friend's boat call at the harbour with fresh goods, and every few hours another one. A tap leads to that friend's stall.</summary>
public class HarbourGuest : WQTouchBehavior
{
    private const float LookSeconds = 300f, PinHeight = 16f;
    private const int HoursOfStay = 4;

    public SceneObject boat;

    /// <summary>The sign over the mast: who it is, and what is on board.</summary>
    public SceneObject pinTemplate;

    private SellerOffers? guest;
    private WQGuitarPick? pin;

    public override void Start()
    {
        boat.Active = false;
        FriendSellDialog.CheckFriSelling += Look;
        StartRoutine(LookOut());
    }

    public override void OnDestroy() => FriendSellDialog.CheckFriSelling -= Look;

    public override bool OnTap()
    {
        if (guest is null || WQGameManager.VisitMode)
            return false;
        Open();
        return true;
    }

    private void Open() => WQUIManager.Instance?.OpenCustomDialog<FriendSellDialog>()?.Setup(guest!.Friend);

    private IEnumerator LookOut()
    {
        while (true)
        {
            Look();
            yield return Wait.Seconds(guest is null ? LookSeconds / 10f : LookSeconds);
        }
    }

    private void Look()
    {
        if (WQEntityChunkManager.AllEntitiesLoaded && !WQGameManager.VisitMode && WQLevelManager.CurLevel >= SeafarerManager_New.UnlockLevel)
            SeafarerManager_New.Instance?.FetchSellers(TradingTab.Friends, Welcome);
    }

    private void Welcome(List<SellerOffers> sellers, string? problem)
    {
        if (this == null || WQGameManager.VisitMode || problem is not null)
            return;
        // Friends who only have what the player can't use yet stay at home.
        sellers.RemoveAll(static one => one.offers.TrueForAll(IsLocked));
        var next = sellers.Count == 0 ? null : sellers[(int)(WQTime.CurrentUnix() / (HoursOfStay * WQTime.HOUR) % sellers.Count)];
        var isSame = next?.seller == guest?.seller && pin != null == next is not null;
        guest = next;
        boat.Active = next is not null;
        var picture = next?.offers.Find(static offer => !IsLocked(offer))!.Item!.icon;
        if (isSame)
        {
            // What the sign has shown may be sold by now.
            pin.Alive()?.SetItemIcon(picture);
            return;
        }
        if (pin != null)
            pin.Remove();
        pin = null;
        if (next is null)
            return;
        pin = WQGuitarPickManager.Instance?.SpawnPick(0, 0L, Owner, PinHeight, picture, isConstruction: false, pinTemplate);
        if (pin == null)
            return;
        IconManager.PopulateFriendHead(next.Friend, pin.tou);
        pin.ClickHandler += Open;
    }

    private static bool IsLocked(SeafarerOffer offer) => offer.Item!.locked();
}
