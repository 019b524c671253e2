namespace QXFamily;

/// <summary>The family's hall on the farm, or the ranking board beside it. Now and then a ribbon appears over it as a reminder.</summary>
public class FamilyTouchTap : WQTouchBehavior
{
    /// <summary>Seconds without the ribbon, and with it.</summary>
    public float timeTick = 60f, validTime = 30f;

    /// <summary>Whether this is the ranking board, which everybody can read.</summary>
    public bool isRanking;

    public SceneObject news;

    private float left;

    private bool IsShown
    {
        set
        {
            news.Active = value && (isRanking || FamilyInfoMgr.Instance.HasFamily) && !WQGameManager.VisitMode;
            left = value ? validTime : timeTick;
        }
    }

    public override void Start() => IsShown = true;

    public override void Update()
    {
        if ((left -= Clock.Delta) <= 0f)
            IsShown = !news.Active;
    }

    public override bool OnTap()
    {
        IsShown = false;
        if (isRanking)
            WQUIManager.Instance?.OpenCustomDialog<RanklistPanel>();
        else
            TryEnterFamily();
        return true;
    }

    /// <summary>Opens the hall with the family's chat, or leads a player without a family to the list of families.</summary>
    private static void TryEnterFamily() => FamilyHelper.TryEnterFamily(
        static () => WQUIManager.Instance?.OpenCustomDialog<FamilyMainPanel>()?.OnFamilyChat(),
        static () => Question.Ask(
            GameText.Of("family_house"), GameText.Of("packet_needs_family"),
            static () => WQUIManager.Instance?.OpenCustomDialog<FamilyListPanel>(), picture: "alliance"));
}
