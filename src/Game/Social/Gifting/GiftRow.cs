using QX.Vdk.VLocalization;

namespace Shopvane;

/// <summary>A row with the gift of a friend, or with a friend's wish.</summary>
public class GiftRow : Component
{
    private Gift gift;

    public Sprite ground, face, icon;
    public Label friendName, words;
    public SceneObject acceptBtn, sendBtn;

    private bool IsWish => gift.type == FacebookGiftingManager.kGiftRequest;

    public void Setup(Gift one)
    {
        gift = one;
        var friend = FacebookGiftingManager.GetFriend(one.fromId)!;
        IconManager.PopulateFriendHead(friend, face);
        friendName.Text = friend.name;
        ground.SpriteName = IsWish ? "card" : "card-selected";
        words.Text = VLoc.T2("Dialogs", IsWish ? "Gifts_Wish" : "Gifts_Seed", "count", one.count) ?? "";
        (acceptBtn.Active, sendBtn.Active) = (!IsWish, IsWish);
    }

    [Callable]
    public void OnAccept() => FacebookGiftingManager.Instance?.AcceptGifts([gift], icon.Owner.Position);

    [Callable]
    public void OnSendOne()
    {
        sendBtn.Active = false;
        FacebookGiftingManager.Instance?.SendGifts([gift.fromId], isSent => sendBtn.Alive()?.Active = !isSent);
    }
}
