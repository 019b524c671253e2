namespace Shopvane;

/// <summary>The mill's looks: idle, ever higher while it grows, ready, and for a moment freshly harvested.</summary>
public partial class MillStage
{
    private const float ChangeSeconds = 0.3f;

    public SceneObject? IdleVisual;

    /// <summary>Shown until the player's level opens the mill.</summary>
    public SceneObject? LockedVisual;

    /// <summary>Shown one after another over the whole wait.</summary>
    public SceneObject[] WorkingVisual = [];

    public SceneObject? DoneVisual;

    /// <summary>Shown for a while after a harvest.</summary>
    public SceneObject? DooberVisual;

    /// <summary>Seconds for which <see cref="DooberVisual"/> is shown.</summary>
    public int DooberWait = 5;

    private SceneObject? currentVisual;

    public bool isDoobering() => Interact && _dooberTime > 0L && WQTime.CurrentUnix() < _dooberTime + DooberWait;

    public void SwitchVisualState()
    {
        var target = FindVisual();
        if (ReferenceEquals(target, currentVisual) && (target == null || target.Active))
            return;
        var isFirst = currentVisual == null;
        if (!isFirst && ReferenceEquals(currentVisual, DooberVisual) && ReferenceEquals(target, IdleVisual) && StillMoves(currentVisual!))
            return;
        Hide(IdleVisual);
        Hide(DoneVisual);
        Hide(DooberVisual);
        Hide(LockedVisual);
        foreach (var visual in WorkingVisual)
            Hide(visual);
        currentVisual = target;
        if (target == null)
            return;
        target.Active = true;
        if (!isFirst)
            SpringUp(target);

        void Hide(SceneObject? visual)
        {
            if (visual != null && visual.Active && !ReferenceEquals(visual, target))
                visual.Active = false;
        }
    }

    private SceneObject? FindVisual()
    {
        // While a new mill is being placed, it shows what it will give.
        if (!Enabled && DoneVisual != null)
            return DoneVisual;
        if (Interact && LockedVisual != null && !IsLevelUnlock())
            return LockedVisual;
        if (Interact)
            return isDoobering() && DooberVisual != null ? DooberVisual : IdleVisual;
        if (Tap)
            return DoneVisual;
        if (WorkingVisual.Length == 0)
            return null;
        var whole = GetWaitTime();
        var grown = (int)((1f - WQTime.SecondsUntil(_startTime + whole) / whole) * WorkingVisual.Length);
        return WorkingVisual[Math.Clamp(grown, 0, WorkingVisual.Length - 1)];
    }

    /// <summary>Lets the movements of a visual end after their current stage, and returns whether any still runs.</summary>
    private static bool StillMoves(SceneObject visual)
    {
        var movements = visual.GetAllInChildren<AnimStageController>();
        movements.ForEach(static movement => movement.StopRunning());
        return movements.Exists(static movement => movement.IsRunning());
    }

    private static void SpringUp(SceneObject visual)
    {
        visual.LocalScale = new Vector3(1f, 0.6f, 1f);
        new Sequence(visual)
            .Append(Tween.Scale(visual, new Vector3(1f, 1.08f, 1f), ChangeSeconds * 0.6f))
            .Append(Tween.Scale(visual, Vector3.One, ChangeSeconds * 0.4f));
    }
}
