namespace Shopvane;

/// <summary>Thins the bubbles out: fewer over a field of the same crop, few large ones at a time, and where there are many, they rest.</summary>
public partial class WQGuitarPickManager
{
    private const float ThinningSeconds = 0.25f;

    /// <summary>How far a bubble speaks for others: about two fields. Silent ones hear it further away, so that those on the border don't blink.</summary>
    private const float NeighbourReach = 230f, Loyalty = 1.3f;

    private const int MostLarge = 6;
    private const float SmallShare = 0.65f;

    /// <summary>Bubbles begin to rest when more than <see cref="MostLarge"/> are in view, and wake when no more than these are left.</summary>
    private const int Few = 3;
    private const float RestingShare = 0.5f;

    /// <summary>How near the pointer wakes a bubble, in UI units, and for how many seconds one stays awake that has just become ready.</summary>
    private const float PointerReach = 90f, NewSeconds = 6f;

    /// <summary>How far a bubble's middle is above its tip.</summary>
    private const float Middle = 36f;

    /// <summary>A pointer that moves less than this many UI units between two looks at the bubbles rests.</summary>
    private const float Stillness = 6f;

    private bool isCrowded;
    private Vector2 lastPointer;

    /// <summary>Lets one bubble speak for all where the same is ripe side by side, so that a full farm can be seen, too.</summary>
    private IEnumerator ThinOut()
    {
        while (true)
        {
            foreach (var pick in _picks)
                if (pick.IsHarvest && pick.IsSpokenFor != (pick.IsReady() && HasSpeaker(pick)))
                {
                    pick.IsSpokenFor = !pick.IsSpokenFor;
                    SetClicking(pick);
                }
            SizeReadyOnes();
            yield return Wait.Seconds(ThinningSeconds);
        }
    }

    /// <summary>Makes the bubbles in the middle of the view large. One that is large stays so until it leaves.</summary>
    private void SizeReadyOnes()
    {
        var seen = _picks.Where(static pick => pick.Owner.ActiveInHierarchy && pick.IsReady() && !pick.IsSpokenFor)
            .Select(static pick => pick.Get<WQUIFollowTarget>()).OfType<WQUIFollowTarget>()
            .OrderByDescending(static one => one.HiddenBy(default) == default ? one.Share : 0f)
            .ThenBy(static one => one.Owner.LocalPosition.LengthSquared()).ToList();
        foreach (var (place, one) in seen.Index())
            one.Share = place < MostLarge ? 1f : SmallShare;
        LetThemRest(seen.FindAll(static one => one.HiddenBy(default) == default));
    }

    /// <summary>
    /// Where many bubbles are in view, only those speak up that the player needs now. Over ripe plants and animals with full pails, which can be seen to be
    /// ready, a glint is enough; the others become small signs, which take the same clicks as before.
    /// </summary>
    private void LetThemRest(List<WQUIFollowTarget> inView)
    {
        // Those that come back with the farm go on as they were.
        if (!_show)
            return;
        isCrowded = !WQGameManager.VisitMode && !Lessons.IsOnRails() && inView.Count > (isCrowded ? Few : MostLarge);
        // A hidden bubble only comes up while the pointer rests on what it is over: otherwise, it would take the click on what the pointer is on its way to.
        var meant = isCrowded ? EntityTouchController.MeantAt(Pointer.Position) : null;
        var isStill = Vector2.Distance(Pointer.UiPosition, lastPointer) < Stillness;
        lastPointer = Pointer.UiPosition;
        var touched = inView.Where(one => IsHidden(one) ? isStill && one.Target == meant : one.Target == meant || FromPointer(one) < PointerReach)
            .MinBy(FromPointer);
        foreach (var pick in _picks)
        {
            if (pick.Get<WQUIFollowTarget>() is not { } one)
                continue;
            // A bubble without a timer over a field tells something else.
            var speaksForItself = pick is { IsHarvest: true, Duration: > 0 };
            var isNew = pick.Duration > 0 && WQTime.SecondsUntil(pick.EndTime) > -NewSeconds;
            var rests = isCrowded && pick.IsReady() && !isNew && one != touched && !IsPointedAt(one);
            var wasHidden = IsHidden(one);
            one.PictureShare = !rests ? null : speaksForItself ? 0f : RestingShare;
            pick.glint.Show(rests && speaksForItself);
            if (IsHidden(one) != wasHidden)
                SetClicking(pick);
        }
    }

    private static bool IsHidden(WQUIFollowTarget? one) => one?.PictureShare == 0f;

    private static float FromPointer(WQUIFollowTarget one) =>
        Vector2.Distance(Pointer.UiPosition, new Vector2(one.Owner.LocalPosition.X, one.Owner.LocalPosition.Y + Middle));

    private static bool IsPointedAt(WQUIFollowTarget one) =>
        BouncyArrow.Target is { } target && (target.IsPartOf(one.Owner) || one.Target.Alive()?.IsPartOf(target) == true);

    private bool HasSpeaker(WQGuitarPick pick)
    {
        var reach = pick.IsSpokenFor ? NeighbourReach * Loyalty : NeighbourReach;
        foreach (var other in _picks)
        {
            // Of two that speak the older goes on. A silent one stays silent while any near it speaks, so none pops up below the player's hand.
            if (other == pick && !pick.IsSpokenFor)
                return false;
            if (other is { IsHarvest: true, IsSpokenFor: false } && other.IsReady() && other.ReadyIconName == pick.ReadyIconName && IsNear(other))
                return true;
        }
        return false;

        bool IsNear(WQGuitarPick other) =>
            other.Get<WQUIFollowTarget>()?.Target is { } there
            && pick.Get<WQUIFollowTarget>()?.Target is { } here
            && Vector3.Distance(there.Position, here.Position) < reach;
    }
}
