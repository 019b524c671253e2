/*
 * Shows one chat line on the player's own side or on the other. Setup keeps the speaker and the
 * line for the later taps, then Write puts in words or a large picture and fits the bubble to the
 * words. For a packet, a raised animal or a raffle winner from somebody else, ShowThing then
 * widens that bubble for a picture and perhaps a button. The button leads to OnLook, which tells
 * these cases apart again.
 */
namespace Shopvane;

/// <summary>What somebody has said: a bubble with words, a large picture, a red packet, or news that lead somewhere.</summary>
public sealed class ChatLine : Component
{
    private const float Room = 36f, LeastWidth = 60f, Gap = 10f, ButtonWidth = 84f;
    private const string Packet = "red-packet", Raffle = "raffle-drum";

    public SceneObject Theirs, Mine, Look;
    public Sprite Face, OwnFace, Bubble, OwnBubble, Picture, OwnPicture, Thing;
    public Label NameLabel, LevelLabel, Text, OwnText, LookLabel;
    public VipBadge Vip;

    private ChatMsgData who;
    private ChatMsgContent said;

    public void Setup(ChatMsgData speaker, ChatMsgContent line)
    {
        (who, said) = (speaker, line);
        var isMine = line.srcUserId == SocialNet.UserID;
        (Mine.Active, Theirs.Active) = (isMine, !isMine);
        // Only ShowThing turns these on again, and neither plain words nor the player's own lines
        // get that far.
        Look.Active = Thing.Owner.Active = false;
        if (isMine)
        {
            IconManager.ShowOwnHead(OwnFace);
            Write(OwnText, OwnBubble, OwnPicture);
            return;
        }
        // A speaker without a name is the game itself.
        var isGame = speaker.name.Length == 0;
        if (isGame)
            Face.SetSprite("notice", keepOldScale: true);
        else
            IconManager.Show(speaker.face, Face);
        NameLabel.Text = isGame ? VLoc.T("Dialogs", "Chat_GameName") ?? "" : speaker.name;
        LevelLabel.Text = speaker.level > 0 ? VLoc.T2("Dialogs", "Alliances_Level", "level", speaker.level) ?? "" : "";
        Vip.Show(speaker.vip);
        // The order matters: the level starts where the name ends, and the badge where the level
        // ends, so both texts must be set and the level moved first.
        LevelLabel.Owner.PutAfter(NameLabel);
        Vip.Owner.PutAfter(LevelLabel, 12f);
        Write(Text, Bubble, Picture);
        // An opened packet keeps its picture but loses the button, so it can't be tapped open
        // again here.
        if (line.IsPacket)
            ShowThing(Packet, !line.IsOpened);
        else if (SquareNews.AnimalIn(line.content) is { } animal)
            ShowThing(animal, leadsOn: true);
        else if (SquareNews.IsRaffle(speaker, line.content))
            ShowThing(Raffle, leadsOn: true);
    }

    /// <summary>Opens the card of the player who has said this.</summary>
    [Callable]
    public void OnFace()
    {
        // The game's own lines have no player whose card could open.
        if (who.name.Length > 0)
            FriendInfoDialogScript.Open(who.Other);
    }

    /// <summary>Opens the red packet, or goes to see what the news tell of.</summary>
    [Callable]
    public void OnLook()
    {
        // The button is shown just for packets, raffle lines and animals, so whatever is neither
        // of the first two is about an animal.
        if (said.IsPacket)
            WQUIManager.Instance?.OpenCustomDialog<OpenRedPacket>()?.Setup(who.name, who.face, TakePacket);
        else if (SquareNews.IsRaffle(who, said.content))
            WQUIManager.Instance?.OpenDialogByName("Raffle");
        else
            SquareNews.VisitLittleFarm(who.Other);
    }

    /// <summary>Makes a bubble as large as its text needs.</summary>
    public static void Fit(Label label, Sprite bubble)
    {
        // Needs the label's text to be set already. Text of 20 by 20 would give a width of 56,
        // which LeastWidth raises to 60, and a height of 48.
        var size = label.PrintedSize;
        bubble.Owner.LocalScale = bubble.Owner.LocalScale with { X = MathF.Max(LeastWidth, size.X + Room), Y = size.Y + Room - 8f };
    }

    private void TakePacket()
    {
        // With 0 there is nothing to grant and no list to show.
        var gems = ChatManager.OpenPacket(who, said);
        if (gems == 0)
            return;
        RedPacketList.Grant(gems, System.Numerics.Vector3.Zero);
        WQUIManager.Instance?.OpenCustomDialog<RedPacketList>()?.Setup(
            GameText.Of("red_packet_of", who.name), gems, gems, 1,
            [new RedPacketInfo { uid = (long)SocialNet.UserID, name = GameRegister.getPlayerName(), face = IconManager.OwnHeadId, diamond = gems }],
            () => WQUIManager.Instance?.OpenCustomDialog<SelectRedPacketScript>()?.Receiver = (who.otherId, who.name));
        // The line may be gone by now, as ChatLines destroys its oldest ones. If it is still
        // there, the square shows the conversation anew.
        if (this != null)
            GetInParents<TownSquare>()?.ShowConversation();
    }

    private void Write(Label label, Sprite bubble, Sprite picture)
    {
        // A picture is FaceText, then "#", then the part that PictureOf turns into a sprite; the +
        // 1 below skips the "#".
        var isPicture = !said.IsPacket && said.content.StartsWith(ChatManager.FaceText + "#", StringComparison.Ordinal);
        picture.Owner.Active = isPicture;
        label.Owner.Active = bubble.Owner.Active = !isPicture;
        if (isPicture)
        {
            picture.SetSprite(SelectBigFace.PictureOf(said.content[(ChatManager.FaceText.Length + 1)..]), keepOldScale: true);
            return;
        }
        // Mine.Active tells whose packet it is, so Setup has to choose the side before it calls
        // Write.
        label.Text = said.IsPacket
            ? VLoc.T("Dialogs", Mine.Active ? "Chat_PacketGiven" : said.IsOpened ? "Chat_PacketTaken" : "Chat_Packet") ?? ""
            : SquareNews.Read(said.content);
        Fit(label, bubble);
    }

    /// <summary>Shows a picture after the text, inside the bubble, and a button if it leads somewhere.</summary>
    private void ShowThing(string sprite, bool leadsOn)
    {
        // x moves along the row, while parts are placed by their centres. If the text ends at 200
        // and the picture is 40 wide, the picture sits at 230 and x becomes 260; the button sits
        // at 302 and x becomes 354.
        var x = Text.End() + Gap;
        var size = Thing.Owner.LocalScale;
        Thing.Owner.Active = true;
        Thing.SetSpriteToFit(sprite);
        Thing.Owner.PutAt(x + size.X / 2f);
        x += size.X + Gap;
        Look.Active = leadsOn;
        LookLabel.Text = VLoc.T("Dialogs", said.IsPacket ? "Chat_Open" : "Chat_Look") ?? "";
        Look.PutAt(x + ButtonWidth / 2f);
        if (leadsOn)
            x += ButtonWidth + Gap;
        // Replaces the width that Fit has set and keeps the height. The bubble now reaches from
        // its own position to x, one gap past the last part.
        Bubble.Owner.LocalScale = Bubble.Owner.LocalScale with { X = x - Bubble.Owner.LocalPosition.X };
    }
}
