namespace Shopvane;

/// <summary>
/// On the farm's HUD: points at what a new player should do next. The arrow makes way for others, and stays behind when the player leaves,
/// so it is put back here as soon as nothing else needs it.
/// </summary>
public class LessonArrow : Component
{
    private const float Pause = 1f;

    /// <summary>The first new level. The player doesn't know its button yet.</summary>
    private const int FirstNews = 2;

    /// <summary>The button that celebrates a new level, and that of the build store.</summary>
    public SceneObject newLevel, store;

    /// <summary>The lessons on the farm that wait for the player: they have said everything, or wait for a crop that may still have to be sown.</summary>
    private static IEnumerable<ProtoQuest> Waiting => WQProtoDatabase.All<ProtoQuest>().Where(static quest =>
        quest is { runtimeState: ProtoQuestState.Active, tasks.Length: > 0, onStartActions: not null }
        && quest.id.StartsWith("FTUE_", StringComparison.Ordinal)
        && (quest.onStartActionSequence?.cur_Action is WaitForStateAction
            || WQActionManager.Instance?.HasActiveSequence(quest.onStartActionSequence) == false));

    private static bool HasRoom => !BouncyArrow.IsAttached() && !Attention.IsCovered && !Attention.AreHandsFull && !Attention.HoldsBuilding;

    public override void OnEnable() => StartRoutine(KeepPointing());

    private IEnumerator KeepPointing()
    {
        while (true)
        {
            if (HasRoom)
                Point();
            yield return Wait.Seconds(Pause);
        }
    }

    private void Point()
    {
        if (newLevel.Active && WQLevelManager.CurLevel == FirstNews)
            BouncyArrow.AttachArrow(newLevel, ArrowDirection.Up, 0f, 0f);
        else if (!Waiting.Any(PointAgain) && Market.IsSuggesting)
        {
            BouncyArrow.AttachArrow(store, ArrowDirection.Down, 0f, 0f);
            BouncyArrow.KeepWhile(static () => Market.IsSuggesting);
        }
    }

    /// <summary>Repeats what a lesson shows, but not what it says. The view stays where the player wants it.</summary>
    /// <returns>Whether there is something to point at.</returns>
    private static bool PointAgain(ProtoQuest lesson)
    {
        foreach (var step in lesson.onStartActions!.Where(static step => step.expression.EvaluateOrDefault(true)))
            if (step.actionType == nameof(SuggestPurchase))
                Market.Suggest(step.param1!);
            else if (step.actionType == nameof(ShowWorldArrowAction))
                ShowWorldArrowAction.Point(step);
        return BouncyArrow.IsAttached();
    }
}
