namespace QXFamily;

/// <summary>The family's hall on the farm. Now and then a ribbon over it reminds members to look in.</summary>
public class FamilyTouchTap : WQTouchBehavior
{
    /// <summary>Seconds without the ribbon, and with it.</summary>
    public float timeTick = 60f, validTime = 30f;

    public SceneObject news;

    private float left;

    private bool IsShown
    {
        set
        {
            news.Active = value && FamilyInfoMgr.Instance.HasFamily && !WQGameManager.VisitMode;
            left = value ? validTime : timeTick;
        }
    }

    public override void Start() => IsShown = true;

    public override void Update()
    {
        if ((left -= Clock.Delta) <= 0f)
            IsShown = !news.Active;
    }

    public override bool OnTouch(WQGestureEvent gesture)
    {
        if (gesture is not WQTapEvent)
            return false;
        IsShown = false;
        TryEnterFamily();
        return true;
    }

    /// <summary>Members come in where the others talk.</summary>
    private static void TryEnterFamily() => FamilyHelper.TryEnterFamily(
        static () => WQUIManager.Instance?.OpenCustomDialog<FamilyMainPanel>()?.OnFamilyChat(),
        static () => Question.Ask(GameText.Of("family_house"), GameText.Of("packet_needs_family"), static () => WQUIManager.Instance?.OpenCustomDialog<FamilyListPanel>(), picture: "alliance"));
}
