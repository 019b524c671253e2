/*
 * Fills one card from a friend's details and from the conversation that ChatManager keeps under
 * the same Uid, if there is one, and on a tap hands that Uid to the square that set the card up.
 */
namespace Shopvane;

/// <summary>Somebody with whom the player talks, or could talk.</summary>
public sealed class ChatFriendCard : Component
{
    public Sprite Ground, Face, Dot;
    public Label NameLabel, LevelLabel, LastLabel, UnreadLabel;
    public SceneObject Unread;

    private TownSquare square;
    private FriendInfo friend;

    public void Setup(TownSquare owner, FriendInfo shown, bool isChosen)
    {
        (square, friend) = (owner, shown);
        var conversation = ChatManager.Instance.ChatMsgDatas.GetValueOrDefault(shown.Uid);
        Ground.SpriteName = isChosen ? "card-selected" : "card";
        IconManager.Show(shown.face, Face);
        Dot.SpriteName = shown.online ? "dot-online" : "dot-away";
        NameLabel.Text = shown.name;
        LevelLabel.Text = VLoc.T2("Dialogs", "Alliances_Level", "level", shown.level) ?? "";
        LevelLabel.Owner.PutAfter(NameLabel);
        // Packets and pictures have no words to quote, so they show as "…". Without a
        // conversation, or with an empty one, the text Chat_FirstLine appears.
        LastLabel.Text = conversation?.msgs.LastOrDefault() is { } last
            ? last.IsPacket || last.content.StartsWith(ChatManager.FaceText, StringComparison.Ordinal) ? "…" : last.content
            : VLoc.T("Dialogs", "Chat_FirstLine") ?? "";
        Unread.Active = conversation is { unreadNum: > 0 };
        // Larger counts stay at 99: 120 unread lines show as "99".
        UnreadLabel.Text = $"{Math.Min(99, conversation?.unreadNum ?? 0)}";
    }

    [Callable]
    public void OnChoose() => square.TalkTo(friend.Uid);
}
