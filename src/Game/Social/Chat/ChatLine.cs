namespace Shopvane;

/// <summary>What somebody has said: a bubble with words, or a large picture.</summary>
public sealed class ChatLine : Component
{
    private const float Room = 36f, LeastWidth = 60f;

    public SceneObject Theirs, Mine;
    public Sprite Face, OwnFace, Bubble, OwnBubble, Picture, OwnPicture;
    public Label NameLabel, LevelLabel, Text, OwnText;

    private ChatMsgData who;

    public void Setup(ChatMsgData speaker, ChatMsgContent said)
    {
        who = speaker;
        var isMine = said.srcUserId == SocialNet.UserID;
        (Mine.Active, Theirs.Active) = (isMine, !isMine);
        if (isMine)
        {
            IconManager.ShowOwnHead(OwnFace);
            Write(said.content, OwnText, OwnBubble, OwnPicture);
            return;
        }
        IconManager.Show(speaker.face, Face);
        NameLabel.Text = speaker.name;
        LevelLabel.Text = VLoc.T2("Dialogs", "Alliances_Level", "level", speaker.level) ?? "";
        LevelLabel.Owner.LocalPosition = LevelLabel.Owner.LocalPosition with { X = NameLabel.Owner.LocalPosition.X + NameLabel.PrintedSize.X + 10f };
        Write(said.content, Text, Bubble, Picture);
    }

    /// <summary>A face leads to its owner's conversation.</summary>
    [Callable]
    public void OnFace() => GetInParents<TownSquare>()?.TalkTo(who.otherId);

    /// <summary>The bubble grows with its words.</summary>
    public static void Fit(Label label, Sprite bubble)
    {
        var size = label.PrintedSize;
        bubble.Owner.LocalScale = bubble.Owner.LocalScale with { X = MathF.Max(LeastWidth, size.X + Room), Y = size.Y + Room - 8f };
    }

    private static void Write(string content, Label label, Sprite bubble, Sprite picture)
    {
        var isPicture = content.StartsWith(ChatManager.FaceText + "#", StringComparison.Ordinal);
        picture.Owner.Active = isPicture;
        label.Owner.Active = bubble.Owner.Active = !isPicture;
        if (isPicture)
        {
            picture.SetSprite(SelectBigFace.PictureOf(content[(ChatManager.FaceText.Length + 1)..]), keepOldScale: true);
            return;
        }
        label.Text = content;
        Fit(label, bubble);
    }
}
