namespace Shopvane;

/// <summary>Thins the bubbles out: fewer over a field of the same crop, and few large ones at a time.</summary>
public partial class WQGuitarPickManager
{
    private const float ThinningSeconds = 0.25f;

    /// <summary>How far a bubble speaks for others: about two fields. Silent ones hear it further away, so that those on the border don't blink.</summary>
    private const float NeighbourReach = 230f, Loyalty = 1.3f;

    private const int MostLarge = 6;
    private const float SmallShare = 0.65f;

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
            .OrderByDescending(static one => one.HiddenBy(default) == default ? one.Share : 0f).ThenBy(static one => one.Owner.LocalPosition.LengthSquared());
        foreach (var (place, one) in seen.Index())
            one.Share = place < MostLarge ? 1f : SmallShare;
    }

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
