namespace Shopvane;

/// <summary>Where the player writes on the town square.</summary>
public sealed class ChatRow : Component
{
    public TextField Field;
    public SceneObject Send, Sent;

    private TownSquare square;

    public override void Start()
    {
        square = GetInParents<TownSquare>()!;
        Field.OnSubmitted = _ => OnSend();
    }

    public override void Update()
    {
        Send.Active = square.CanPost;
        Sent.Active = !Send.Active;
    }

    /// <summary>Says what was typed. If that isn't possible yet, the text stays in the field.</summary>
    [Callable]
    public void OnSend()
    {
        var text = Field.Text.Trim();
        if (text.Length > 0 && square.Post(NameManager.Instance?.ReplaceDisallowStrs(text) ?? text))
            Field.Text = "";
    }

    [Callable]
    public void OnPictures() => WQUIManager.Instance?.OpenCustomDialog<SelectBigFace>()?.Setup(number => square != null && square.OnBigFaceSelected(number));

    [Callable]
    public void OnPacket() => square.OnRedPacket();
}
