namespace Shopvane;

/// <summary>A list of what was said, the latest in view.</summary>
public sealed class ChatLines : Component
{
    private const int Most = 60;

    /// <summary>How far from the end the player may be for the list to follow new lines.</summary>
    private const float Near = 60f;

    public Table Lines;
    public DraggablePanel List;
    public SceneObject Template;

    /// <summary>Leads to the latest line. Shown when new ones come while the player reads further up.</summary>
    public SceneObject? NewLines;

    private readonly List<SceneObject> shown = [];
    private int scrollsDown;

    /// <summary>Whether the list is on its way to the latest line. Lines that come meanwhile are followed as well.</summary>
    private bool isOnWay;

    private bool IsAtEnd => List.Extent is var (length, view, before) && length - view - before < Near;

    public override void Awake()
    {
        Template.Active = false;
        List.OnSettled = () => isOnWay = false;
    }

    public override void Update()
    {
        // New lines are only laid out at the end of the frame, so scrolling to them has to wait.
        if (scrollsDown > 0 && --scrollsDown == 0)
            OnNewLines();
        isOnWay &= !List.IsRunning;
        if (NewLines.Alive() is { Active: true } && IsAtEnd)
            NewLines.Show(false);
    }

    [Callable]
    public void OnNewLines()
    {
        isOnWay = true;
        List.ShowFrom(1f);
    }

    public void Clear()
    {
        shown.ForEach(Destroy);
        shown.Clear();
    }

    public void Add(ChatMsgData speaker, ChatMsgContent said)
    {
        var follows = isOnWay || scrollsDown > 0 || shown.Count == 0 || said.srcUserId == SocialNet.UserID || NewLines == null || IsAtEnd;
        var line = Instantiate(Template, Lines.Owner);
        line.Active = true;
        line.Get<ChatLine>()!.Setup(speaker, said);
        shown.Add(line);
        if (shown.Count > Most)
        {
            Destroy(shown[0]);
            shown.RemoveAt(0);
        }
        Lines.Reposition();
        if (follows)
            scrollsDown = 3;
        else
            NewLines.Show(true);
    }
}
