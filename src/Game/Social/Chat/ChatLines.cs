namespace Shopvane;

/// <summary>A list of what was said, the latest in view.</summary>
public sealed class ChatLines : Component
{
    private const int Most = 60;

    public Table Lines;
    public DraggablePanel List;
    public SceneObject Template;

    private readonly List<SceneObject> shown = [];
    private int scrollsDown;

    public override void Awake() => Template.Active = false;

    public override void Update()
    {
        // New lines are laid out at the frame's end.
        if (scrollsDown > 0 && --scrollsDown == 0)
            List.ShowFrom(1f);
    }

    public void Clear()
    {
        shown.ForEach(Destroy);
        shown.Clear();
    }

    public void Add(ChatMsgData speaker, ChatMsgContent said)
    {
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
        scrollsDown = 3;
    }
}
