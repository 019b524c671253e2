using QX.Vdk;
using QX.Vdk.VLocalization;

namespace Shopvane;

/// <summary>Shows friends who are new at the network, and sends a present to all of them at once.</summary>
public class WelcomeWagonMOTDDialog : DialogMOTD
{
    private const int MostFaces = 4;

    public Grid FriendGrid;

    /// <summary>How many more friends there are than the dialog shows.</summary>
    public Label more;

    public Label GiftCountLabel;

    public Button send;

    /// <summary>The rule "canWelcomeFriends" of the records.</summary>
    public static bool CanShow => WelcomeWagonManager.Instance?.CanShowDialogNow() == true;

    public override void Start()
    {
        var friends = WelcomeWagonManager.Instance!.FriendsToWelcome.ToList();
        FriendGrid.Fill<WelcomeGuest, SocialFriend>(friends.Take(MostFaces), static (face, friend) => face.Setup(friend));
        more.Text = friends.Count > MostFaces ? $"+{friends.Count - MostFaces}" : "";
        GiftCountLabel.Text = VLoc.T2("Dialogs", "MOTD_WelcomeWagonGiftCount", "count", WelcomeWagonManager.GiftSendCount) ?? "";
    }

    [Callable]
    public void OnTapSendToAll()
    {
        send.IsUsable = false;
        WelcomeWagonManager.Instance!.SendToAll(isSent =>
        {
            Haoyou.Tell(isSent ? VLoc.T("Dialogs", "Welcome_Sent") ?? "" : GameText.Of("net_failed"));
            if (this != null)
                ClosePanel();
        });
    }
}
