namespace Shopvane;

/// <summary>Tells for a moment how much of a wait a helper saves the player.</summary>
public class TimeReductionUI : Component
{
    private const float EffectAt = 0.7f, ReductionAt = 1f, LeavesAt = 2.7f, EndsAt = 3f;

    private static JueseEnum jueseType;
    private static int level;
    private static string? ori, sub;

    /// <summary>The stars for the helper's level.</summary>
    public Sprite[] levelStars = [];

    public SceneObject toboDaImage, toboErImage, KVHImage;

    /// <summary>Signs for what the wait is about: something to build, or an order.</summary>
    public SceneObject hammer, order;

    public SceneObject desc, effect;
    public Label originalTime, subtractTime;
    public Animation timeInAndOut;

    /// <param name="type">One of the three main helpers.</param>
    /// <param name="original">The wait without the helper, in seconds.</param>
    /// <param name="subtract">How many seconds the helper saves.</param>
    public static TimeReductionUI? Show(JueseEnum type, int original, int subtract)
    {
        setValue(type, JueseDataManager.LevelOf(type), original, subtract);
        return WQUIManager.Instance?.OpenCustomDialog<TimeReductionUI>();
    }

    /// <summary>Nothing that waits for open dialogs to close has to wait for this one.</summary>
    public override void Awake() => Get<WQDialog>()!.IgnoreOpen = true;

    public override void Start()
    {
        toboDaImage.Active = jueseType == JueseEnum.toboDa1;
        toboErImage.Active = jueseType == JueseEnum.toboEr1;
        KVHImage.Active = order.Active = jueseType == JueseEnum.KVH1;
        hammer.Active = !order.Active;
        for (var i = 0; i < levelStars.Length; i++)
            levelStars[i].gray = i * MoneyTreeManager.MaxLevel >= level * levelStars.Length;
        (originalTime.Text, subtractTime.Text) = (ori ?? "", "-" + sub);
        effect.Active = desc.Active = subtractTime.Owner.Active = false;
        StartRoutine(Tell());
    }

    private static void setValue(JueseEnum type, int reached, int original, int subtract)
    {
        (jueseType, level) = (type, reached);
        (ori, sub) = (LocaleFormatter.formatDuration(original, reqHours: true), LocaleFormatter.formatDuration(subtract, reqHours: true));
    }

    private IEnumerator Tell()
    {
        timeInAndOut.Play();
        yield return Wait.Seconds(EffectAt);
        effect.Active = true;
        yield return Wait.Seconds(ReductionAt - EffectAt);
        originalTime.Owner.Active = false;
        desc.Active = subtractTime.Owner.Active = true;
        yield return Wait.Seconds(LeavesAt - ReductionAt);
        timeInAndOut.Play("timetishi_out");
        yield return Wait.Seconds(EndsAt - LeavesAt);
        WQUIManager.CloseDialog(Owner);
    }
}
