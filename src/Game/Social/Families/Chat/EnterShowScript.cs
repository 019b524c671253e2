namespace QXFamily;

/// <summary>Shows a player who makes an entrance, with name and a large picture. Several come one after another.</summary>
public class EnterShowScript : Component
{
    private const float Seconds = 3f, Pause = 1f;

    public SceneObject banner;
    public Sprite face;

    /// <summary>Where the player is seen; null where there is no room for that.</summary>
    public SceneObject? figure;
    public Label nameLabel;

    private readonly Queue<(string Name, int Show)> waiting = [];
    private float left;

    public static EnterShowScript? instance { get; private set; }

    public override void OnEnable() => instance = this;

    public void Setup(string playerName, int show) =>
        waiting.Enqueue((playerName, Math.Clamp(show, SelectBigFace.ENTER_SHOW_START_INDEX, SelectBigFace.Count)));

    public override void Update()
    {
        left -= Clock.Delta;
        banner.Active = left > 0f;
        if (left > -Pause || !waiting.TryDequeue(out var next))
            return;
        left = Seconds;
        face.SetSprite(SelectBigFace.PictureOf($"{next.Show}"), keepOldScale: true);
        nameLabel.Text = figure == null
            ? VLoc.T2("Dialogs", "Family_IsHere", "name", next.Name) ?? ""
            : $"{next.Name} {VLoc.T("Dialogs", $"EnterShow_{next.Show}")}";
        if (figure != null)
            ShowFigure(next.Name);
        WQEngineNotifications.RaiseSound("sndFamilyNews");
    }

    private void ShowFigure(string name)
    {
        var placed = name == GameRegister.getPlayerName() ? QXItemModeMove.Place(figure!, "prefabs/characters/Player")
            : IconManager.PlaceFigure(figure!, MarketConfManager.instance!.lstPlayersConf.Find(one => one.NameInPlayersLanguage == name)?.headIcon ?? 1);
        placed.Alive()?.GetInChildren<Figure>()?.Animation.CrossFade("celebrate");
    }
}
