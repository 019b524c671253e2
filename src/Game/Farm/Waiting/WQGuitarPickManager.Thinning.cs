namespace Shopvane;

/// <summary>Fewer bubbles over a field of the same crop.</summary>
public partial class WQGuitarPickManager
{
    private const float ThinningSeconds = 0.25f;

    /// <summary>About two fields away. What strolls on the border doesn't blink.</summary>
    private const float NeighbourReach = 230f, Loyalty = 1.3f;

    /// <summary>Where the same is ripe side by side, one bubble tells of it: a full farm is to be seen, too.</summary>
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
            yield return Wait.Seconds(ThinningSeconds);
        }
    }

    private bool HasSpeaker(WQGuitarPick pick)
    {
        var reach = pick.IsSpokenFor ? NeighbourReach * Loyalty : NeighbourReach;
        foreach (var other in _picks)
        {
            // The oldest of them speaks.
            if (other == pick)
                return false;
            if (other is { IsHarvest: true, IsSpokenFor: false } && other.IsReady() && other.ReadyIconName == pick.ReadyIconName
                && other.Get<WQUIFollowTarget>()?.Target is { } there && pick.Get<WQUIFollowTarget>()?.Target is { } here && Vector3.Distance(there.Position, here.Position) < reach)
                return true;
        }
        return false;
    }
}
