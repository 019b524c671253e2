namespace Shopvane;

/// <summary>The stall of the friend who is being visited.</summary>
public class FriendSellDialog : Component
{
    private const int Places = 8;

    public Label label_Title, speech;

    /// <summary>Shown for friends without a figure.</summary>
    public Sprite face;

    /// <summary>Where the friend stands.</summary>
    public SceneObject figure;

    public SceneObject Spinner;
    public Grid sellGrid;

    /// <summary>Raised when the window closes, as what is on sale there may be gone.</summary>
    public static event Action? CheckFriSelling;

    public void Setup(FriendInfo friend)
    {
        label_Title.Text = GameText.Of("stall_of", friend.name ?? "");
        IconManager.PopulateFriendHead(friend, face);
        face.Owner.Parent!.Active = IconManager.PlaceFigure(figure, friend.face) == null;
        Play("wave");
        Show([]);
        WQEngineNotifications.RaiseSound("sndStallOpen");
        Spinner.Active = true;
        SeafarerManager_New.Instance!.FetchFriend(friend.id, (offers, problem) =>
        {
            if (this == null)
                return;
            Spinner.Active = false;
            Show(offers);
            speech.Text = problem ?? VLoc.T("Dialogs", offers.Count == 0 ? "Trade_FriendHasNothing" : "Trade_FriendGreets") ?? "";
        });
    }

    /// <summary>Lets the friend cheer, as somebody has bought.</summary>
    public void Cheer() => Play("cheer");

    [Callable]
    public static void OnDialogClosing() => CheckFriSelling?.Invoke();

    private void Play(string clip) => figure.GetInChildren<Figure>()?.Animation.CrossFade(clip);

    private void Show(List<SeafarerOffer> offers) =>
        sellGrid.Fill<FriendSellOfferCell, SeafarerOffer?>(
            Enumerable.Range(0, Places).Select(offers.ElementAtOrDefault), static (cell, offer) => cell.Setup(offer));
}
