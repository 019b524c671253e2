namespace QXFamily;

/// <summary>Somebody makes an entrance: a large picture and their name. Several come one after another.</summary>
public class EnterShowScript : Component
{
    private const float Seconds = 3f, Pause = 1f;

    public SceneObject banner;
    public Sprite face;
    public Label nameLabel;

    private readonly Queue<(string Name, int Show)> waiting = [];
    private float left;

    public static EnterShowScript? instance { get; private set; }

    public override void Attached() => instance = this;

    public void Setup(string playerName, int show) => waiting.Enqueue((playerName, Math.Max(show, SelectBigFace.ENTER_SHOW_START_INDEX)));

    public override void Update()
    {
        left -= Clock.Delta;
        banner.Active = left > 0f;
        if (left > -Pause || !waiting.TryDequeue(out var next))
            return;
        left = Seconds;
        face.SetSprite(SelectBigFace.PictureOf($"{next.Show}"), keepOldScale: true);
        nameLabel.Text = VLoc.T2("Dialogs", "Family_IsHere", "name", next.Name) ?? "";
        WQEngineNotifications.RaiseSound("sndFamilyNews");
    }
}
