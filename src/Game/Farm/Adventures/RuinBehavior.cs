namespace Shopvane;

/// <summary>A place that heroes explore.</summary>
public class RuinBehavior : Component
{
    /// <summary>Where those who explore it stand.</summary>
    public SceneObject[] FarmHand_Positions = [];

    private long endTime;

    private int masteryLevel;

    /// <summary>Those who explored it have learnt something.</summary>
    public static event Action<RuinBehavior>? MasteryUpdated;

    public ProtoRuin? ProtoData => Get<WQDataScript>()?.Data as ProtoRuin;

    public int levelUnlock => ProtoData?.levelUnlock ?? 0;

    public bool IsExploring { get; private set; }

    [Runtime] public bool IntroSeen { get; set; }

    [Runtime]
    public int MasteryLevel
    {
        get => masteryLevel;
        set
        {
            masteryLevel = value;
            MasteryUpdated?.Invoke(this);
        }
    }

    public int SecondsRemainingForExploration => IsExploring ? Math.Max(0, (int)WQTime.SecondsUntil(endTime)) : 0;

    private string RecordId => Get<WQDataScript>()?.ProtoInstanceName ?? "";

    public override void Awake() => HeroManager.Instance?.RegisterRuin(RecordId, this);

    public override void OnDestroy() => HeroManager.Instance?.UnregisterRuin(RecordId);

    public string GetTimeRemainingString() =>
        SecondsRemainingForExploration is > 0 and var seconds ? LocaleFormatter.formatDuration(seconds, true) : "";

    public SceneObject? GetPosition(int index) => FarmHand_Positions.ElementAtOrDefault(index);

    public void StartExploration(List<string> heroes)
    {
        (IsExploring, endTime) = (true, WQTime.CurrentUnix() + (ProtoData?.timeRequiredForCompletionSeconds ?? 0));
        HeroManager.Instance?.SendHeroesOnExploration(heroes, RecordId);
    }

    public void FinishExploration()
    {
        IsExploring = false;
        if (HeroManager.Instance is { } heroes)
            heroes.SendHeroesToFarmHouse(heroes.GetHeroesAtLocation(RecordId));
    }
}
